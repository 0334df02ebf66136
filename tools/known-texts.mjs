import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** @type {Record<string, string> | undefined} */
let texts;

/** The texts of an expression: a literal, or those on both sides of a choice. */
function literals(/** @type {any} */ node) {
  if (!node) return [];
  const value = node.value ?? node.literal?.value;
  if (typeof value === 'string') return [value];
  return [node.trueExp, node.falseExp, node.consequent, node.alternate, node.expression].flatMap(literals);
}

/**
 * What the customer reads must be in the languages' files, of which en.json is the list.
 * @type {import('eslint').Rule.RuleModule}
 */
export const knownTexts = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    texts ??= JSON.parse(readFileSync(join(context.cwd, 'public/assets/i18n/en.json'), 'utf8'));
    const check = (/** @type {any} */ text, /** @type {any} */ loc) => {
      for (const key of literals(text))
        if (!(key in (texts ?? {}))) context.report({ loc, message: `"${key}" is not in en.json` });
    };
    return {
      // The compiler folds the blanks between the tags of a template, those of a key too.
      'BoundText BindingPipe[name="translate"]'(/** @type {any} */ pipe) {
        for (const key of literals(pipe.exp))
          if (/\s{2}/.test(key))
            context.report({
              loc: context.sourceCode.getLocFromIndex(pipe.sourceSpan.start),
              message: `"${key}" loses blanks in a template: keep it in a constant`,
            });
      },
      'BindingPipe[name="translate"]'(/** @type {any} */ pipe) {
        const [start, end] = [pipe.sourceSpan.start, pipe.sourceSpan.end].map((at) =>
          context.sourceCode.getLocFromIndex(at),
        );
        check(pipe.exp, { start, end });
      },
      'CallExpression[callee.property.name=/^(instant|text)$/]'(/** @type {any} */ call) {
        const service = call.callee.object.property?.name ?? call.callee.object.name;
        if (/translate|language/i.test(service ?? '')) check(call.arguments[0], call.loc);
      },
      'CallExpression[callee.name="translated"], NewExpression[callee.name="Warning"]'(/** @type {any} */ call) {
        check(call.arguments[0], call.loc);
      },
    };
  },
};

import { dirname, join, relative } from 'node:path';

// Each folder may import from itself and from those before it.
const LAYERS = ['contract', 'src/app/device', 'src/app/core', 'src/app/controls', 'src/app/pages', 'src/app/workshop'];
const AREA = /^src\/app\/pages\/([^/]+)\//;
const BANK_AREA = /^bank\/areas\/([^/]+)\//;

const isIn = (/** @type {string} */ file) => (/** @type {string} */ folder) => file.startsWith(`${folder}/`);

/**
 * Why this file may not import that one, or nothing when it may. Both start at the project's folder.
 * @param {string} from
 * @param {string} to
 */
function whyNot(from, to) {
  if (isIn(from)('bank')) return whyNotInBank(from, to);
  if (isIn(from)('src') && (isIn(to)('bank') || isIn(to)('e2e')))
    return 'The application knows of the bank only contract/.';
  const [lower, higher] = [from, to].map((file) => LAYERS.findIndex(isIn(file)));
  if (lower >= 0 && lower < higher) return `${LAYERS[lower]}/ is below ${LAYERS[higher]}/ and must not import from it.`;
  const [area, other] = [from, to].map((file) => AREA.exec(file)?.[1]);
  if (area && other && area !== other)
    return `${area} must not import from ${other}: open its pages by name, share through controls/ or core/.`;
  return '';
}

/**
 * @param {string} from
 * @param {string} to
 */
function whyNotInBank(from, to) {
  if (!isIn(to)('bank')) return isIn(to)('contract') ? '' : 'The bank knows only contract/.';
  const [area, other] = [from, to].map((file) => BANK_AREA.exec(file)?.[1]);
  if (other && isIn(from)('bank/core')) return 'bank/core/ is below bank/areas/ and must not import from it.';
  if (area && other && area !== other) return `${area} must not import from ${other}: share through bank/core/.`;
  return '';
}

/** @type {import('eslint').Rule.RuleModule} */
export const importDirections = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const file = relative(context.cwd, context.filename).replaceAll('\\', '/');
    const check = (/** @type {any} */ node) => {
      const source = node.source?.value ?? node.argument?.literal?.value;
      if (typeof source !== 'string') return;
      const to = source === '#contract' ? 'contract/index.ts' : source.startsWith('.') && join(dirname(file), source);
      const message = to && whyNot(file, to.replaceAll('\\', '/'));
      if (message) context.report({ node, message });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      TSImportType: check,
    };
  },
};

import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';
import { importDirections } from './tools/import-directions.mjs';
import { knownTexts } from './tools/known-texts.mjs';

const own = { rules: { 'import-directions': importDirections, 'known-texts': knownTexts } };
const nodeGlobals = Object.fromEntries(
  ['Buffer', 'URL', 'clearTimeout', 'console', 'fetch', 'performance', 'process', 'setTimeout'].map((name) => [
    name,
    false,
  ]),
);

/** The lists of which the server client itself makes lists. */
const CURSOR = 'TSPropertySignature[key.name=/^cursor\\d$/] > TSTypeAnnotation';

export default defineConfig(
  globalIgnores(['dist/', '.angular/', 'android/', 'public/', 'test-results/', 'playwright-report/']),
  {
    files: ['**/*.{js,mjs,ts}'],
    extends: [eslint.configs.recommended, tseslint.configs.recommended],
    plugins: { own },
    rules: {
      'own/import-directions': 'error',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
    },
  },
  { files: ['**/*.{js,mjs}'], languageOptions: { globals: nodeGlobals } },
  {
    files: ['tools/bench.mjs', 'tools/bench/*.mjs'],
    languageOptions: { globals: { Event: false, document: false, requestAnimationFrame: false } },
  },
  {
    files: ['contract/*.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        ...[
          `:not(${CURSOR}, ${CURSOR} > TSUnionType) > TSArrayType[elementType.type!="TSNumberKeyword"]`,
          'TSTupleType',
          'TSTypeReference[typeName.name=/^(Readonly)?Array$/]',
        ].map((selector) => ({
          selector,
          message: 'A real bank sends one record, null or nothing in place of a list: make it Listed<Row>.',
        })),
      ],
    },
  },
  {
    // What is forgotten here loses an error: a promise that nobody waits for.
    files: ['{src,bank,e2e}/**/*.ts'],
    ignores: ['**/*.d.ts'],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': [
        'error',
        { allowForKnownSafeCalls: [{ from: 'package', name: 'test', package: 'node:test' }] },
      ],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      'own/known-texts': 'error',
      '@angular-eslint/prefer-on-push-component-change-detection': 'off', // the framework's default by now
      'no-restricted-imports': [
        'error',
        {
          paths: ['@ionic/angular', '@ionic/angular/lazy', '@ionic/angular/common'].map((name) => ({
            name,
            message:
              "Import each piece from its own path, like '@ionic/angular/ion-button': it stays out of the first load.",
          })),
        },
      ],
    },
  },
  {
    files: ['src/app/pages/**/*.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'PropertyDefinition[accessibility!=/protected|private/][value.callee.name="action"]',
          message: "Make it protected: a page's public members are its parameters to the compiler.",
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    plugins: { own },
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: { 'own/known-texts': 'error' },
  },
);

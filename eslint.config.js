/**
 * Puts together the lint rules: shared presets first, then the project's own rules for the app's
 * source, and last the exceptions for tools and tests. ESLint merges the entries that match a file
 * in order, and a later setting of a rule replaces the earlier one with its options. The order of
 * the entries is therefore part of their meaning.
 */
const expo = require('eslint-config-expo/flat');
const hooks = require('eslint-plugin-react-hooks');
const { defineConfig } = require('eslint/config');
const globals = require('globals');

/**
 * A list of further selectors, spread into no-restricted-syntax next to the accent rule.
 */
const hermesRules = require('./scripts/eslint-hermes');
const local = require('./scripts/eslint-layers');

/**
 * Matches a read such as ACC.main anywhere inside a function declaration with a capitalised name,
 * as in function Card(). Components written as arrow functions aren't matched.
 */
const accentRule = {
  selector: 'FunctionDeclaration[id.name=/^[A-Z]/] MemberExpression[object.name="ACC"]',
  message: 'The compiler would memoise these across a theme change: use useAccent().',
};

// Because options are replaced, the entry for web and test files repeats accentRule to keep it
// while dropping the Hermes rules. The entry for scripts and tests must stay below the general
// one, or no-console would be an error there again.
module.exports = defineConfig([
  {
    ignores: [
      'dist/**',
      'android/**',
      '.expo/**',
      '.cache/**',
      'bench/empty/**',
      'public/packaged/**',
    ],
  },
  expo,
  hooks.configs.flat['recommended-latest'] ?? {},
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { local },
    rules: {
      'local/layers': 'error',
      'local/use-wrappers': 'error',
      'no-restricted-syntax': ['error', accentRule, ...hermesRules],
    },
  },
  {
    // These never run on a phone.
    files: ['src/**/*.{web,test}.{ts,tsx}'],
    rules: { 'no-restricted-syntax': ['error', accentRule] },
  },
  {
    files: ['src/screens/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: ['@/context/staff/*'],
              message: 'This is for the staff portals; a customer’s rights are in context/access/.',
            },
          ],
        },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['src/lib/uri.ts', '**/*.test.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        { name: 'encodeURIComponent', message: 'It can throw: use encodeComponent of @/lib/uri.' },
        { name: 'encodeURI', message: 'It can throw: use encodeUrl of @/lib/uri.' },
      ],
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      'import/order': [
        'error',
        {
          groups: [['builtin', 'external'], 'internal', ['parent', 'sibling', 'index']],
          pathGroups: [
            { pattern: '@{,test}/**', group: 'internal' },
            { pattern: '@assets/**', group: 'external' },
            // In one group with the parents, the order would depend on the engine's sort.
            { pattern: './**', group: 'sibling', position: 'before' },
          ],
          pathGroupsExcludedImportTypes: [],
          distinctGroup: false,
          'newlines-between': 'always',
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
      'no-console': ['error', { allow: ['warn', 'error'] }],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  {
    files: ['{sample,scripts,bench,e2e,editions,test}/**', '*.{js,ts,mts}'],
    languageOptions: { globals: globals.node },
    rules: { 'no-console': 'off' },
  },
  // A fixture's `use` is no hook.
  { files: ['e2e/**'], rules: { 'react-hooks/rules-of-hooks': 'off' } },
]);

const expo = require('eslint-config-expo/flat');
const hooks = require('eslint-plugin-react-hooks');
const { defineConfig } = require('eslint/config');
const globals = require('globals');

const walls = require('./scripts/eslint-walls');

module.exports = defineConfig([
  { ignores: ['dist/**', 'android/**', '.expo/**', '.cache/**', 'bench/empty/**'] },
  expo,
  hooks.configs.flat['recommended-latest'] ?? {},
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { house: walls },
    rules: {
      'house/walls': 'error',
      'house/wrapped': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: 'FunctionDeclaration[id.name=/^[A-Z]/] MemberExpression[object.name="ACC"]',
          message: 'After a change of look React would go on drawing these: take useAccent().',
        },
      ],
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      'no-console': ['error', { allow: ['warn', 'error'] }],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  {
    files: ['{sample,scripts,bench,journeys,editions}/**', '*.{js,ts,mts}'],
    languageOptions: { globals: globals.node },
    rules: { 'no-console': 'off' },
  },
  // A fixture's `use` is no hook.
  { files: ['journeys/**'], rules: { 'react-hooks/rules-of-hooks': 'off' } },
]);

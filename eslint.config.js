const expo = require('eslint-config-expo/flat');
const hooks = require('eslint-plugin-react-hooks');
const { defineConfig } = require('eslint/config');

const walls = require('./scripts/eslint-walls');

module.exports = defineConfig([
  { ignores: ['dist/**', 'android/**', '.expo/**', '.cache/**', 'bench/empty/**'] },
  expo,
  hooks.configs.flat['recommended-latest'] ?? {},
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { house: walls },
    rules: { 'house/walls': 'error', 'house/wrapped': 'error' },
  },
  {
    rules: {
      'no-console': ['error', { allow: ['warn', 'error'] }],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  { files: ['{sample,scripts,bench,journeys}/**'], rules: { 'no-console': 'off' } },
]);

import { createRequire } from 'node:module';
import path from 'node:path';
import { defineConfig } from 'vitest/config';

createRequire(import.meta.url)('./scripts/packaged-files.js').copyPackagedFiles();

export default defineConfig({
  resolve: {
    // Unit tests run against the web shims.
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.js', '.json'],
    alias: {
      '@assets': path.resolve(import.meta.dirname, 'assets'),
      '@test': path.resolve(import.meta.dirname, 'test'),
      '@': path.resolve(import.meta.dirname, 'src'),
      'react-native': 'react-native-web',
    },
  },
  assetsInclude: ['**/*.bin'],
  define: { __DEV__: 'false' },
  test: {
    include: ['{src,sample,editions,scripts}/**/*.test.{ts,tsx}'],
    environment: 'node',
    restoreMocks: true,
    // Some tests import the whole app context, which takes seconds on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});

import { readFileSync } from 'node:fs';
import { SourceMap, type SourceMapping } from 'node:module';

import type { Row } from './main';
import { waitForText } from './native';
import { bundlePath, NativeRuntime } from '../e2e/native-bundle/NativeRuntime';
import { startShop } from '../sample/server';

const LISTED_MODULES = 20;

type Factory = (...args: unknown[]) => void;
type Define = (factory: Factory, ...rest: unknown[]) => void;

/** How much of the Android release bundle runs before the sign-in screen, against the empty app. */
export async function start(): Promise<Row[]> {
  const shop = await startShop();
  const app = await executedModules('dist/release', shop.url, 'Welcome Back');
  const empty = await executedModules('dist/empty-android', shop.url, 'Hello');
  await shop.close();

  const inEmpty = new Set(empty.map(({ file }) => file));
  const largest = app
    .filter(({ file }) => !inEmpty.has(file))
    .sort((a, b) => b.bytes - a.bytes)
    .slice(0, LISTED_MODULES);
  return [
    {
      label: 'Android: bytes of modules executed until the sign-in screen, against the empty app',
      value: totalBytes(app) / totalBytes(empty),
      unit: '×',
      limit: 2.3,
      detail: `${kB(totalBytes(app))} in ${app.length} modules against ${kB(totalBytes(empty))} in ${empty.length}`,
      causes: [
        "The largest modules that the empty app doesn't execute:",
        ...largest.map(({ file, bytes }) => `${kB(bytes).padStart(9)}  ${file}`),
      ],
    },
  ];
}

/** Runs a bundle until it renders `text`, and returns the modules executed by then. */
async function executedModules(outputDir: string, serverUrl: string, text: string) {
  const executed: string[] = [];
  // Metro assigns `__d`, then registers each module's factory with it: wrap the factories.
  let define: Define;
  const trackingDefine: Define = (factory, ...rest) =>
    define(
      (...args) => {
        executed.push(String(factory));
        factory(...args);
      },
      ...rest,
    );
  const __d = { get: () => trackingDefine, set: (value: Define) => (define = value) };

  const app = new NativeRuntime({ serverUrl, outputDir, globals: { __d } });
  await waitForText(app, text);
  app.stop();
  const fileOf = sourceLookup(bundlePath(outputDir));
  return executed.map((code) => ({ file: fileOf(code), bytes: Buffer.byteLength(code) }));
}

/** Returns a function that finds the source file of a module's minified code. */
function sourceLookup(bundleFile: string) {
  const bundle = readFileSync(bundleFile, 'utf8');
  const map = new SourceMap(JSON.parse(readFileSync(`${bundleFile}.map`, 'utf8')));
  return (code: string) => {
    const line = bundle.slice(0, bundle.indexOf(code)).split('\n').length - 1;
    const column = Math.floor(code.split('\n')[0]!.length / 2);
    const { originalSource, generatedLine } = map.findEntry(line, column) as Partial<SourceMapping>;
    // JSON modules have no mappings: show how they begin.
    if (!originalSource || generatedLine !== line) return code.slice(code.indexOf('{') + 1, 100);
    return originalSource.replace(/^.*node_modules\/|^\//, '');
  };
}

const totalBytes = (modules: { bytes: number }[]) =>
  modules.reduce((sum, { bytes }) => sum + bytes, 0);

const kB = (bytes: number) => `${(bytes / 1000).toFixed(1)} kB`;

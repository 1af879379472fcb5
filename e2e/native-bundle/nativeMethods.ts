/** Looks up in the installed packages' sources which methods a native module has on Android. */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/** Every Expo module inherits these. */
const INHERITED = /^(start|stop)Observing$/;

function readSources(folder: string, pattern: RegExp): string[] {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => pattern.test(file))
    .map((file) => readFileSync(path.join(folder, file), 'utf8'));
}

const captures = (text: string, pattern: RegExp) =>
  [...text.matchAll(pattern)].map(([, name = '']) => name);

function findMethods() {
  const methods = new Map<string, string[]>();
  const add = (modules: string[], names: string[]) => {
    for (const module of modules) methods.set(module, [...(methods.get(module) ?? []), ...names]);
  };
  for (const name of readdirSync('node_modules')) {
    if (name.startsWith('expo')) {
      // An Expo module's definition can span several files of its package.
      const kotlin = readSources(`node_modules/${name}/android/src/main`, /\.kt$/).join('\n');
      add(captures(kotlin, /\bName\("(\w+)"\)/g), captures(kotlin, /Function(?:<.*>)?\("(\w+)"/g));
    } else if (name.startsWith('react-native')) {
      for (const spec of readSources(`node_modules/${name}/src`, /Native\w+\.[jt]s$/)) {
        add(
          captures(spec, /TurboModuleRegistry\.get\w*<\w+>\(\s*['"](\w+)/g),
          captures(spec, /^\s+(?:\+|readonly )?(\w+)\??[:(]/gm),
        );
      }
    }
  }
  return methods;
}

// At import, so that it doesn't slow down a running test.
const known = findMethods();
const allMethods = new Set([...known.values()].flat());

export const hasNativeMethod = (module: string, method: string): boolean =>
  INHERITED.test(method) || !!known.get(module)?.includes(method);

/** Whether any module, or a class of one, has this method. */
export const isNativeMethod = (method: string): boolean => allMethods.has(method);

/*
 * Reads the source files as text, picks out their imports by pattern and fails if a chain of them
 * leads back to its start. One search serves two graphs. The first joins files by the imports that
 * run code on loading; the second joins the folders under `screens/` and counts type imports too.
 */
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { expect, it } from 'vitest';

type Graph = Map<string, string[]>;

const SOURCE = path.resolve(import.meta.dirname, '../src');
const ENDINGS = ['.ts', '.tsx', '.web.ts', '.web.tsx', '/index.ts'];
// `import type` and `import()` run nothing while a module loads, so between files they form no cycle.
const VALUE_IMPORT = /^(?:import|export) (?!type )(?:[\w\s{},*]+ from )?'(@\/[^']+|\.[^']*)';/gm;
/**
 * Lacks the other pattern's `(?!type )`, so `import type` matches as well.
 */
const ANY_IMPORT = /^(?:import|export) (?:[\w\s{},*]+ from )?'(@\/[^']+|\.[^']*)';/gm;

const files = new Set(
  readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
    .map((file) => file.replaceAll(path.sep, '/')),
);

/**
 * The `..` takes off the file's own name: `../b` in `app/a.ts` becomes `b`, then `b.ts`, `b.tsx`
 * and so on. Those that exist are kept, which may be several.
 */
function importsOf(file: string, pattern: RegExp) {
  const code = readFileSync(path.join(SOURCE, file), 'utf8');
  return [...code.matchAll(pattern)].flatMap(([, name = '']) => {
    const base = name.startsWith('@/') ? name.slice(2) : path.posix.join(file, '..', name);
    return ENDINGS.map((ending) => base + ending).filter((target) => files.has(target));
  });
}

/**
 * Goes depth first. The trail is checked before `done`, so a → b → a is reported.
 */
function cyclesOf(graph: Graph): string[] {
  const cycles: string[] = [];
  const done = new Set<string>();
  function visit(node: string, trail: string[]) {
    if (trail.includes(node)) cycles.push([...trail.slice(trail.indexOf(node)), node].join(' → '));
    else if (!done.has(node)) {
      for (const next of new Set(graph.get(node))) visit(next, [...trail, node]);
      done.add(node);
    }
  }
  for (const node of graph.keys()) visit(node, []);
  return cycles;
}

const graphOf = (pattern: RegExp): Graph =>
  new Map([...files].map((file) => [file, importsOf(file, pattern)]));

it('no file imports itself through others', () => {
  const imports = graphOf(VALUE_IMPORT);
  // Without this, a pattern that matches nothing would pass the test.
  expect(imports.get('app/entry.ts')).not.toHaveLength(0);
  expect(cyclesOf(imports)).toEqual([]);
});

it('no area imports itself through others', () => {
  const areaOf = (file: string) => /^screens\/(\w+)\//.exec(file)?.[1];
  const areas: Graph = new Map();
  for (const [file, targets] of graphOf(ANY_IMPORT)) {
    const area = areaOf(file);
    if (!area) continue;
    // An area's imports of itself would count as cycles.
    const others = targets.flatMap((target) => areaOf(target) ?? []).filter((to) => to !== area);
    areas.set(area, [...(areas.get(area) ?? []), ...others]);
  }
  expect(cyclesOf(areas)).toEqual([]);
});

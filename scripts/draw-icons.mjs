// Subsets the two icon fonts to the glyphs that the app uses: `npm run icons`.
// Run it after using a new glyph. It takes every name that stands in quotes in src/, and keeps those
// it had; `--fresh` drops the ones that nobody uses any more.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';

import { subset } from './subset-font.mjs';

const FONTS = 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons';
const SETS = ['Ionicons', 'MaterialCommunityIcons'];

const quoted = new Set();
for (const file of readdirSync('src', { recursive: true })) {
  if (!/\.tsx?$/.test(file)) continue;
  for (const [, name] of readFileSync(`src/${file}`, 'utf8').matchAll(
    /['"]([a-z][a-z0-9-]+)['"]/g,
  )) {
    quoted.add(name);
  }
}

mkdirSync('assets/icons', { recursive: true });
for (const font of SETS) {
  const table = `assets/icons/${font}.json`;
  const known =
    existsSync(table) && !process.argv.includes('--fresh')
      ? JSON.parse(readFileSync(table, 'utf8'))
      : {};
  const all = JSON.parse(readFileSync(`${FONTS}/glyphmaps/${font}.json`, 'utf8'));
  const kept = Object.fromEntries(
    Object.entries(all)
      .filter(([name]) => quoted.has(name) || name in known)
      .sort(([one], [other]) => (one < other ? -1 : 1)),
  );
  const file = subset(readFileSync(`${FONTS}/Fonts/${font}.ttf`), Object.values(kept));
  writeFileSync(`assets/icons/${font}.ttf`, file);
  writeFileSync(table, `${JSON.stringify(kept, null, 2)}\n`);
  console.log(`${font}: ${Object.keys(kept).length} glyphs, ${Math.round(file.length / 1024)} kB`);
}

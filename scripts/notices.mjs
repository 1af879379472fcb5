// The licences of the packages that ship inside the app.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

/** What Expo and React Native depend on only to build the app. */
const TOOLS =
  /^(@expo\/(?!vector-icons|metro-runtime|devtools|log-box)|@babel\/(?!runtime)|babel-|metro|@react-native\/(babel|codegen|community-cli|gradle|metro|eslint)|@types\/|jest|yargs|commander|semver|glob|ws$|connect$)/;
/** The browser build alone bundles these. */
const FONTS = /^(@fontsource|twemoji)/;

const readPackage = (folder) => JSON.parse(readFileSync(path.join(folder, 'package.json'), 'utf8'));

/** As Node.js does: in the package's own folder first, then in those above it. */
function findPackage(name, from) {
  for (let folder = from; ; folder = path.dirname(folder)) {
    const found = path.join(folder, 'node_modules', name);
    if (existsSync(path.join(found, 'package.json'))) return found;
    if (folder === path.dirname(folder)) return null;
  }
}

function shippedPackages(root) {
  const { dependencies, devDependencies } = readPackage(root);
  const fonts = Object.keys(devDependencies).filter((name) => FONTS.test(name));
  const folders = new Set();
  const visit = (names, from) => {
    for (const name of names) {
      const folder = TOOLS.test(name) ? null : findPackage(name, from);
      if (!folder || folders.has(folder)) continue;
      folders.add(folder);
      visit(Object.keys(readPackage(folder).dependencies ?? {}), folder);
    }
  };
  visit([...Object.keys(dependencies), ...fonts], root);
  return [...folders];
}

function noticeOf(folder) {
  const { name, version, license, author } = readPackage(folder);
  // A package keeps the licences of the WebAssembly that it includes beside it.
  const folders = [folder, path.join(folder, 'wasm')].filter((each) => existsSync(each));
  const texts = folders.flatMap((each) =>
    readdirSync(each)
      .filter((file) => /^(licen[cs]e|notice|copying)/i.test(file))
      .map((file) => readFileSync(path.join(each, file), 'utf8').trim()),
  );
  const owner = author?.name ?? author ?? 'its authors';
  return {
    title: `${name} ${version}`,
    text: texts.join('\n\n') || `Licensed under ${license} by ${owner}.`,
  };
}

/** Writes them into a folder beside the app. Packages with the same text share one entry. */
export function writeNotices(target, root = process.cwd()) {
  const titles = new Map();
  for (const { title, text } of shippedPackages(root).map(noticeOf)) {
    titles.set(text, [...(titles.get(text) ?? []), title]);
  }
  const entries = [...titles].map(([text, names]) => `${names.sort().join('\n')}\n\n${text}\n`);
  writeFileSync(
    path.join(target, 'third-party-notices.txt'),
    entries.sort().join(`\n${'-'.repeat(80)}\n\n`),
  );
}

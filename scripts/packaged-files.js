/**
 * Scripts, WebAssembly and models that the app loads at run time. They are copied out of their
 * packages into git-ignored folders before any command or build, so none is ever committed.
 */
const fs = require('node:fs');
const path = require('node:path');

/**
 * For every build. Metro would compile a script, so each gets the extension `.bin`:
 * `import file from '@assets/packaged/NAME.bin'`, then `readText(await assetFile(file))`.
 */
const ASSETS = {
  pdf: 'pdfjs-dist/legacy/build/pdf.min.mjs',
  'pdf-worker': 'pdfjs-dist/legacy/build/pdf.worker.min.mjs',
};

/** For the browser only, served as `/packaged/NAME`. A name may hold folders. */
const WEB_FILES = {
  'zxing_reader.wasm': 'zxing-wasm/dist/reader/zxing_reader.wasm',
  'ocr/worker.js': 'tesseract.js/dist/worker.min.js',
  'ocr/core.js': 'tesseract.js-core/tesseract-core-simd-lstm.wasm.js',
  'ocr/eng.traineddata.gz': '@tesseract.js-data/eng/4.0.0_best_int/eng.traineddata.gz',
};

const root = path.resolve(__dirname, '..');

function copy(source, target) {
  const data = fs.readFileSync(path.join(root, 'node_modules', source));
  // An unchanged file keeps its time, so that the last build stays up to date.
  if (fs.existsSync(target) && data.equals(fs.readFileSync(target))) return;
  fs.mkdirSync(path.dirname(target), { recursive: true });
  fs.writeFileSync(target, data);
}

function copyPackagedFiles() {
  for (const [name, source] of Object.entries(ASSETS)) {
    copy(source, path.join(root, 'assets/packaged', `${name}.bin`));
  }
  for (const [name, source] of Object.entries(WEB_FILES)) {
    copy(source, path.join(root, 'public/packaged', name));
  }
}

module.exports = { copyPackagedFiles };

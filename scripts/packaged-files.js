/**
 * Scripts, WebAssembly and models that the app loads at run time. They are copied out of their
 * packages into git-ignored folders before any command or build, so none is ever committed.
 */
const fs = require('node:fs');
const path = require('node:path');

const FACE_MODELS = '@vladmandic/face-api/model';

/**
 * For every build. Metro would compile a script, so each gets the extension `.bin`:
 * `import file from '@assets/packaged/NAME.bin'`, then `readText(await assetFile(file))`.
 */
const ASSETS = {
  pdf: 'pdfjs-dist/legacy/build/pdf.min.mjs',
  'pdf-worker': 'pdfjs-dist/legacy/build/pdf.worker.min.mjs',
  'pdf-fax': 'pdfjs-dist/wasm/jbig2.wasm',
  'pdf-jpeg2000': 'pdfjs-dist/wasm/openjpeg.wasm',
  'face-api': '@vladmandic/face-api/dist/face-api.js',
  'face-wasm': '@tensorflow/tfjs-backend-wasm/dist/tfjs-backend-wasm-simd.wasm',
  'face-detector': `${FACE_MODELS}/tiny_face_detector_model.bin`,
  'face-detector-manifest': `${FACE_MODELS}/tiny_face_detector_model-weights_manifest.json`,
  'face-landmarks': `${FACE_MODELS}/face_landmark_68_model.bin`,
  'face-landmarks-manifest': `${FACE_MODELS}/face_landmark_68_model-weights_manifest.json`,
  'face-recognition': `${FACE_MODELS}/face_recognition_model.bin`,
  'face-recognition-manifest': `${FACE_MODELS}/face_recognition_model-weights_manifest.json`,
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

/** The page that computes face descriptors, and its models. Nothing leaves the device. */
import library from '@assets/packaged/face-api.bin';
import detectorManifest from '@assets/packaged/face-detector-manifest.bin';
import detector from '@assets/packaged/face-detector.bin';
import landmarksManifest from '@assets/packaged/face-landmarks-manifest.bin';
import landmarks from '@assets/packaged/face-landmarks.bin';
import recognitionManifest from '@assets/packaged/face-recognition-manifest.bin';
import recognition from '@assets/packaged/face-recognition.bin';
import wasm from '@assets/packaged/face-wasm.bin';

import { html, inlineScript } from '@/documents/html';
import { assetFile, readBase64, readText } from '@/platform/files';

/**
 * The keys are the names by which the page's script finds its files. `loadModels` reads
 * `files.wasm`, and for each net `files[name]` and `files[name + 'Manifest']`, so a key renamed
 * here must change in `MEASURE` too.
 */
const FILES = {
  wasm,
  tinyFaceDetector: detector,
  tinyFaceDetectorManifest: detectorManifest,
  faceLandmark68Net: landmarks,
  faceLandmark68NetManifest: landmarksManifest,
  faceRecognitionNet: recognition,
  faceRecognitionNetManifest: recognitionManifest,
};

/** The models are too large for one message to a web view. */
const CHUNK = 512 * 1024;

/**
 * Whatever isn't listed is refused. The two script elements need 'unsafe-inline', compiling the
 * WebAssembly needs 'wasm-unsafe-eval', and both the pictures and the binary arrive as data: URIs.
 */
const POLICY =
  "default-src 'none'; script-src 'unsafe-inline' 'wasm-unsafe-eval'; img-src data:; connect-src data:";

/**
 * Runs inside the page. It sends `ready` once its listener is in place, joins the chunks of each
 * file, and on the message with `images` loads the models and answers. All three WebAssembly names
 * map to the one binary. Each picture is searched as given and turned by 90 and 270 degrees, at
 * two input sizes, so one face can fill six entries of `found`. `size` is the box's share of the
 * square canvas: a 300 by 300 box on a side of 1000 gives 0.09. Descriptors become plain arrays
 * because JSON would turn a typed array into an object.
 */
const MEASURE = `
  const { tf, nets } = faceapi;
  const files = {};
  const send = (message) => window.ReactNativeWebView.postMessage(JSON.stringify(message));

  function bufferOf(base64) {
    const text = atob(base64);
    const bytes = new Uint8Array(text.length);
    for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
    return bytes.buffer;
  }

  async function loadModels() {
    const uri = 'data:application/wasm;base64,' + files.wasm;
    const names = ['', '-simd', '-threaded-simd'].map((kind) => 'tfjs-backend-wasm' + kind + '.wasm');
    tf.env().set('WASM_HAS_MULTITHREAD_SUPPORT', false);
    tf.setWasmPaths(Object.fromEntries(names.map((name) => [name, uri])), true);
    if (!(await tf.setBackend('wasm'))) throw new Error('WebAssembly did not start.');
    for (const name of ['tinyFaceDetector', 'faceLandmark68Net', 'faceRecognitionNet']) {
      const specs = JSON.parse(atob(files[name + 'Manifest'])).flatMap((group) => group.weights);
      nets[name].loadFromWeightMap(tf.io.decodeWeights(bufferOf(files[name]), specs));
    }
  }

  // Square, so that the image fits at every rotation.
  function turned(image, quarters) {
    const canvas = document.createElement('canvas');
    const side = (canvas.width = canvas.height = Math.max(image.width, image.height));
    const context = canvas.getContext('2d', { willReadFrequently: true });
    context.translate(side / 2, side / 2);
    context.rotate((quarters * Math.PI) / 2);
    context.drawImage(image, -image.width / 2, -image.height / 2);
    return canvas;
  }

  async function facesIn(src) {
    const image = new Image();
    await new Promise((onload, onerror) => Object.assign(image, { onload, onerror, src }));
    const found = [];
    for (const quarters of [0, 1, 3]) {
      const canvas = turned(image, quarters);
      // At larger input sizes the detector misses a face that fills the picture.
      for (const inputSize of [160, 224]) {
        const options = new faceapi.TinyFaceDetectorOptions({ inputSize, scoreThreshold: 0.4 });
        const faces = await faceapi.detectAllFaces(canvas, options).withFaceLandmarks().withFaceDescriptors();
        for (const { detection, descriptor } of faces) {
          const { score, box } = detection;
          found.push({ quarters, score, size: box.area / canvas.width ** 2, descriptor: [...descriptor] });
        }
      }
    }
    return found;
  }

  addEventListener('message', async ({ data }) => {
    const { file, chunk, images } = JSON.parse(data);
    if (file) return void (files[file] = (files[file] || '') + chunk);
    try {
      await loadModels();
      send({ faces: [await facesIn(images[0]), await facesIn(images[1])] });
    } catch (error) {
      send({ error: String(error) });
    }
  });
  send({ ready: true });
`;

/**
 * The library's script comes first, since `MEASURE` reads the global `faceapi` as soon as it runs.
 */
export async function matchPage(): Promise<string> {
  const script = inlineScript(await readText(await assetFile(library)));
  // prettier-ignore
  return String(html`<!doctype html>
    <meta charset="utf-8" />
    <meta http-equiv="Content-Security-Policy" content="${POLICY}" />
    <script>${script}</script>
    <script>${inlineScript(MEASURE)}</script>`);
}

/**
 * A data: URI passes unchanged. Other strings are taken as files to read, and are labelled JPEG.
 */
const toDataUri = async (image: string) =>
  image.startsWith('data:') ? image : `data:image/jpeg;base64,${await readBase64(image)}`;

/** Sends the page its models and two images. It replies with the `faces` in each, or an `error`. */
export async function requestFaces(post: (text: string) => void, images: string[]) {
  // Call this after the page's `ready`, as nothing here waits for a reply. Chunks go out in order
  // because the page simply appends them: 1,200,000 characters travel as 524,288, 524,288 and
  // 151,424.
  for (const [file, asset] of Object.entries(FILES)) {
    const base64 = await readBase64(await assetFile(asset));
    for (let start = 0; start < base64.length; start += CHUNK) {
      post(JSON.stringify({ file, chunk: base64.slice(start, start + CHUNK) }));
    }
  }
  // Goes last, because this message makes the page load its models from what has arrived. The
  // images keep their order, so `faces[0]` belongs to `images[0]`.
  post(JSON.stringify({ images: await Promise.all(images.map(toDataUri)) }));
}

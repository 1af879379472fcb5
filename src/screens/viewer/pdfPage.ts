import fax from '@assets/packaged/pdf-fax.bin';
import jpeg2000 from '@assets/packaged/pdf-jpeg2000.bin';
import worker from '@assets/packaged/pdf-worker.bin';
import library from '@assets/packaged/pdf.bin';

import { html, inlineScript, trustedHtml } from '@/documents/html';
import { assetFile, readBase64, readText } from '@/platform/files';

export const PAGE_BACKGROUND = '#525659';

/** A PDF is outside input: its page gets no network and no `eval`. */
const POLICY =
  "default-src 'none'; script-src 'unsafe-inline' 'wasm-unsafe-eval'; style-src 'unsafe-inline'; img-src data: blob:; font-src data: blob:";

const STYLE = `
  html, body { margin: 0; background: ${PAGE_BACKGROUND}; }
  canvas { display: block; max-width: 100%; margin: 8px auto; background: #fff; box-shadow: 0 1px 6px rgba(0, 0, 0, 0.45); }
  #failure { padding: 24px; color: #fff; font: 14px system-ui, sans-serif; text-align: center; }
`;

/** Android's web view shows nothing for HTML above 15 MB, so the document is sent in chunks. */
const CHUNK_LENGTH = 512 * 1024;

const RENDER = `
  const bytes = (base64) => Uint8Array.from(atob(base64), (byte) => byte.charCodeAt(0));
  class BinaryDataFactory {
    async fetch({ filename }) {
      return bytes(document.getElementById(filename).textContent);
    }
  }
  const chunks = [];
  const received = new Promise((resolve) =>
    addEventListener('message', ({ data }) => (data ? chunks.push(bytes(data)) : resolve())),
  );
  window.ReactNativeWebView.postMessage('ready');
  await received;
  try {
    const data = new Uint8Array(await new Blob(chunks).arrayBuffer());
    const pages = document.getElementById('pages');
    const pdf = await pdfjsLib.getDocument({ data, BinaryDataFactory }).promise;
    // The web view may start before it has been laid out.
    while (!innerWidth) await new Promise((resolve) => addEventListener('resize', resolve, { once: true }));
    const width = innerWidth - 16;
    for (let number = 1; number <= pdf.numPages; number++) {
      const page = await pdf.getPage(number);
      const scale = (width / page.getViewport({ scale: 1 }).width) * (devicePixelRatio || 2);
      const viewport = page.getViewport({ scale });
      const canvas = document.createElement('canvas');
      canvas.width = viewport.width;
      canvas.height = viewport.height;
      canvas.style.width = width + 'px';
      pages.append(canvas);
      await page.render({ canvas, viewport }).promise;
      canvas.setAttribute('role', 'img');
      canvas.setAttribute('aria-label', 'Page ' + number + ' of ' + pdf.numPages);
      page.cleanup();
    }
  } catch {
    document.getElementById('failure').hidden = false;
  }
`;

/** The decoders for scanned pages, by the file names that the library requests. */
const DECODERS = { 'jbig2.wasm': fax, 'openjpeg.wasm': jpeg2000 };

const readDecoder = async ([name, asset]: [string, number]) =>
  html`<script type="text/plain" id="${name}">
    ${await readBase64(await assetFile(asset))}
  </script>`;

/** The library needs `Promise.withResolvers`, which web views before version 119 lack. */
const POLYFILL = `
  Promise.withResolvers ??= function () {
    const resolvers = {};
    resolvers.promise = new this((resolve, reject) => Object.assign(resolvers, { resolve, reject }));
    return resolvers;
  };
`;

const readScript = async (asset: number) => inlineScript(await readText(await assetFile(asset)));

/**
 * A self-contained page that renders a whole PDF. Without an origin it can't start a module worker,
 * so the worker's script is loaded into the page, and the library runs it there.
 */
async function pdfPage(): Promise<string> {
  const [decoders, ...scripts] = await Promise.all([
    Promise.all(Object.entries(DECODERS).map(readDecoder)),
    readScript(worker),
    readScript(library),
  ]);
  // prettier-ignore
  return String(html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta http-equiv="Content-Security-Policy" content="${POLICY}" />
        <meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=4" />
        <style>${trustedHtml(STYLE)}</style>
      </head>
      <body>
        <div id="failure" hidden>Could not render this PDF.</div>
        <div id="pages"></div>
        ${decoders}
        ${[inlineScript(POLYFILL), ...scripts, inlineScript(RENDER)].map((script) => html`<script type="module">${script}</script>`)}
      </body>
    </html>`);
}

/** A PDF file in base64, and the page that renders it. */
export async function loadPdf(uri: string) {
  const [base64, page] = await Promise.all([readBase64(uri), pdfPage()]);
  return { base64, page };
}

/** Sends the document to its page; call it once the page has posted "ready". */
export function sendPdf(base64: string, post: (text: string) => void) {
  for (let start = 0; start < base64.length; start += CHUNK_LENGTH) {
    post(base64.slice(start, start + CHUNK_LENGTH));
  }
  post('');
}

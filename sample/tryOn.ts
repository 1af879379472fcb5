import { createServer } from 'node:http';

/** The ports at which the app expects the firms' web sites when the server is local. */
const PORTS = [3611, 3612];

/** A firm's try-on page: the piece, which can be dragged, over the camera image. */
export const tryOnPage = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Try on</title>
<style>
  html, body { height: 100%; margin: 0; overflow: hidden; font: 16px/1.4 system-ui, sans-serif; }
  body { background: radial-gradient(circle at 50% 35%, #e9c9ad, #8d6248 75%); color: #fff; }
  video { position: fixed; width: 100%; height: 100%; object-fit: cover; transform: scaleX(-1); }
  /* Blending hides the photo's light background. */
  img { position: fixed; left: 50%; top: 45%; width: 46vmin; translate: -50% -50%;
    mix-blend-mode: multiply; filter: brightness(1.2); touch-action: none; cursor: grab; }
  header { position: fixed; inset: 0 0 auto; display: flex; align-items: center; gap: 12px;
    padding: 16px; background: linear-gradient(#0009, #0000); }
  h1 { flex: 1; margin: 0; font-size: 17px; }
  button { min-width: 48px; min-height: 48px; border: 0; border-radius: 24px; font-size: 22px;
    color: #fff; background: #0007; }
  label { position: fixed; inset: auto 16px 24px; display: grid; gap: 6px; padding: 12px 16px;
    border-radius: 18px; background: #000a; }
  input { height: 28px; accent-color: #f3d68f; }
</style>
<video autoplay muted playsinline hidden></video>
<img alt="" draggable="false">
<header><h1></h1><button aria-label="Close">✕</button></header>
<label>Size <input type="range" min="12" max="90" value="46"></label>
<script>
  const told = new URLSearchParams(location.search);
  const find = (name) => document.querySelector(name);
  const piece = find('img'), video = find('video');
  find('h1').textContent = [told.get('name'), told.get('code')].filter(Boolean).join(' · ');
  if (/^(https?:|\\/)/.test(told.get('img'))) piece.src = told.get('img');
  find('input').oninput = ({ target }) => (piece.style.width = target.value + 'vmin');
  piece.onpointerdown = ({ pointerId }) => piece.setPointerCapture(pointerId);
  piece.onpointermove = ({ clientX, clientY, pointerId }) => {
    if (piece.hasPointerCapture(pointerId))
      Object.assign(piece.style, { left: clientX + 'px', top: clientY + 'px' });
  };
  find('button').onclick = () => (window.ReactNativeWebView ?? parent).postMessage('close', '*');
  navigator.mediaDevices?.getUserMedia({ video: { facingMode: 'user' } }).then(
    (stream) => Object.assign(video, { srcObject: stream, hidden: false }),
    () => {},
  );
</script>
</html>`;

/** Serves the try-on pages. Another shop on this machine may already use the ports. */
export function openTryOnSites(host: string) {
  const sites = PORTS.map((port) => {
    const site = createServer(({ url = '' }, response) => {
      // Only the beginning is compared, because the query string is part of `url`:
      // '/tryon?code=A1' has to match.
      const isThere = url.startsWith('/tryon');
      response.writeHead(isThere ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' });
      response.end(isThere ? tryOnPage : '');
    });
    // Node throws an 'error' event that has no listener, so a taken port would otherwise end the
    // whole process. With the listener, the other port still opens. Both calls return the server,
    // which is what `sites` collects.
    return site.on('error', () => undefined).listen(port, host);
  });
  // Also works for a site that never got its port: close() without a callback doesn't throw then.
  // It doesn't wait for open connections to end.
  return () => sites.forEach((site) => site.close());
}

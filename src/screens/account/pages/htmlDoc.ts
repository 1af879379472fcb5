import { html, inlineScript, trustedHtml } from '@/documents/html';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { legible } from '@/theme/readableOn';

/** Starts the message that the page posts for a tapped link; any other message is its height. */
export const LINK_MESSAGE = 'link:';

const SCRIPT = `
  var post = function (text) { window.ReactNativeWebView.postMessage(text); };
  var report = function () { post(String(document.body.scrollHeight)); };
  addEventListener('load', report);
  // The frame takes the reported height, so reporting again for a new height could loop for ever.
  var width = innerWidth;
  addEventListener('resize', function () {
    if (innerWidth !== width) report();
    width = innerWidth;
  });
  [250, 700, 1400].forEach(function (ms) { setTimeout(report, ms); });
  addEventListener('click', function (event) {
    var link = event.target.closest('a[href]');
    if (!link) return;
    event.preventDefault();
    post('${LINK_MESSAGE}' + link.getAttribute('href'));
  }, true);`;

const LIGHT = {
  text: '#4a4334',
  strong: '#111111',
  border: '#eadfc6',
  quoteBg: '#fbf3e3',
  quote: '#6a5c33',
};

function styleSheet(t: AppTheme, scale: number) {
  const { text, strong, border, quoteBg, quote } = t.dark
    ? { text: t.sub, strong: t.ink, border: t.line, quoteBg: alpha(t.gold, 0.1), quote: t.sub }
    : LIGHT;
  return `
    * { box-sizing: border-box; }
    /* In another scheme than the app's, a browser would paint the frame white. */
    :root { color-scheme: ${t.dark ? 'dark' : 'light'}; }
    html, body { margin: 0; background: transparent; }
    body { padding: 2px 2px 10px; color: ${text}; font: ${15 * scale}px/1.7 system-ui, sans-serif; overflow-wrap: break-word; -webkit-text-size-adjust: none; }
    h1, h2, h3, h4 { margin: 18px 0 8px; font-family: Georgia, 'Times New Roman', serif; line-height: 1.3; }
    h1 { font-size: ${22 * scale}px; } h2 { font-size: ${19 * scale}px; } h3 { font-size: ${17 * scale}px; }
    h1, h2, h3, h4, b, strong { color: ${strong}; }
    p { margin: 0 0 12px; }
    a { color: ${legible('#A85A12', t.card)}; text-decoration: none; }
    ul, ol { margin: 0 0 12px; padding-left: 20px; }
    li { margin-bottom: 7px; }
    img { max-width: 100%; height: auto; margin: 8px 0; border-radius: 10px; }
    table { width: 100%; margin-bottom: 12px; border-collapse: collapse; }
    th, td { padding: 6px 8px; border: 1px solid ${border}; text-align: left; }
    blockquote { margin: 0 0 12px; padding: 8px 14px; border-left: 3px solid #c8a24a; color: ${quote}; background: ${quoteBg}; }`;
}

/** The body goes in unescaped: it is the firm's own HTML, and `HtmlFrame` sandboxes it. */
export const htmlDoc = (body: string, theme: AppTheme, textScale: number) =>
  String(
    html`<!doctype html>
      <html>
        <head>
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1" />
          <style>
            ${trustedHtml(styleSheet(theme, textScale))}
          </style>
        </head>
        <body>
          ${trustedHtml(body)}
          <script>
            ${inlineScript(SCRIPT)};
          </script>
        </body>
      </html>`,
  );

/*
 * Serves one HTML page of sample stock tags, each an SVG with a barcode drawn from the register's
 * data. For each request the first pieces of the register are turned into figures and placed in a
 * page that carries its own font and print styles, so it needs no other file.
 */
import type { FastifyInstance } from 'fastify';
import { readFileSync } from 'node:fs';

import { itfBars } from '../../src/screens/scanning/barcodes/itf';
import { registerPieces, type RegisterEntry } from '../register/pieces';

/**
 * Taken from the start of the register; a shorter register simply gives fewer tags.
 */
const TAGS_ON_SHEET = 24;
/** Embedded in the page, because text recognition misreads some system fonts. */
const FONT = 'node_modules/@fontsource/roboto/files/roboto-latin-400-normal.woff2';

/** A tag of 50 × 25 mm: item code and amount, the serial as a barcode, weight and serial. */
function tagSvg({ record }: RegisterEntry) {
  // The drawing is 500 by 250 units for 50 by 25 mm, so ten units make a millimetre.
  const { codice_modello, prezzo_vendita, barcode, peso, matricola } = record;
  const { bars, totalWidth } = itfBars(barcode, 5);
  // Centres the barcode: bars 400 units wide in all leave 50 on each side. The bars count their x
  // from their own left edge, so this is added to each.
  const left = (500 - totalWidth) / 2;
  // Only a null price leaves the amount out; a price of 0 would still print as 0 EUR.
  const amount = prezzo_vendita === null ? '' : ` (${Math.round(prezzo_vendita)} EUR)`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 500 250" font-family="Tag" font-size="30" text-anchor="middle">
    <rect width="500" height="250" fill="#fff"/>
    <text x="250" y="50">${codice_modello}${amount}</text>
    ${bars.map(({ x, width }) => `<rect x="${left + x}" y="75" width="${width}" height="100"/>`).join('')}
    <text x="250" y="222">GW: ${peso.toFixed(2)} MAT ${matricola}</text>
  </svg>`;
}

/**
 * The description stands outside the drawing, so it isn't part of the tag that gets scanned.
 */
const figure = (entry: RegisterEntry) =>
  `<figure>${tagSvg(entry)}<figcaption>${entry.record.descrizione}</figcaption></figure>`;

/** A page of tags to print, or to show on a second screen, for trying the scanner. */
export function tagSheet(_shop: unknown, app: FastifyInstance) {
  // The page is built anew on each request, including the reading of the font. The font's path is
  // relative, so the server must be started from the folder that holds node_modules, or the read
  // throws.
  app.get('/tags', (_request, reply) =>
    reply.type('text/html; charset=utf-8').send(`<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Sample tags</title>
<style>
  @font-face { font-family: Tag; src: url("data:font/woff2;base64,${readFileSync(FONT, 'base64')}") }
  @page { size: A4; margin: 12mm }
  body { font: 14px system-ui, sans-serif; color: #111; background: #fff }
  main { display: flex; flex-wrap: wrap; gap: 2mm 8mm }
  figure { width: 50mm; margin: 0; break-inside: avoid }
  svg { display: block; outline: 1px dashed #aaa }
  figcaption { margin-top: 1mm; font-size: 7pt; color: #555 }
  @media screen { body { margin: 24px } main { gap: 48px } figure { width: 320px } figcaption { font-size: 13px } }
  @media print { header { display: none } }
</style>
<header><h1>Sample tags</h1><p>Print this page or hold the camera to it, with Quick Scan open.</p></header>
<main>${registerPieces().slice(0, TAGS_ON_SHEET).map(figure).join('')}</main>
</html>`),
  );
}

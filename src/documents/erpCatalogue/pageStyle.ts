/*
 * Holds the style sheet and line icons that the page template embeds, so printing needs no outside
 * files; the class names must match that template. Heights are fitted by hand: the padding leaves
 * 281 mm, of which two sections want 260, a header with the tallest logo 15 and the rule's margins
 * 6. The thin borders exceed that, so sections are allowed to shrink. Three 20 mm thumbnails with
 * their gaps take 64 mm of a panel about 66 mm wide inside, which suits four photos at most.
 * Whatever still doesn't fit is cut off by the page, not moved to another sheet.
 */
import { html, trustedHtml } from '../html';

// A page is 1 mm short of A4: at the full height, rounding spills it onto a blank page.
export const PAGE_STYLE = trustedHtml(`
@page { size: A4; margin: 0 }
* { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
body { margin: 0; font-family: 'Helvetica Neue', Helvetica, Arial, sans-serif; color: #1a1613; background: #fff }
.page { position: relative; display: flex; flex-direction: column; width: 210mm; height: 296mm; padding: 8mm 9mm 7mm; overflow: hidden; page-break-after: always }
.page:last-child { page-break-after: auto }

header { display: flex; align-items: center; gap: 4mm; padding-bottom: 3mm; margin-bottom: 3mm; border-bottom: 1px solid #e4dccd }
.logo { max-height: 9mm; max-width: 30mm }
.brand { font: 15px Georgia, serif; letter-spacing: 3px; text-transform: uppercase }
.title, .badge, .label, .description h3 { font-size: 8px; letter-spacing: 1px; text-transform: uppercase }
.title { flex: 1; min-width: 0; color: #6f665c; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
.badge { padding: 1.2mm 3mm; border: 1px solid #d9c7a0; border-radius: 99px; color: #9a6a1f; font-weight: 700; white-space: nowrap }
.folio { position: absolute; right: 10mm; bottom: 4mm; font-size: 8px; color: #6f665c }
hr { width: 100%; margin: 3mm 0; border: 0; border-top: 1.5px solid #1a1613 }

section { flex: 0 1 130mm; display: flex; align-items: center; page-break-inside: avoid }
.piece { display: flex; align-items: flex-start; gap: 4mm; width: 100% }
.panel { position: relative; flex: none; width: 72mm; padding: 3mm; border: 1px solid #ece5d8; border-radius: 3mm; background: #faf7f1 }
.number { position: absolute; top: 5mm; left: 5mm; padding: 0.8mm 2.2mm; border-radius: 1.5mm; background: #fff; color: #9a6a1f; font: 14px Georgia, serif }
.hero { display: flex; align-items: center; justify-content: center; height: 64mm; border-radius: 2mm; overflow: hidden; background: #fff; color: #8a8177; font-size: 10px }
.hero img, .thumbs img { width: 100%; height: 100%; object-fit: contain }
.thumbs { display: flex; justify-content: center; gap: 2mm; margin-top: 2mm }
.thumbs img { width: 20mm; height: 20mm; border: 1px solid #ece5d8; border-radius: 1.5mm; background: #fff }
.thumbs img:first-child { border: 1.5px solid #b08a3e }

.details { flex: 1; min-width: 0; padding-top: 2mm; overflow-wrap: anywhere }
.heading { display: flex; align-items: baseline; justify-content: space-between; gap: 4mm }
h2, .price { margin: 0; font: 19px Georgia, serif }
.price { color: #9a6a1f; font-variant-numeric: tabular-nums; white-space: nowrap }
.code { margin-top: 1.5mm; font-size: 10px; letter-spacing: 1.5px; text-transform: uppercase; color: #b08a3e }
.specs { display: flex; margin-top: 5mm; padding: 2mm 0; border-top: 1px solid #e4dccd }
.column { flex: 1; min-width: 0; padding-right: 2mm }
.column + .column { padding: 0 0 0 2mm; border-left: 1px solid #e4dccd }
.spec { display: flex; padding: 2mm 0; font-size: 9.5px; line-height: 12px }
.label { flex: none; display: flex; gap: 1.5mm; width: 30mm; color: #6f665c; white-space: nowrap }
.label svg { flex: none; width: 11px; height: 11px; fill: none; stroke: #9a6a1f; stroke-width: 1.8; stroke-linejoin: round }
.value { font-weight: 600 }
.description { margin-top: 3mm; padding: 3mm; border: 1px solid #ece5d8; border-radius: 2mm; background: #faf7f1 }
.description h3 { margin: 0 0 1.5mm; color: #9a6a1f }
.description p { margin: 0; font-size: 9.5px; line-height: 1.5 }
`);

/**
 * Sets no colour or line width itself: the `.label svg` rule turns off the fill and draws the
 * stroke. Outside a label, the path would be filled in black, the SVG default.
 */
const icon = (outline: string) => html`<svg viewBox="0 0 24 24"><path d="${outline}" /></svg>`;

/**
 * Coordinates belong to the 24 by 24 box above. The ring in `weight` ends 0.01 short of its start
 * on purpose, because an SVG arc whose two ends coincide isn't drawn at all.
 */
export const ICONS = {
  ingot: icon('M6 8h12l4 10H2zM8 12h8'),
  weight: icon('M6 9h12l3 12H3zM12 9a3 3 0 1 0-.01 0'),
  diamond: icon('M7 4h10l5 6-10 11L2 10zM2 10h20M9 10l3 11 3-11'),
  gem: icon('M8 2h8l4 5v10l-4 5H8l-4-5V7zM9 8h6v8H9z'),
  facets: icon('M12 2l9 10-9 10-9-10zM3 12h18M12 2l-3 10 3 10 3-10z'),
};

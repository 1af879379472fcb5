/*
 * Lists, files and removes certificates of pieces, and draws the reports that they link to. One
 * array, filled from the pieces when the routes are set up, is shared by the public lists and the
 * staff routes, so an upload or a deletion shows in the next list. References may be ids of the
 * register or of the storefront and are converted before they are compared. Report files are not
 * stored but made from the piece's data when they are asked for.
 */
import type { FastifyInstance } from 'fastify';
import path from 'node:path';
import sharp from 'sharp';

import { exhibitionItem } from './counterPieces';
import { allPieces, pieceOfId } from '../data/pieces';
import { pdf } from '../pdf';
import { registerPieceOf } from '../register/pieces';
import { erp, refuse, storefront, storefrontStaff, text, type Body } from '../router';
import type { ShopState } from '../state';

// Makes sharp render text with the same fonts on every machine.
process.env.FONTCONFIG_FILE = path.resolve('sample/fonts.conf');

/** An image that looks like a photo of a report. */
function reportPhoto(title: string, lines: string[]) {
  // Lines stand 40 apart from 150 down, so a seventh line lies at 390, still within the frame that
  // ends at 424. The characters < and & become spaces because they would break the SVG.
  const texts = lines.map(
    (line, index) => `<text x="48" y="${150 + index * 40}">${line.replace(/[<&]/g, ' ')}</text>`,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="440" font-family="serif" font-size="22">
    <rect width="640" height="440" fill="#fbf7ec"/>
    <rect x="16" y="16" width="608" height="408" fill="none" stroke="#b8862f" stroke-width="3"/>
    <rect x="16" y="16" width="608" height="80" fill="#0b1f1a"/>
    <text x="48" y="68" font-size="32" fill="#e8cf94">${title}</text>${texts.join('')}
  </svg>`;
  return sharp(Buffer.from(svg)).jpeg().toBuffer();
}

const PAPER = { extension: 'pdf', mime: 'application/pdf', size_bytes: 1400 };
const PHOTO = { extension: 'jpg', mime: 'image/jpeg', size_bytes: 28_000 };

/** Converts a piece's id in the register to its id in the storefront. */
const storefrontRef = (ref: string | undefined) => String(registerPieceOf(ref)?.piece.id ?? ref);

/** The certificates that staff have filed, and the laboratories' reports. */
export function certificates(shop: ShopState, app: FastifyInstance) {
  const { open } = storefront(shop, app);
  const staff = storefrontStaff(shop, app, 'certificates');
  // Takes pieces with a report whose place among all pieces is divisible by three. The second
  // index counts only those taken, so documents and photos alternate, beginning with a document.
  const filed: (Body & { id: number; item_ref: string })[] = allPieces()
    .filter(({ reports }, index) => reports.length && index % 3 === 0)
    .map((piece, index) => ({ piece, ...(index % 2 ? PHOTO : PAPER) }))
    .map(({ piece, extension, mime, size_bytes }) => ({
      id: shop.newId(),
      item_ref: String(piece.id),
      item_code: piece.design.code,
      item_name: piece.design.title,
      title: `${piece.lab} report`,
      url: `/media/reports/${piece.reports[0]}.${extension}`,
      mime,
      size_bytes,
      storage_type: 'server',
      uploaded_by: 'Ritu Kapoor',
      created_at: '2026-05-04T10:20:00.000Z',
    }));
  // A reference that the register does not know is compared as it stands, so ids of the storefront
  // work too.
  const of = (ref: string | undefined) => {
    const wanted = storefrontRef(ref);
    return filed.filter(({ item_ref }) => item_ref === wanted);
  };

  open.get('/item-certificates', ({ query }) => ({
    certificates: query.item_ref ? of(query.item_ref) : filed.slice(0, Number(query.limit) || 50),
  }));
  // The counts are keyed by the references as they were sent, so the caller can find them again
  // without converting.
  open.get('/item-certificates/counts', ({ query }) => ({
    counts: Object.fromEntries((query.refs ?? '').split(',').map((ref) => [ref, of(ref).length])),
  }));
  // Each piece appears once, in the order of its newest certificate. The limit applies before
  // references without a piece are dropped, so fewer entries than the limit may come back.
  open.get('/item-certificates/pieces', ({ query }) => ({
    pieces: [...new Set(filed.map(({ item_ref }) => item_ref))]
      .slice(0, Number(query.limit) || 50)
      .flatMap((ref) => {
        const piece = pieceOfId(ref);
        return piece
          ? [{ ...exhibitionItem(piece, query.ccode), item_ref: ref, certificates: of(ref) }]
          : [];
      }),
  }));
  staff.post('/item-certificates', ({ body }) => {
    // The image data is taken out so that it is stored once as a file and does not travel with
    // every list.
    const { data_url, ...fields } = body;
    if (!/^data:image\/(jpeg|png|webp);base64,/.test(text(data_url)))
      refuse('Choose a JPG, PNG or WebP image.');
    // The fields from the form come first, so that the id, address, size and time set here win
    // over any sent under the same names. The size is that of the decoded image, not of its longer
    // base64 text.
    const certificate = {
      ...fields,
      id: shop.newId(),
      item_ref: storefrontRef(text(body.item_ref)),
      url: shop.storeFile(text(data_url)),
      storage_type: 'server',
      size_bytes: Buffer.byteLength(text(data_url).split(',')[1] ?? '', 'base64'),
      created_at: new Date(shop.now()).toISOString(),
    };
    // New certificates go to the front, where the limited lists begin.
    filed.unshift(certificate);
    return { certificate };
  });
  staff.delete('/item-certificates/:id', ({ params }) => {
    // The id in the path is text, while the stored one is a number, so both are compared as
    // strings.
    const at = filed.findIndex(({ id }) => String(id) === params.id);
    if (at < 0) refuse('There is no such certificate.', 404);
    filed.splice(at, 1);
  });

  // The ERP sends more details of each report than the storefront.
  erp(shop, app).get('/api/erpapp/design-certificates', ({ query }) => {
    const piece = pieceOfId(query.id) ?? refuse('There is no such piece.', 404);
    // One certificate for each line of stones that has a report; a piece without reports gives an
    // empty list, not an error.
    const reports = piece.stones
      .filter(({ report }) => report)
      .map(({ report, lab }) => ({
        cert_no: report,
        lab,
        stone_type: 'Diamond',
        item_code: piece.design.code,
        cert_date: `${piece.year}-01-14`,
        cert_pdf: `/media/reports/${report}.pdf`,
      }));
    return { pieces: [{ design_name: piece.design.title, certificates: reports }] };
  });

  app.get<{ Params: { file: string } }>('/media/reports/:file', async ({ params }, reply) => {
    // The number is the file name without its ending, so the same report can be had as a photo or
    // as a document.
    const number = params.file.replace(/\.(pdf|jpg)$/, '');
    const piece = allPieces().find(({ reports }) => reports.includes(number));
    // The line of stones supplies the weight and the grades. A report number that only the piece
    // lists, without such a line, ends in a 404.
    const line = piece?.stones.find(({ report }) => report === number);
    if (!piece || !line) return reply.callNotFound();
    const title = `${line.lab} Diamond Report`;
    const lines = [
      `Report number: ${number}`,
      `Carat weight: ${line.carats.toFixed(2)} ct`,
      `Colour grade: ${line.colour}`,
      `Clarity grade: ${line.clarity}`,
      '',
      `Set in: ${piece.design.title}, ${piece.design.code}`,
      'A sample, made for trying the app.',
    ];
    // Only the ending .jpg gives a picture; other names that lead to a report get the PDF.
    return params.file.endsWith('.jpg')
      ? reply.type('image/jpeg').send(await reportPhoto(title, lines))
      : reply.type('application/pdf').send(pdf(title, lines));
  });
}

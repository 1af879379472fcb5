import type { FastifyInstance } from 'fastify';

import { allPieces, pieceOfId } from '../data/pieces';
import { pdf } from '../pdf';
import { pieceRecord } from '../records';
import { erp, refuse, storefront, text, type Body } from '../router';
import type { ShopState } from '../state';

/** Papers that staff filed with pieces, and the laboratories' reports. */
export function certificates(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);
  const filed: (Body & { id: number; item_ref: string })[] = allPieces()
    .filter(({ reports }, index) => reports.length && index % 3 === 0)
    .map((piece) => ({
      id: shop.newId(),
      item_ref: String(piece.id),
      item_code: piece.design.code,
      item_name: piece.design.title,
      title: `${piece.lab} report`,
      url: `/media/reports/${piece.reports[0]}.pdf`,
      mime: 'application/pdf',
      size_bytes: 1400,
      uploaded_by: 'Ritu Kapoor',
      created_at: '2026-05-04T10:20:00.000Z',
    }));
  const of = (ref: string | undefined) => filed.filter(({ item_ref }) => item_ref === ref);

  open.get('/item-certificates', ({ query }) => ({
    certificates: query.item_ref ? of(query.item_ref) : filed.slice(0, Number(query.limit) || 50),
  }));
  open.get('/item-certificates/counts', ({ query }) => ({
    counts: Object.fromEntries((query.refs ?? '').split(',').map((ref) => [ref, of(ref).length])),
  }));
  open.get('/item-certificates/pieces', ({ query }) => ({
    pieces: [...new Set(filed.map(({ item_ref }) => item_ref))]
      .slice(0, Number(query.limit) || 50)
      .flatMap((ref) => {
        const piece = pieceOfId(ref);
        return piece ? [{ ...pieceRecord(piece), item_ref: ref, certificates: of(ref) }] : [];
      }),
  }));
  own.post('/item-certificates', ({ user, body }) => {
    if (!user.admin) refuse('Only staff can file certificates.', 403);
    const { data_url, ...fields } = body;
    if (!/^data:image\/(jpeg|png|webp);base64,/.test(text(data_url)))
      refuse('Choose a JPG, PNG or WebP image.');
    const certificate = {
      ...fields,
      ...{ id: shop.newId(), item_ref: text(body.item_ref), url: shop.storeFile(text(data_url)) },
      created_at: new Date(shop.now()).toISOString(),
    };
    filed.unshift(certificate);
    return { certificate };
  });
  own.delete('/item-certificates/:id', ({ user, params }) => {
    const at = filed.findIndex(({ id }) => String(id) === params.id);
    if (!user.admin) refuse('Only staff can remove certificates.', 403);
    if (at < 0) refuse('There is no such certificate.', 404);
    filed.splice(at, 1);
  });

  // The ERP knows more about each report than the shop does.
  erp(shop, app).get('/api/erpapp/design-certificates', ({ query }) => {
    const piece = pieceOfId(query.id) ?? refuse('There is no such piece.', 404);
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
    const number = params.file.replace(/\.pdf$/, '');
    const piece = allPieces().find(({ reports }) => reports.includes(number));
    const line = piece?.stones.find(({ report }) => report === number);
    if (!piece || !line) return reply.callNotFound();
    const report = pdf(`${line.lab} Diamond Report`, [
      `Report number: ${number}`,
      `Carat weight: ${line.carats.toFixed(2)} ct`,
      `Colour grade: ${line.colour}`,
      `Clarity grade: ${line.clarity}`,
      '',
      `Set in: ${piece.design.title}, ${piece.design.code}`,
      'A sample, made for trying the app.',
    ]);
    return reply.type('application/pdf').send(report);
  });
}

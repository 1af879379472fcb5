/*
 * Shapes the portal's replies about certificates into the texts that the screens show. The list is
 * read row by row, while a lookup either gives its report or throws.
 */
import { joined } from '@/lib/text';
import {
  asFlag,
  asList,
  asNumber,
  asRecord,
  firstText,
  numbers,
  texts,
  type Fields,
} from '@/net/reading';
import { messageOf } from '@/net/result';
import { Failure } from '@/ui/data/unwrap';

import { dmy } from '../kit/figures';

function readCertificate(value: unknown) {
  const row = asRecord(value);
  const { type, shape, carat, color, clarity } = texts(
    row,
    'type',
    'shape',
    'carat',
    'color',
    'clarity',
  );
  const { lab, cert_no, invoice_no, date } = texts(row, 'lab', 'cert_no', 'invoice_no', 'date');
  // The raw carat is compared with 0, because the text "0" is truthy and would print as "0 ct". A
  // carat of 1.2 reads "1.2 ct".
  return {
    title: `${lab} ${cert_no}`.trim(),
    stone: joined(type, shape, row.carat !== 0 && carat && `${carat} ct`, color, clarity),
    origin: asFlag(row.in_piece) ? 'In piece' : firstText(row, 'source') || 'Bought',
    design: firstText(row, 'design', 'item'),
    invoice: invoice_no && `${invoice_no} · ${dmy(date)}`,
  };
}
export type CertificateRow = ReturnType<typeof readCertificate>;

export function readCertificates(response: Fields) {
  // Null means that the number isn't known, which the screen tells apart from 0.
  const total = asNumber(response.total, null);
  const per = asNumber(response.per);
  // 45 certificates at 20 a page make 3 pages. A missing total or page size gives 1, so nothing is
  // divided by zero.
  return {
    certificates: asList(response.certificates, readCertificate),
    labs: asList(response.labs, (lab) => ({ ...texts(lab, 'lab'), ...numbers(lab, 'count') })),
    total,
    pages: total && per > 0 ? Math.ceil(total / per) : 1,
  };
}

export function readLookup(response: Fields) {
  if (response.success !== true || !response.certificate) {
    throw new Failure(messageOf(response, 'Could not look up this report.'));
  }
  return texts(response.certificate, 'number', 'name', 'external');
}

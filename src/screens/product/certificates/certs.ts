/** A piece's laboratory certificates, gathered from the loose fields in which servers send them. */
import { API_BASE, ERP_BASE } from '@/config';
import { originOf } from '@/config/edition';
import { mediaUrl } from '@/config/media';
import { asList, asRecord, asText, type Fields } from '@/net/reading';

import { reportPage } from './labs';

export interface LabCert {
  key: string;
  cert_no: string;
  /** In capitals; '' when nobody says which. */
  lab: string;
  /** The report itself; '' when the house has only its number. */
  pdf: string;
  /** What to open: the report, else the laboratory's page about it, else ''. */
  url: string;
}

export interface PieceCertSummary {
  /** The one laboratory of all certificates, or ''. */
  lab: string;
  /** "GIA Certified", "Certificates", or '' for a piece without any. */
  label: string;
  certs: readonly LabCert[];
  /** A document about the piece as a whole. */
  piecePdf: string;
}

const NONE = /^(n\/a|na|none|nil|null|no|0|-+)$/i;

/** The text of a field, without what people write where there is nothing. */
export function stated(value: unknown): string {
  const text = asText(value).trim();
  return NONE.test(text) ? '' : text;
}

const firstSet = (record: Fields, ...fields: string[]) =>
  fields.map((field) => asText(record[field]).trim()).find(Boolean) ?? '';

const numbersIn = (value: unknown) =>
  stated(value)
    .split(/[\s,;]+/)
    .filter((token) => /^[a-z\d-]{5,}$/i.test(token) && /[a-z\d]/i.test(token));

export const certificateKey = (number: unknown, lab: unknown) =>
  `${asText(lab).trim()}:${asText(number).trim()}`.toUpperCase();

/** As the server sent it: ask `certificateUrl` before it is opened. */
export const certLink = (record: Fields | null | undefined) =>
  firstSet(
    asRecord(record),
    ...['cert_url', 'cert_pdf', 'certificate_report_pdf', 'certificate_report_url', 'cert_file'],
  );

const OWN_SERVERS = [API_BASE, ERP_BASE].map((base) => originOf(base).toLowerCase());
const WEB_ORIGIN = /^https?:\/\/[a-z\d.-]+(:\d{1,5})?(?=[/?#]|$)/i;

/** The address if it may be opened and fetched: any over https, the house's own also over http. */
export function certificateUrl(address: unknown): string {
  const sent = asText(address).trim();
  if (!sent || /[\s\\\p{Cc}]/u.test(sent) || sent.startsWith('//')) return '';
  const url = sent.startsWith('/') ? mediaUrl(sent) : sent;
  const origin = WEB_ORIGIN.exec(url)?.[0].toLowerCase();
  const isSafe = origin && (origin.startsWith('https:') || OWN_SERVERS.includes(origin));
  return isSafe ? url : '';
}

/** The certificates of a piece and of the stones in it, each once. */
export function pieceCerts(
  product: Fields | null | undefined,
  stoneRows?: unknown,
): PieceCertSummary {
  const piece = asRecord(product);
  const piecePdf = certificateUrl(certLink(piece));
  const certs = new Map<string, LabCert>();

  const add = (cert_no: string, labName: unknown, link: string) => {
    const lab = stated(labName).toUpperCase();
    const key = certificateKey(cert_no, lab);
    const pdf = certificateUrl(link);
    const known = certs.get(key);
    if (!known) certs.set(key, { key, cert_no, lab, pdf, url: pdf || reportPage(lab, cert_no) });
    else if (!known.pdf && pdf) certs.set(key, { ...known, pdf, url: pdf });
  };

  numbersIn(piece.certificate_no).forEach((number, at) =>
    add(number, piece.lab_name, at ? '' : piecePdf),
  );
  for (const row of asList(stoneRows, asRecord)) {
    const lab = firstSet(row, 'lab_name', 'lab');
    for (const number of numbersIn(firstSet(row, 'stone_cert_nos', 'cert_no', 'certificate_no'))) {
      add(number, lab, certLink(row));
    }
  }
  return summaryOf([...certs.values()], piecePdf);
}

function summaryOf(certs: readonly LabCert[], piecePdf: string): PieceCertSummary {
  const [lab = '', ...others] = new Set(certs.map((cert) => cert.lab));
  if (lab && !others.length) return { lab, label: `${lab} Certified`, certs, piecePdf };
  return { lab: '', label: certs.length || piecePdf ? 'Certificates' : '', certs, piecePdf };
}

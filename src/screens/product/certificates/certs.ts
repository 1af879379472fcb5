/** Collects a piece's lab certificates from the various fields that servers use. */
import { API_BASE, ERP_BASE } from '@/config';
import { originOf } from '@/config/edition';
import { mediaUrl } from '@/config/media';
import { asList, asRecord, asText, firstText, type Fields } from '@/net/reading';

import { reportUrl } from './labs';

export interface LabCert {
  key: string;
  cert_no: string;
  /** Upper case; '' when unknown. */
  lab: string;
  /** The report's URL; '' when only the number is known. */
  pdf: string;
  /** What to open: the PDF, else the lab's report page, else ''. */
  url: string;
}

export interface PieceCertSummary {
  /** The lab shared by all certificates, or ''. */
  lab: string;
  /** "GIA Certified", "Certificates", or '' for a piece without any. */
  label: string;
  certs: readonly LabCert[];
  /** A document about the piece as a whole. */
  piecePdf: string;
}

const PLACEHOLDER = /^(n[./ ]?a\.?|none|nil|null|no|tb[adc]|0+|-+)$/i;

/** A field's text, with placeholders such as "N/A" read as ''. */
export function meaningfulText(value: unknown): string {
  const text = asText(value).trim();
  return PLACEHOLDER.test(text) ? '' : text;
}

const numbersIn = (value: unknown) =>
  meaningfulText(value)
    .split(/[\s,;]+/)
    .filter((token) => /^[a-z\d-]{5,}$/i.test(token) && /[a-z1-9]/i.test(token));

export const certificateKey = (number: unknown, lab: unknown) =>
  `${asText(lab).trim()}:${asText(number).trim()}`.toUpperCase();

/** The raw URL: pass it through `certificateUrl` before opening it. */
export const certLink = (record: Fields | null | undefined) =>
  firstText(
    asRecord(record),
    'cert_url',
    'cert_pdf',
    'certificate_report_pdf',
    'certificate_report_url',
    'cert_file',
  );

const OWN_SERVERS = [API_BASE, ERP_BASE].map((base) => originOf(base).toLowerCase());
const WEB_ORIGIN = /^https?:\/\/[a-z\d.-]+(:\d{1,5})?(?=[/?#]|$)/i;

/** Returns the URL if it is safe to open (any https, or http on our own servers), else ''. */
export function certificateUrl(value: unknown): string {
  const raw = asText(value).trim();
  if (!raw || /[\s\\\p{Cc}]/u.test(raw) || raw.startsWith('//')) return '';
  const url = raw.startsWith('/') ? mediaUrl(raw) : raw;
  const origin = WEB_ORIGIN.exec(url)?.[0].toLowerCase();
  const isSafe = origin && (origin.startsWith('https:') || OWN_SERVERS.includes(origin));
  return isSafe ? url : '';
}

/** The certificates of a piece and its stones, deduplicated. */
export function pieceCerts(
  product: Fields | null | undefined,
  stoneRows?: unknown,
): PieceCertSummary {
  const piece = asRecord(product);
  const piecePdf = certificateUrl(certLink(piece));
  const certs = new Map<string, LabCert>();

  const add = (cert_no: string, labName: unknown, link: string) => {
    const lab = meaningfulText(labName).toUpperCase();
    const key = certificateKey(cert_no, lab);
    const pdf = certificateUrl(link);
    const known = certs.get(key);
    if (!known) certs.set(key, { key, cert_no, lab, pdf, url: pdf || reportUrl(lab, cert_no) });
    else if (!known.pdf && pdf) certs.set(key, { ...known, pdf, url: pdf });
  };

  numbersIn(piece.certificate_no).forEach((number, index) =>
    add(number, piece.lab_name, index ? '' : piecePdf),
  );
  for (const row of asList(stoneRows, asRecord)) {
    const lab = firstText(row, 'lab_name', 'lab');
    for (const number of numbersIn(firstText(row, 'stone_cert_nos', 'cert_no', 'certificate_no'))) {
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

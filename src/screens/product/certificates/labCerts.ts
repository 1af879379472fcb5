/** Merges a piece's own lab certificates with those that the ERP holds for its design. */
import { counted, joined } from '@/lib/text';
import { asList, asRecord, firstText, type Fields } from '@/net/reading';

import { certificateKey, certificateUrl, certLink, pieceCerts } from './certs';

/**
 * The raw record with its number and lab normalised to fixed names; lab may be ''.
 */
export type DesignCertificate = Fields & { cert_no: string; lab: string };

interface LabCertRow {
  key: string;
  cert_no: string;
  lab: string;
  /** "GIA · Diamond · Code R-12 · 2026-03-02". */
  caption: string;
  /** Safe URLs, or ''. */
  link: string;
  /**
   * '' when there is no document to share, even if link leads to a lab's report page.
   */
  pdf: string;
}

/**
 * A refused URL counts as missing, so a later record with a usable one can still replace it.
 */
const safeLink = (record: Fields) => certificateUrl(certLink(record));

/** One record per number and lab; a repeat only counts when it brings the missing link. */
export function readDesignCertificates(pieces: unknown): DesignCertificate[] {
  const records = new Map<string, DesignCertificate>();
  for (const piece of asList(pieces, asRecord)) {
    for (const record of asList(piece.certificates, asRecord)) {
      const cert_no = firstText(record, 'cert_no');
      if (!cert_no) continue;
      const lab = firstText(record, 'lab', 'lab_name');
      const key = certificateKey(cert_no, lab);
      const known = records.get(key);
      // A repeat is skipped if the known record already has a link or the new one brings none.
      if (known && (safeLink(known) || !safeLink(record))) continue;
      const design_name = known?.design_name ?? firstText(piece, 'design_name');
      // The newer fields win, while those it lacks, such as stone_type, survive from the known
      // record. Setting an existing key keeps its place in the map.
      records.set(key, { ...known, ...record, cert_no, lab, design_name });
    }
  }
  return [...records.values()];
}

export function labCertRows(
  product: Fields,
  stoneRows: unknown,
  designCerts: readonly DesignCertificate[],
): LabCertRow[] {
  // The piece's own certificates go in first and therefore stay at the top, even when a design
  // record replaces their contents.
  const rows = new Map<string, LabCertRow>();
  for (const { key, cert_no, lab, url, pdf } of pieceCerts(product, stoneRows).certs) {
    rows.set(key, { key, cert_no, lab, caption: lab, link: url, pdf });
  }
  for (const record of designCerts) {
    const { cert_no, lab } = record;
    const key = certificateKey(cert_no, lab);
    const own = rows.get(key);
    const link = safeLink(record);
    const code = firstText(record, 'item_code');
    const caption = joined(
      lab,
      firstText(record, 'stone_type'),
      code && `Code ${code}`,
      firstText(record, 'cert_date'),
    );
    // A design link fills both fields. Without one, the piece's own values remain, so a report
    // page can still be opened while pdf stays ''.
    rows.set(key, {
      key,
      cert_no,
      lab,
      caption,
      link: link || (own?.link ?? ''),
      pdf: link || (own?.pdf ?? ''),
    });
  }
  return [...rows.values()];
}

/** '' for none. */
export function certificatesSummary(documents: number, labCerts: number): string {
  // A count of 0 gives false, which joined leaves out.
  return joined(
    documents > 0 && `${counted(documents, 'document')} on file`,
    labCerts > 0 && counted(labCerts, 'lab certificate'),
  );
}

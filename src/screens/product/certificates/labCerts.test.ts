/*
 * Passes one list of records through reading and merging, covering repeats, a refused link, a
 * missing lab and a missing number.
 */
import { expect, it } from 'vitest';

import { labCertRows, readDesignCertificates } from './labCerts';

it("merges the ERP's certificates into the piece's own", () => {
  const pdf = 'https://files.example/12345.pdf';
  const certificates = [
    { cert_no: '99999', lab: 'HRD', cert_url: 'javascript:alert(1)' },
    { cert_no: ' 12345 ', lab_name: 'gia', stone_type: 'Diamond' },
    { cert_no: '12345', lab: 'Gia', cert_pdf: pdf, item_code: 'R-1' },
    { cert_no: '12345', lab: 'GIA', cert_pdf: 'https://files.example/later.pdf' },
    { cert_no: '12345' },
    { lab: 'GIA' },
  ];
  const rows = labCertRows(
    { certificate_no: '12345', lab_name: 'GIA' },
    [],
    readDesignCertificates([{ certificates }]),
  );
  // The linked repeat replaces the lab's spelling but keeps "Diamond" from the record before it.
  // The later PDF is ignored, and the number without a lab stays separate.
  expect(rows).toMatchObject([
    { cert_no: '12345', caption: 'Gia · Diamond · Code R-1', link: pdf, pdf },
    { cert_no: '99999', link: '', pdf: '' },
    { cert_no: '12345', lab: '' },
  ]);
});

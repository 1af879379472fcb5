/*
 * Tests which URLs may be opened and how certificates are collected from a piece and its stones.
 * The app's build settings are mocked first and the module is imported afterwards, because it
 * works out the list of own servers while loading. The later cases compare summaries built from
 * small records.
 */
import { describe, expect, it, vi } from 'vitest';

// Keeps the module's other exports and replaces the values that determine the server address. The
// capital in the host checks that origins are compared without regard to case.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  pageOrigin: () => '',
  packageId: 'com.quenza.customer',
  buildExtra: { servers: { QUENZA_SERVER_ROOT: 'http://Shop.test:81' } },
}));

/**
 * A static import would be evaluated before the test's own statements; this one clearly follows
 * the mock.
 */
const { certificateUrl, pieceCerts } = await import('./certs');

// Plain http needs a full match with an own server, port included: shop.test:81 passes and
// shop.test doesn't. Accepted URLs keep their case, but lose surrounding spaces. A host must be
// followed by a path, query, fragment or the end, so the "@" form is refused.
it.each([
  [' https://any.test/a.pdf ', 'https://any.test/a.pdf'],
  ['HTTPS://any.test:444?x', 'HTTPS://any.test:444?x'],
  ['/media/a.pdf', 'http://Shop.test:81/media/a.pdf'],
  ['http://shop.test:81/a.pdf', 'http://shop.test:81/a.pdf'],
  ['http://shop.test/a.pdf', ''],
  ['http://any.test/a.pdf', ''],
  ['//any.test/a.pdf', ''],
  ['https://any.test/a b.pdf', ''],
  ['https://any.test\\@other.test/', ''],
  ['https://any.test/\u0000', ''],
  ['https://shop.test@other.test/', ''],
  ['https://[::1]/a.pdf', ''],
  ['javascript:alert(1)', ''],
  ['intent://scan/#Intent;end', ''],
  [{}, ''],
])('%j may be opened as %j', (url, expected) => {
  expect(certificateUrl(url)).toBe(expected);
});

describe('a piece’s certificates', () => {
  const gia = (number: string) => `https://www.gia.edu/report-check?reportno=${number}`;
  // Keys such as "IGI:12345" check the number and the lab in one comparison.
  const numbers = (product: object, stones?: object[]) =>
    pieceCerts({ ...product }, stones).certs.map(({ key }) => key);

  it.each(['N/A', '-', '--', '0', 'none', 'Nil', ' no ', 0, null])(
    '%j is no certificate number, but a document is one',
    (certificate_no) => {
      expect(pieceCerts({ certificate_no })).toMatchObject({ certs: [], label: '' });
      // The document alone earns a label, but a general one, as no certificate names a lab.
      const withDocument = pieceCerts({ certificate_no, cert_pdf: 'https://a.test/p.pdf' });
      expect(withDocument).toMatchObject({
        certs: [],
        label: 'Certificates',
        piecePdf: 'https://a.test/p.pdf',
      });
    },
  );

  it('finds several numbers in one field, and drops invalid ones', () => {
    // Splitting gives five tokens. 777 is too short, x_1234 contains an underscore, and ----- has
    // neither a letter nor a digit from 1 to 9.
    const certificate_no = '12345, ABC-99;  777 x_1234 -----';
    expect(numbers({ certificate_no, lab_name: 'igi' })).toEqual(['IGI:12345', 'IGI:ABC-99']);
  });

  it('deduplicates certificates and keeps a document found later', () => {
    // The first stone repeats the piece's number, with the lab in lower case, and adds a document.
    // In the second, the placeholder in stone_cert_nos is found first, so its cert_no is not
    // consulted.
    const stones = [
      { stone_cert_nos: '6123456', lab: 'gia', cert_url: 'https://a.test/r.pdf' },
      { stone_cert_nos: 'N/A', cert_no: '99999999' },
      {},
    ];
    const { certs, ...all } = pieceCerts({ certificate_no: '6123456', lab_name: 'GIA' }, stones);
    const [report] = ['https://a.test/r.pdf'];
    expect(certs).toEqual([
      { key: 'GIA:6123456', cert_no: '6123456', lab: 'GIA', pdf: report, url: report },
    ]);
    // The document came from a stone, so piecePdf stays empty.
    expect(all).toEqual({ lab: 'GIA', label: 'GIA Certified', piecePdf: '' });
  });

  it('gives the piece’s own document to its first number, and the others the lab’s report URL', () => {
    const product = { certificate_no: '11111 22222', lab_name: 'GIA', cert_file: '/p.pdf' };
    expect(pieceCerts(product).certs.map(({ url }) => url)).toEqual([
      'http://Shop.test:81/p.pdf',
      gia('22222'),
    ]);
  });

  it.each([
    [[{ cert_no: '11111', lab: 'GIA' }, { cert_no: '22222' }], 'one has no laboratory'],
    [
      [
        { cert_no: '11111', lab: 'GIA' },
        { cert_no: '22222', lab: 'IGI' },
      ],
      'there are two',
    ],
  ])('names no laboratory when %s', (stones) => {
    // The labs are compared as a set in which an unknown lab counts as a value, so GIA and ''
    // differ just as GIA and IGI do.
    expect(pieceCerts(null, stones)).toMatchObject({ lab: '', label: 'Certificates' });
  });
});

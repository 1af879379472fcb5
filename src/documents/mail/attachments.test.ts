import { expect, it, vi } from 'vitest';

import { attachName, MAX_TOTAL_BYTES, resolveAll } from './attachments';

vi.mock('../fetchDoc', () => ({ docToFileUri: async (url: string) => `fetched ${url}` }));
vi.mock('@/platform/files', () => ({ readBase64: async (uri: string) => `[${uri}]` }));

it.each([
  [{ name: 'Catalogue', mime: 'image/jpeg' }, 'Catalogue.jpg'],
  [{ name: 'INV/26: "Mehta"', mime: 'application/octet-stream' }, 'INV 26 Mehta.pdf'],
  [{ name: 'Stock.XLSX' }, 'Stock.XLSX'],
  [{ name: '//' }, 'document.pdf'],
  [{ name: 'a'.repeat(90) }, `${'a'.repeat(80)}.pdf`],
])('names %j', (attachment, name) => expect(attachName(attachment)).toBe(name));

it('takes each attachment from its first source', async () => {
  const resolved = await resolveAll([
    { dataUrl: 'data:,own', uri: 'file' },
    { name: 'a.PNG', uri: 'file', url: '/doc' },
    { uri: 'DATA:,inline' },
    { url: '/doc' },
  ]);
  expect(resolved.map(({ dataUrl }) => dataUrl)).toEqual([
    'data:,own',
    'data:image/png;base64,[file]',
    'DATA:,inline',
    'data:application/pdf;base64,[fetched /doc]',
  ]);
  await expect(resolveAll([{ name: 'Bill' }])).rejects.toThrow('nothing to attach for Bill.pdf');
});

it('accepts exactly the size limit and no more', async () => {
  const largest = { dataUrl: `data:,${'A'.repeat(MAX_TOTAL_BYTES / 0.75)}` };
  expect((await resolveAll([largest]))[0]?.bytes).toBe(18_874_368);
  await expect(resolveAll([largest, { dataUrl: 'data:,AAAA' }])).rejects.toThrow(
    'The attachments come to 18.0 MB — most mail servers refuse anything over 18.0 MB.',
  );
});

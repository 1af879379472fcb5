/*
 * Follows one photo through three uploads: the first gets no answer, the second is sent, and the
 * third finds the document already on the server. Pickers, alerts and toasts are mocked, while the
 * certificate functions run for real against spied API methods. The three steps share one filing,
 * so their order matters.
 */
import { expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { readExhibitionItem } from '@/screens/staffPieces';

import { createFiling } from './filing';

vi.mock('@/platform/alerts', () => ({ showAlert: vi.fn() }));
vi.mock('@/platform/imagePicker', () => ({
  pickImage: async () => ({ uri: 'a.jpg', mime: 'image/jpeg', base64: 'AAAA' }),
}));
// The areas' components need a device; their functions don't.
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));
vi.mock('@/screens/product', () => vi.importActual('@/screens/product/certificates/itemCerts'));
vi.mock('@/ui/overlays/Toast', () => ({ showToast: vi.fn() }));

it('keeps a photo whose upload got no answer, and sends nobody to upload it at once again', async () => {
  vi.spyOn(api, 'addItemCert').mockResolvedValue({ success: false, _unanswered: true });
  const on = { onUploaded: vi.fn(), reload: vi.fn() };
  const piece = readExhibitionItem({ id: 1 })!;
  const filing = createFiling();
  const details = { piece, count: 0, user: null, ...on };
  await filing.upload('library', details);
  expect(vi.mocked(showAlert).mock.lastCall?.[1]).toMatch(/may have been saved/);
  expect([on.onUploaded, on.reload].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);

  // Taken now because the second upload sets the state to null, and the third needs the image
  // again.
  const { unsent } = filing.state.get();
  const listed = vi.spyOn(api, 'itemCerts');
  // 'AAAA' decodes to 3 bytes, so this listed document of 9 bytes isn't taken for the photo, and
  // the upload goes out.
  listed.mockResolvedValueOnce({ success: true, certificates: [{ id: 1, size_bytes: 9 }] });
  const sent = vi.spyOn(api, 'addItemCert').mockResolvedValue({ success: true });
  await filing.upload(unsent!.image, details);
  expect(sent.mock.lastCall?.[0]).toMatchObject({ data_url: 'data:image/jpeg;base64,AAAA' });
  expect(filing.state.get().unsent).toBeNull();

  // The server had it all the same.
  listed.mockResolvedValueOnce({ success: true, certificates: [{ id: 2, size_bytes: 3 }] });
  await filing.upload(unsent!.image, details);
  expect(on.onUploaded.mock.lastCall?.[0]).toMatchObject({ id: 2 });
  // Spying again returns the same mock, so the unanswered call counts too: one plus one, and none
  // for the third upload.
  expect(sent).toHaveBeenCalledTimes(2);
});

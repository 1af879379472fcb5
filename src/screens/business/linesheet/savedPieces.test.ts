/*
 * Checks that saved pieces are fetched in batches and merged in their saved order, and that a
 * failed batch is returned in place of a partial list.
 */
import { expect, it, vi } from 'vitest';

import { wl } from '@/net/portal';

import { loadSavedPieces } from './savedPieces';

vi.mock('@/net/portal');

it('loads every saved piece, a hundred at a time, or fails', async () => {
  // The smallest number of ids that needs a second request, which then carries one id.
  const ids = Array.from({ length: 101 }, (_, index) => index + 1);
  // The pattern takes digits followed by a comma or an ampersand, so the limit at the end of the
  // path is not read as an id.
  const respond = vi.mocked(wl).mockImplementation(async (path) =>
    path === 'saved'
      ? { success: true, ids }
      : {
          success: true,
          price_visible: true,
          products: path.match(/\d+(?=[,&])/g)!.map((id) => ({ id: +id })),
        },
  );
  expect(await loadSavedPieces()).toEqual({
    success: true,
    price_visible: true,
    products: ids.map((id) => ({ id })),
  });

  // These two answers serve the ids and the first batch. The second batch falls back to the
  // implementation above and succeeds, yet the failure is the result.
  respond.mockResolvedValueOnce({ success: true, ids }).mockResolvedValueOnce({ success: false });
  expect(await loadSavedPieces()).toEqual({ success: false });
});

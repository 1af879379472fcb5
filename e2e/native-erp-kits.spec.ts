/*
 * Runs the Android bundle in a NativeRuntime, signed in as one of the sample shop's sales staff,
 * and checks the texts and views that it renders. The test goes from the figures to a piece's
 * price, then through its photos.
 */
import { expect, test } from './fixtures';
import { NativeRuntime } from './native-bundle/NativeRuntime';
import { allPieces } from '../sample/data/pieces';

// No release screen shows these kits yet, so they run on the development screen.
test('Android bundle: charts, stock cards and the gallery', async ({ shop }) => {
  const user = shop.state.staff.find(({ role }) => role === 'sales')!;
  const app = new NativeRuntime({
    serverUrl: shop.url,
    storage: { qv_erp_token: shop.state.signIn(user, 'erp') },
    globals: { location: { value: new URL('?dev=erp', shop.url), writable: true } },
  });
  try {
    await expect.poll(app.texts).toContain('General Price');
    expect(app.hasView('RNSVGText')).toBe(true);
    await app.press('On approval - open breakdown');
    await expect.poll(app.texts).toContain('Breakdown: On approval');

    // Sales staff have a discount of 10 %, and see neither costs nor profits.
    const { price, photos } = allPieces()[0]!;
    // A price of 6,670 has to read $6,003: 90 % of it, rounded to whole dollars.
    await expect.poll(app.texts).toContain(`$${Math.round(price! * 0.9).toLocaleString('en-US')}`);
    expect(app.texts().join('\n')).not.toMatch(/Cost|Back %|Profit/);

    await expect.poll(app.texts).toContain(`1 / ${photos}`);
    await app.press('Previous photo');
    // Going back from the first photo wraps round to the last.
    await expect.poll(app.texts).toContain(`${photos} / ${photos}`);
    await app.press('View full screen');
    await expect.poll(() => app.hasView('ModalHost')).toBe(true);
    await app.back();
    await expect.poll(() => app.hasView('ModalHost')).toBe(false);
  } finally {
    app.stop();
  }
  // Stands after the `finally`, so a step that failed reports its own error first.
  expect(app.errors).toEqual([]);
});

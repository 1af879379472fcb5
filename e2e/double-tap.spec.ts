import type { Locator, Page } from '@playwright/test';

import { button, expect, field, test } from './fixtures';
import { registerPieces } from '../sample/register/pieces';

const codes = registerPieces()
  .filter(({ piece }) => piece.price && piece.stock && !piece.reserved)
  .slice(0, 3)
  .map(({ piece }) => piece.number);

/** Taps 150 ms apart. The second one is handled late, once `outcome` of the first can be tapped. */
async function doubleTap(page: Page, target: Locator, outcome: Locator) {
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  const session = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  const tap = async (timestamp: number) => {
    const point = { x: x + width / 2, y: y + height / 2, timestamp };
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await session.send('Input.dispatchMouseEvent', {
        ...point,
        type,
        button: 'left',
        clickCount: 1,
      });
    }
  };
  await tap(start);
  await outcome.click({ trial: true });
  await tap(start + 0.15);
}

test('a double tap presses nothing that has moved under the finger', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', { route: 'Exhibition' });
  const search = field(page, 'Scan / type code, certificate, design, name…');
  for (const [index, code] of codes.entries()) {
    await search.fill(code);
    await page.keyboard.press('Enter');
    await expect(page.getByText(`${index + 1} selected`)).toBeVisible();
  }
  await button(page, 'Quotation').click();

  const bins = button(page.getByRole('dialog'), /^Remove/);
  await doubleTap(page, bins.first(), page.getByText('ITEMS (2)'));
  await expect(bins).toHaveCount(2);

  await button(page, /Ilse|Anaya|Thomas/)
    .first()
    .click();
  await doubleTap(page, button(page, 'Generate Quote'), button(page, 'Confirm & Save'));
  await expect(button(page, 'Confirm & Save')).toBeEnabled();

  await device.back();
  await expect(button(page, 'Generate Quote')).toBeVisible();
  const back = button(page, 'Go back');
  await doubleTap(page, back.last(), back.first());
  await expect(page.getByText('2 selected')).toBeVisible();
  expect(shop.requests.filter(({ path }) => path.endsWith('/generate'))).toEqual([]);
});

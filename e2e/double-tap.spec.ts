/*
 * Sends taps faster than a person means them and checks that only the first one acts, even when
 * the screen has changed beneath it. `tapThreeTimes` sends real mouse input with chosen
 * timestamps, while `doubleTap` freezes the page's clock and fires the second click from inside
 * the page. Both leave the app in the middle of a burst, so `nextTap` comes before a tap that is
 * meant to count. Counts on screen and the server's request log show what was pressed.
 */
import type { Locator, Page } from '@playwright/test';

import { button, expect, field, nextTap, openStock, test } from './fixtures';
import { registerPieces } from '../sample/register/pieces';

/**
 * The first three pieces that have a price, are in stock and are not reserved.
 */
const codes = registerPieces()
  .filter(({ piece }) => piece.price && piece.stock && !piece.reserved)
  .slice(0, 3)
  .map(({ piece }) => piece.number);

async function centreOf(target: Locator) {
  // A trial click waits until the target is visible, still and not covered, but doesn't press it.
  // Only then is its box worth measuring.
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/**
 * Taps 250 ms apart. The later ones are handled late, once `outcome` of the first can be tapped, and
 * hit it if it `movesUnder` the finger.
 */
async function tapThreeTimes(page: Page, target: Locator, outcome: Locator, movesUnder = false) {
  let place = await centreOf(target);
  const session = await page.context().newCDPSession(page);
  // The protocol takes timestamps in seconds. The later taps carry the start plus 0.25 and 0.5
  // whenever they are really sent, so to the page they remain quick taps.
  const start = Date.now() / 1000;
  const tap = async (timestamp: number) => {
    // Reads `place` at each call, so changing it between taps moves the later ones.
    const point = { ...place, timestamp };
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
  // Waits until the first tap has had its effect, so the others meet the changed screen.
  const next = await centreOf(outcome);
  if (movesUnder) place = next;
  await tap(start + 0.25);
  await tap(start + 0.5);
  // On a quick machine, that is still to come.
  await page.waitForTimeout(Math.max(0, start * 1000 + 500 - Date.now()));
}

/**
 * Presses `target`, then what `find` sees, as soon as it sees something. Meanwhile the page's clock
 * stands still: a busy machine can need longer than a double tap.
 */
async function doubleTap(target: Locator, find: string) {
  // Not awaited yet: the observer has to be watching before the first click changes the page.
  // `find` is pasted in as an expression and is tried after each added or removed node, so if it
  // never finds anything, the promise stays open until the test times out. The click carries the
  // frozen time and goes out in a timeout, after the current change has been handled. Deleting the
  // own property then brings back the built-in clock.
  const second = target.page().evaluate(`new Promise((done) => {
    const now = performance.now();
    performance.now = () => now;
    const observer = new MutationObserver(() => {
      const target = ${find};
      if (!target) return;
      observer.disconnect();
      const click = new MouseEvent('click', { clientX: 1, clientY: 1, bubbles: true });
      Object.defineProperty(click, 'timeStamp', { value: now });
      setTimeout(() => {
        target.dispatchEvent(click);
        delete performance.now;
        done();
      });
    });
    observer.observe(document.body, { childList: true, subtree: true });
  })`);
  await target.click();
  await second;
}

test('quick taps press nothing that has moved under the finger', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', { route: 'Exhibition' });
  const search = field(page, 'Scan / type code, certificate, design, name…');
  // Waits for the count after each code, "1 selected" after the first, so that no code is typed
  // over one still being handled.
  for (const [index, code] of codes.entries()) {
    await search.fill(code);
    await page.keyboard.press('Enter');
    await expect(page.getByText(`${index + 1} selected`)).toBeVisible();
  }
  await button(page, 'Quotation').click();

  const bins = button(page.getByRole('dialog'), /^Remove/);
  // Once the first row is gone, the next one's bin can lie under the finger. Two rows left of
  // three means that the later taps removed nothing.
  await tapThreeTimes(page, bins.first(), page.getByText('ITEMS (2)'));
  await expect(bins).toHaveCount(2);

  await button(page, /Ilse|Anaya|Thomas/)
    .first()
    .click();
  await tapThreeTimes(page, button(page, 'Generate Quote'), button(page, 'Confirm & Save'));
  await expect(button(page, 'Confirm & Save')).toBeEnabled();

  await device.back();
  await expect(button(page, 'Generate Quote')).toBeVisible();
  const back = button(page, 'Go back');
  // Two back buttons are in the page, and the last belongs to the upper layer. When that closes,
  // the later taps must not press the one beneath and leave the selection.
  await tapThreeTimes(page, back.last(), back.first());
  await expect(page.getByText('2 selected')).toBeVisible();
  expect(shop.requests.filter(({ path }) => path.endsWith('/generate'))).toEqual([]);
});

test('quick taps answer no alert that has just come, and press nothing behind one', async ({
  page,
  openAs,
}) => {
  await openAs('vikram', { route: 'Appointments' });
  const alert = page.getByRole('alertdialog');
  const bin = button(page, /^Delete appointment of/).first();
  // The later taps are aimed at the alert's own button, so the alert stays only if they are
  // ignored.
  await tapThreeTimes(page, bin, button(alert, 'Cancel it'), true);
  await expect(alert).toBeVisible();

  await nextTap(page);
  // Gives null while a dialog is in the page, so the second click falls on the button behind as
  // soon as the alert is gone.
  const behind = `document.querySelector('dialog') ? null : [...document.querySelectorAll('[role=button]')].find(({ innerText }) => innerText.endsWith('Record walk-in'))`;
  await doubleTap(alert.getByRole('button').first(), behind);
  await expect(alert).toHaveCount(0);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a double tap leaves the sheet open that it has opened', async ({ page, openAs }) => {
  await openAs('anaya');
  const stock = await openStock(page);
  const option = page.getByRole('dialog', { name: 'Sort by' }).getByRole('radio').last();
  // The later taps land where the Sort button was, outside the option, and must not close the
  // sheet.
  await tapThreeTimes(page, button(stock, /^Sort/), option);
  await nextTap(page);
  await option.click();
  await expect(option).toBeHidden();
});

test('rows that have moved up under the finger stay', async ({ page, shop, openAs }) => {
  await openAs('vikram', { route: 'Tasks' });
  const bins = button(page, 'Delete task');
  await expect(bins).toHaveCount(4);
  // Finds nothing until the deleted task's text is gone, then the first remaining bin, which
  // belongs to a row that moved up.
  await doubleTap(
    bins.first(),
    `document.body.innerText.includes('Call the courier') ? null : document.querySelector('[aria-label="Delete task"]')`,
  );
  await expect(bins).toHaveCount(3);
  await nextTap(page);
  await bins.first().click();
  await expect(bins).toHaveCount(2);
  // One request from the double tap and one from the deliberate tap after the pause. A third would
  // mean that the quick second click had deleted a row as well.
  expect(shop.requests.filter(({ method }) => method === 'DELETE')).toHaveLength(2);
});

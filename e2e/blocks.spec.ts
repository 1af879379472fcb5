/*
 * Exercises shared controls by keyboard and pointer: a sheet, a checkbox, a draggable bubble and a
 * scrolling list. The tests watch where the focus is and what has been stored, since a control can
 * look right and still lose either.
 */
import { expect, field, signIn, test } from './fixtures';

test('a sheet keeps the focus, gives it back, and closes by the back key', async ({
  page,
  open,
  shop,
  device,
}) => {
  // Where the sign-in is required, notifications wait for it.
  Object.assign(shop.state.config.app, { login_required: false });
  await open();
  await device.emit('notifications', 'tapped', { screen: 'Login' });
  const opener = page.getByRole('button', { name: /^Language/ });
  const sheet = page.getByRole('dialog');
  // Opened by key, so that the opener holds the focus and can get it back later.
  await opener.press('Enter');
  await expect(sheet.getByRole('button', { name: 'Close' })).toBeFocused();
  // Going back from the first control has to wrap around to the last one. Without that, the focus
  // would leave the sheet for the screen behind it.
  await page.keyboard.press('Shift+Tab');
  await expect(sheet.getByRole('radio').last()).toBeFocused();

  // Its screen is covered meanwhile, and the sheet with it.
  await device.emit('notifications', 'tapped', { screen: 'Contact' });
  await expect(sheet).toBeHidden();
  await device.back();
  await expect(sheet).toBeVisible();

  // The first back key closed the contact screen, this second one closes the sheet.
  await device.back();
  await expect(sheet).toBeHidden();
  await expect(opener).toBeFocused();
  // One step forward and one back has to end on the opener again, which shows that it has its
  // regular place in the tab order.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(opener).toBeFocused();

  const box = page.getByRole('checkbox', { name: 'Remember me' });
  // The starting state isn't assumed: Space has to flip it and Enter has to flip it back.
  const was = await box.isChecked();
  await box.press('Space');
  await expect(box).toBeChecked({ checked: !was });
  await box.press('Enter');
  await expect(box).toBeChecked({ checked: was });
  await page.getByRole('link', { name: 'Forgot Password?' }).press('Enter');
  await expect(page.getByRole('heading', { name: /password/i })).toBeVisible();
});

test('a bubble is dragged out of the way, and not pressed by it', async ({
  page,
  open,
  device,
}) => {
  await open();
  await signIn(page);
  const bubble = page.getByRole('button', { name: 'Chat with us' });
  await bubble.hover();
  await page.mouse.down();
  await page.mouse.move(30, 300, { steps: 30 });
  await page.mouse.up();
  // The stored x is an offset, negative after a drag to the left. Polled, as it is written after
  // the pointer is released.
  await expect.poll(() => device.read('qv_fab_chat')).toContain('"x":-');
  // The narrower window has no room for it at its old position.
  await page.setViewportSize({ width: 320, height: 640 });
  await expect(bubble).toBeInViewport({ ratio: 1 });
  await bubble.click();
  await expect(bubble).toBeHidden();
});

test('a list that scrolls leaves the focus in its search field', async ({ page, openAs }) => {
  await openAs('vikram', { edition: 'halcyra', route: 'Proforma' });
  const search = field(page, 'Search number or customer…');
  const first = page.getByText(/^No\. /).first();
  // Puts the pointer over the list, so that the wheel scrolls it. The focus goes to the search
  // field separately, and typing afterwards must still land there.
  await first.hover();
  await search.focus();
  await page.mouse.wheel(0, 600);
  await expect(first).not.toBeInViewport();
  await page.keyboard.type('Bellandi');
  await expect(search).toHaveValue('Bellandi');
});

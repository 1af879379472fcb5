/*
 * Drives the app in a browser through its wishlists and the quotation form, against a sample shop
 * whose answers a test can script. A test prepares the shop, opens the app as a customer with
 * openAs, acts on roles and labels as a user would, then checks the page, the requests the shop
 * received or the calls the device logged. A scripted answer is tied to a request pattern, so
 * shop.next has to come before the click that sends the request. Many steps continue from what
 * earlier ones left, so moving one can change the counts after it.
 */
import type { Page } from '@playwright/test';

import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAboveKeyboard,
  field,
  tabPanel,
  test,
  tokenOf,
  visibleText,
} from './fixtures';
import type { Shop } from '../sample/server';

const WISHLIST_TAB = { route: 'Main', params: { tab: 'wishlist' } };
/**
 * Matches a change to one line, such as POST /wishlists/7/items/12, whether it carries a quantity
 * or a remark. Adding a piece posts to /items without an id and doesn't match.
 */
const LINE_CHANGE = /^POST .*\/wishlists\/\d+\/items\/\d+/;
/** A line is a group that contains another one, its piece card. */
const lines = (page: Page) =>
  page
    .getByRole('tabpanel')
    .getByRole('group')
    .filter({ has: page.getByRole('group') });
/**
 * Each caller passes its own message, so a test that finds the text on the page knows which
 * refusal it came from.
 */
const refusal = (message: string) => ({ status: 503, body: { success: false, message } });

/**
 * The ending admits a query but no id: /wishlists?page=1 matches, /wishlists/7 doesn't, so single
 * lists still load as usual.
 */
const LISTS = /^GET .*\/wishlists(\?|$)/;
/**
 * Without the endless repeat, a second load of the lists would bring the customer's real ones back
 * in the middle of the test.
 */
const NO_LISTS = { body: { success: true, wishlists: [] }, times: Infinity };

// The first two cases open as the same customer, and only the scripted empty answer makes the
// second one a customer without lists.
for (const [customer, who, prepare] of [
  ['a private customer with lists', 'thomas', () => {}],
  ['one without', 'thomas', (shop: Shop) => shop.next(LISTS, NO_LISTS)],
  ['a trade customer', 'anaya', () => {}],
] as const) {
  test(`a saved piece is where "View" leads: ${customer}`, async ({ page, shop, openAs }) => {
    // Has to run before the app opens, because the first load of the lists must already get the
    // empty answer.
    prepare(shop);
    await openAs(who);
    // The wishlist opens before the shop has saved the piece.
    shop.next(/^POST .*\/(wishlist|saved)(\?|$)/, { delay: 2000 });
    await button(page, 'Save to wishlist').first().click();
    await page.getByText('View', { exact: true }).click();
    // Searching only the Wishlist panel keeps hearts on other tabs out of the counts.
    const hearts = button(tabPanel(page, 'Wishlist'), 'Remove from wishlist');
    // This check retries, so it can outlast the two seconds the save takes: the piece must turn up
    // without a reload.
    await expect(hearts).toHaveCount(1);
    await hearts.click();
    await expect(hearts).toHaveCount(0);
  });
}

test('a saved piece is copied to a list, a failed heart taken back, and a remark not lost unasked', async ({
  page,
  shop,
  openAs,
}) => {
  // Saved straight into the shop's state before the app opens, so the piece is there at the first
  // load and the later count of two includes it.
  shop.state.save(102, 1033, true);
  await openAs('thomas', WISHLIST_TAB);
  await expect(lines(page)).toHaveCount(3);
  await button(page, /^Saved pieces/).click();
  await button(page, 'Move / copy to…').click();
  await field(page, 'New wishlist name').fill('Lohri');
  // The shop saves the piece, but its response is lost.
  shop.next(/^POST .*\/items(\?|$)/, { garble: 'empty' });
  await button(page, 'Make this wishlist').click();
  await dismissAlert(page, /may have been saved/);
  // The label holds the name and the number of pieces. "Lohri 1" shows that the list and its copy
  // exist although the app never got a readable answer.
  await button(page, /^Lohri 1/).click();
  await expect(lines(page)).toHaveCount(1);

  await button(page, /^Anniversary/).click();
  // The singular path is that of the heart. The pattern doesn't match /wishlists, so the requests
  // for lists go through.
  shop.next(/^POST .*\/wishlist(\?|$)/, refusal('No hearts today.'));
  await button(page, 'Save to wishlist').first().click();
  await dismissAlert(page, 'No hearts today.');
  // Three unfilled hearts for three lines: the one just tapped has gone back to its former state
  // after the refusal.
  await expect(button(page, 'Save to wishlist')).toHaveCount(3);
  await button(page, 'Save to wishlist').first().click();
  await page.getByText('View', { exact: true }).click();
  // The piece saved at the start plus the one whose second attempt succeeded make two.
  await expect(lines(page)).toHaveCount(2);
  await button(page, /^Anniversary/).click();
  await expect(lines(page)).toHaveCount(3);

  // The first one has a remark.
  await button(page, /^Remove (?!from)/)
    .first()
    .click();
  // Removing this line would lose its remark, so the app has to ask first and the line goes only
  // after the answer.
  await expect(page.getByRole('alertdialog')).toContainText('Remarks, voice notes and photos');
  await answerAlert(page, 'Remove');
  await expect(lines(page)).toHaveCount(2);
  // The count in the list's label must follow the removal, from 3 to 2.
  await expect(button(page, /^Anniversary 2/)).toBeVisible();
});

test('a failed change is put back or kept, and never shows another list', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('thomas', WISHLIST_TAB);
  // A locator is looked up anew at each use. This one keeps meaning the second line, which is
  // still the same piece after the last of the three is removed.
  const line = lines(page).nth(1);
  const remark = line.getByRole('textbox');

  shop.next(LINE_CHANGE, refusal('No quantity today.'));
  await button(line, 'Increase quantity').click();
  await expect(page.getByText('No quantity today.')).toBeVisible();
  // A refused quantity goes back to the shop's value of 1, whereas the refused remark below stays
  // in its field, since the customer would have to type it again.
  await expect(line.getByText('1', { exact: true })).toBeVisible();

  await remark.fill('Size 54');
  // The message must be readable while the keyboard takes up the lower part of the screen, as it
  // does when a remark is being typed.
  await device.showKeyboard();
  shop.next(LINE_CHANGE, refusal('No remark today.'));
  await line.getByRole('link', { name: 'Save' }).click();
  await expectAboveKeyboard(page, 'No remark today.');
  await device.showKeyboard(0);
  // The lookahead leaves out the hearts, whose label is "Remove from wishlist", and keeps the
  // buttons that remove a line. The removal redraws the list, which must not wipe the unsaved
  // remark in another line.
  await button(lines(page).last(), /^Remove (?!from)/).click();
  await expect(lines(page)).toHaveCount(2);
  await expect(remark).toHaveValue('Size 54');

  shop.next(/^GET .*\/wishlists\/\d+/, refusal('No list today.'));
  await button(page, /^For Mother/).click();
  await expect(page.getByText('No list today.')).toBeVisible();
  // The lines of the list shown before must not stay under the name of one that failed to load, or
  // a change could go to the wrong list. Clear All is hidden for the same reason.
  await expect(lines(page)).toHaveCount(0);
  await expect(button(page, 'Clear All')).toBeHidden();
  // The refusal was used up by the first request, so this one reaches the shop's real answer.
  await button(page, 'Retry').click();
  await expect(page.getByText('This wishlist is empty')).toBeVisible();

  // The shop creates this one, but its response is lost.
  await button(page, 'New').click();
  await field(page, 'Wishlist name').fill('Lohri');
  shop.next(/^POST .*\/wishlists(\?|$)/, { garble: 'empty' });
  await button(page, 'Create').click();
  await expect(page.getByText(/may have been saved. Look at your wishlists first/)).toBeVisible();
  await button(page, 'Cancel').click();
  // Exactly one: the list was created in spite of the lost response, and the app neither misses it
  // nor sends it twice.
  await expect(button(page, /^Lohri/)).toHaveCount(1);

  await button(page, 'New').click();
  await field(page, 'Wishlist name').fill(' Diwali ');
  shop.next(/^POST .*\/wishlists(\?|$)/, refusal('No new list today.'));
  await button(page, 'Create').click();
  await expect(page.getByText('No new list today.')).toBeVisible();
  // The form stays open with its text after a refusal, so a second press is enough to create the
  // list.
  await button(page, 'Create').click();
  await expect(page.getByRole('heading', { name: 'Diwali' })).toBeVisible();
});

test('a voice note in a new list keeps the remark being typed and the marks', async ({
  page,
  shop,
  openAs,
}) => {
  // With these pieces saved, "For Mother" shows two lines, while in the test above, which saves
  // none, the same list is empty.
  for (const id of [1033, 1048]) shop.state.save(102, id, true);
  await openAs('thomas', WISHLIST_TAB);
  await button(page, /^For Mother/).click();
  await expect(lines(page)).toHaveCount(2);
  const [first, second] = [lines(page).first(), lines(page).last()];
  // The mark and the unsaved remark sit on the second line while the note goes to the first. The
  // checks at the end show that saving the note leaves both alone.
  await second.getByRole('checkbox', { name: /^Mark/ }).click();
  await second.getByRole('textbox').fill('Size 54');
  // The second click stops the recording at once, which makes it too short to keep.
  await button(first, 'Voice Note').dblclick();
  await expect(page.getByText('Too short: nothing was recorded.')).toBeVisible();
  await button(first, 'Voice Note').click();
  await expect(button(first, 'Stop')).toBeVisible();
  // Shorter notes aren't saved.
  await page.waitForTimeout(1500);
  shop.next(/^POST .*\/upload/, refusal('No upload today.'));
  await button(first, 'Stop').click();
  await expect(page.getByRole('alertdialog')).toContainText('No upload today.');
  // Escape must not discard the note.
  await page.keyboard.press('Escape');
  // The same recording is sent again. Had Escape closed the dialog, there would be no button to
  // press here.
  await answerAlert(page, 'Try again');
  await expect(button(first, 'Voice')).toBeVisible();
  await expect(second.getByRole('textbox')).toHaveValue('Size 54');
  await expect(page.getByText('1 selected')).toBeVisible();
});

/** Changes the first line of the first list, as another phone would. */
async function changeElsewhere({ request }: Page, shop: Shop, data: object) {
  // These requests bypass the page, so the app learns nothing of the change and still holds the
  // old line when it next saves.
  const lists = `${shop.url}/api/custapp/wishlists`;
  const headers = { Authorization: `Bearer ${tokenOf(shop, 'thomas')}` };
  const { wishlists } = await (await request.get(lists, { headers })).json();
  const list = `${lists}/${wishlists[0].id}`;
  const { items } = await (await request.get(list, { headers })).json();
  // Only the fields in data are sent, for example just the notes, so each caller sets up a
  // conflict in one field.
  await request.post(`${list}/items/${items[0].id}`, { headers, data });
}

test('a list gets a photo, is shared and exported', async ({ page, shop, device, openAs }) => {
  await openAs('thomas', WISHLIST_TAB);
  const line = lines(page).first();
  // The app must have loaded its own copy before the line changes elsewhere. Otherwise it would
  // load the changed line and see no conflict.
  await expect(line).toBeVisible();
  await device.answer('imagePicker', 'library', [
    { uri: `${shop.url}/media/brand/velmora/icon.png`, name: 'idea.png' },
  ]);
  await changeElsewhere(page, shop, { attachments: ['/media/brand/velmora/icon.png'] });
  await button(line, 'Attach').click();
  // Photos add up: the one from the other phone and the one just picked are both kept, without a
  // question.
  await expect(line.getByRole('img', { name: 'Attachment' })).toHaveCount(2);

  await changeElsewhere(page, shop, { voice_note: '/media/first.m4a' });
  await button(line, 'Voice Note').click();
  await expect(button(line, 'Stop')).toBeVisible();
  await page.waitForTimeout(1500);
  await button(line, 'Stop').click();
  // A line holds one voice note, so two can't be merged and the customer has to choose.
  await answerAlert(page, 'Discard mine');
  await expect(button(line, 'Voice')).toBeVisible();

  await changeElsewhere(page, shop, { notes: 'Size 52' });
  await line.getByRole('textbox').fill('Size 54');
  await line.getByRole('link', { name: 'Save' }).click();
  await answerAlert(page, 'Discard mine');
  await expect(line.getByRole('textbox')).toHaveValue('Size 52');
  // The shop drops the space, which must not count as a change by another phone.
  for (const remark of ['Size 54 ', 'Size 56']) {
    // "Size 54 " comes back as "Size 54". If the app compared the next save with what it had sent,
    // "Size 56" would raise a false conflict.
    await line.getByRole('textbox').fill(remark);
    await line.getByRole('link', { name: 'Save' }).click();
    await expect(line.getByRole('textbox')).toHaveValue(remark.trim());
  }
  const lastChange = () => shop.requests.findLast(({ path }) => /items\/\d+$/.test(path))?.body;
  // An exact comparison: a save sends the remark alone, so it can't overwrite a quantity or photo
  // changed elsewhere.
  await expect.poll(lastChange).toEqual({ notes: 'Size 56' });

  await device.answer('recorder', 'permission', false);
  // On the second line, because the first already has a note and its button now reads "Voice".
  await button(lines(page).nth(1), 'Voice Note').click();
  await expect(page.getByText('Microphone permission denied')).toBeVisible();

  await button(page, 'Share').click();
  // Waits until the first share is done, so that the refusal scripted next can't catch its
  // request.
  await expect.poll(() => device.log('share')).toHaveLength(1);
  shop.next(/^POST .*\/wishlists\/\d+(\?|$)/, refusal('No link today.'));
  await button(page, 'Share').click();
  await expect(page.getByText('No link today.')).toBeVisible();
  await button(page, 'Export PDF').click();
  // The entries are in order: a text with a link, the same text without one because the link was
  // refused, then the PDF.
  await expect
    .poll(() => device.log('share'))
    .toMatchObject([
      { message: expect.stringMatching(/^My "Anniversary" wishlist on Velmora: http/) },
      { message: 'My "Anniversary" wishlist on Velmora' },
      { mime: 'application/pdf', title: 'Share wishlist PDF' },
    ]);
});

test('marked lines become a quotation, found again among the documents', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('thomas', WISHLIST_TAB);
  await lines(page).nth(0).getByRole('checkbox', { name: /^Mark/ }).click();
  await lines(page).nth(2).getByRole('checkbox', { name: /^Mark/ }).click();
  await expect(page.getByText('2 selected')).toBeVisible();
  await button(page, 'Quotation').click();

  // Raises the first piece from 1 to 2, which the request checked below shows as quantities 2 and
  // 1.
  await button(page, /^Increase quantity of/)
    .first()
    .click();
  await field(page, 'Add a note for this document…').fill(' By June ');
  // The request never reaches the shop, but the app can't tell that from a lost answer, so it has
  // to warn and point to the documents.
  await page.route(/\/quotations/, (route) => route.abort(), { times: 1 });
  await button(page, 'Generate Quotation').click();
  await expect(page.getByText(/may have been saved/)).toBeVisible();
  await page.getByRole('link', { name: 'Open Quotations' }).click();
  await expect(visibleText(page, 'WQ-1044')).toBeVisible();
  await device.back();
  shop.next(/^POST .*\/quotations/, { body: { success: true } });
  // Starts waiting before the click, or a quick answer could be missed. The wait is needed because
  // the same warning may still be on the page from the first attempt.
  const answer = page.waitForResponse(/\/quotations/);
  await button(page, 'Generate Quotation').click();
  await answer;
  await expect(page.getByText(/may have been saved/)).toBeVisible();
  await button(page, 'Generate Quotation').click();
  await expect(page.getByText('Items (2)')).toBeVisible();
  const sent = shop.requests.findLast(({ path }) => path.endsWith('/quotations'));
  expect(sent?.body).toMatchObject({ items: [{ qty: 2 }, { qty: 1 }], notes: 'By June' });
  await device.back();
  // Neither the failed attempts nor the finished document may clear the marks in the list.
  await expect(page.getByText('2 selected')).toBeVisible();

  await device.emit('notifications', 'tapped', { screen: 'MyDocuments', kind: 'normalquotation' });
  await expect(button(page, /^Open document/)).toHaveCount(4);
  await button(page, 'Open document WQ-1045').click();
  await expect(button(page, 'Download document')).toBeEnabled();
});

test('the order form and its document hide prices from who may see none', async ({
  page,
  openAs,
}) => {
  const items = [{ id: 1077, name: 'Halo ring', price: 1250, qty: 2 }];
  await openAs('marta', { route: 'SalesDocBuilder', params: { items } });
  // Covers the price of one piece, 1,250, and the total for two, 2,500. Hidden elements don't
  // count.
  const amounts = page.getByText(/1,250|2,500/).filter({ visible: true });
  // Waits for the piece to appear first, because a count of zero would also pass on a page still
  // loading.
  await expect(page.getByText('Halo ring')).toBeVisible();
  await expect(amounts).toHaveCount(0);
  await button(page, 'Generate Quotation').click();
  await expect(page.getByText('Items (1)')).toBeVisible();
  await expect(amounts).toHaveCount(0);
});

test('a document states no price for a piece without one', async ({ page, openAs }) => {
  const items = [{ id: 1077, name: 'Halo ring', price: 0, qty: 2 }];
  await openAs('thomas', { route: 'SalesDocBuilder', params: { items } });
  await expect(page.getByText('On request')).toHaveCount(2);
  await button(page, 'Generate Quotation').click();
  await expect(page.getByText('Items (1)')).toBeVisible();
  await expect(page.getByText('On request')).toHaveCount(2);
  // Catches a zero after a currency sign, such as "₹ 0" or "$0.00": a price of 0 means unknown,
  // not free.
  await expect(page.getByText(/[$€₹]\s?0/)).toHaveCount(0);
});

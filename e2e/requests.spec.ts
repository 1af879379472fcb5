/*
 * Plays a signed-in customer who saves, holds, tries on and orders pieces from the stock, against
 * a simulated shop. The order tests hold a response with a promise, close or reopen the sheet
 * meanwhile, and then let the answer arrive. They follow what happens to the typed text and the
 * selection: it should survive a refusal, and should not leak into the next order or to another
 * customer. Scripts for the shop are set before the click that triggers the request, and
 * `shop.requests` shows what was really sent.
 */
import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAccessible,
  nextTap,
  openStock,
  openTab,
  openWishlist,
  signIn,
  tabPanel,
  test,
} from './fixtures';
import { tryOnPage } from '../sample/tryOn';

test('a saved piece is found under the wishlist, until it is let go', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  await openWishlist(page);
  await expect(page.getByText(/Your wishlist is empty/)).toBeVisible();
  const stock = await openStock(page);
  // A request made while the save is pending gets the state before it.
  const before = { body: { success: true, ids: [] }, times: Infinity };
  // `next` returns a function that withdraws the script. Until it is called, every request for the
  // saved ids gets the empty list.
  const restore = shop.next('GET /api/weblogin/saved', before);
  let confirm = () => {};
  shop.next('POST /api/weblogin/saved', { hold: new Promise<void>((done) => (confirm = done)) });
  const code = await stock
    .getByText(/Stock no\./)
    .first()
    .innerText();
  await stock.getByRole('button', { name: 'Save to wishlist' }).first().click();
  // The toast leaves after two seconds, which a real click can take on a busy machine.
  await button(page, 'View').dispatchEvent('click');

  const wishes = tabPanel(page, 'Wishlist');
  // The wishlist was opened before the shop confirmed the save, so it cannot show the piece yet.
  await expect(wishes.getByText(/Your wishlist is empty/)).toBeVisible();
  // The real answers must be back before the save is confirmed. The other way round, a reload
  // after the save could still receive the empty list.
  restore();
  confirm();
  const saved = wishes.getByText(code);
  await expect(saved).toBeVisible();
  // Counted instead of assumed, so the check holds however many pieces are listed: one fewer must
  // remain after the removal.
  const count = await wishes.getByRole('button', { name: 'Remove from wishlist' }).count();
  await wishes.getByRole('button', { name: 'Remove from wishlist' }).first().click();
  await expect(wishes.getByRole('button', { name: 'Remove from wishlist' })).toHaveCount(count - 1);
});

test('a piece is held for a day, and released', async ({ page, open }) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  await stock.getByRole('button', { name: 'Hold 24 h' }).first().click();
  await expect(page.getByRole('heading', { name: 'Hold requested' })).toBeVisible();
  await answerAlert(page, 'OK');

  // The button's accessible name differs from the text it shows. Both are required here, so the
  // button of some other state or piece does not match.
  const own = stock
    .getByRole('button', { name: 'Release hold', exact: true })
    .filter({ hasText: 'Hold requested · 24 h' });
  await expect(own).toBeVisible();
  await nextTap(page);
  await own.click();
  // Declining must leave the hold as it was, which is why the same button is pressed again
  // afterwards.
  await answerAlert(page, 'Keep hold');
  await expect(own).toBeVisible();
  await own.click();
  await answerAlert(page, 'Release');
  await expect(page.getByRole('heading', { name: 'Hold released' })).toBeVisible();
  await answerAlert(page, 'OK');
  await expect(own).toBeHidden();
});

test('several pieces are asked for together, and the answer is read later', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  const boxes = stock.getByRole('checkbox', { name: 'Select' });
  for (const at of [0, 1, 2]) await boxes.nth(at).click();
  await expect(page.getByText('3 selected')).toBeVisible();
  await expectAccessible(page);
  // Three pieces were ticked, and one is dropped from the selection, which leaves the two that the
  // sheet must list.
  await page
    .getByRole('button', { name: /^Remove / })
    .first()
    .click();
  await button(page, 'Quotation').click();

  const sheet = page.getByRole('dialog', { name: 'Request a quotation' });
  await expect(sheet.getByText('2 pieces')).toBeVisible();
  const note = sheet.getByRole('textbox', { name: 'Note' });
  await note.fill('For the shop window');
  await button(sheet, 'Close').click();
  await expect(sheet).toBeHidden();
  await button(page, 'Quotation').click();
  // A sheet that is closed without sending forgets its note. The failed order further down shows
  // the opposite case.
  await expect(note).toHaveValue('');

  const quantity = sheet.getByRole('textbox', { name: 'Quantity' }).first();
  // The field is emptied first and then typed into with real key presses, so it has to accept
  // being blank for a moment. The value 4 is found again in the request as × 4.
  await quantity.fill('');
  await quantity.pressSequentially('4');
  await sheet.getByRole('textbox', { name: 'Comment' }).first().fill('In rose gold, please');
  await note.fill('Before Diwali');
  await expectAccessible(page);

  // The typed text survives a failure, even if the sheet is closed afterwards. The button that opens
  // it again decides what it sends.
  shop.next('POST /api/weblogin/enquiries', { status: 503, body: { message: 'Back soon.' } });
  await sheet.getByRole('radio', { name: 'Purchase order' }).click();
  await button(page, 'Send purchase order').click();
  await dismissAlert(page, 'Back soon.');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, 'Quotation').click();
  await button(page, 'Send request').click();
  await expect(page.getByRole('heading', { name: 'Quotation requested' })).toBeVisible();
  await answerAlert(page, 'OK');
  await expect(page.getByText('2 selected')).toBeHidden();

  // Moves the shop's clock on by 3,600,000 ms, which is one hour, so that the answer to the
  // request is there without waiting.
  shop.state.advanceClock(3_600_000);
  await button(page, 'My quotation requests').click();
  const requests = page.getByRole('dialog', { name: 'My quotation requests' });
  const body = requests.getByText('Before Diwali');
  await expect(body).toContainText('× 4');
  await expect(body).toContainText('In rose gold, please');
  await expect(requests.getByText('your quotation is among your documents')).toBeVisible();
  await expectAccessible(page);
});

test('a piece is tried on, and only that page can end it', async ({ page, open, shop }) => {
  const site = new URL(shop.url).hostname;
  // Answers the try-on address on the shop's host with the sample page, so the frame needs no
  // second server.
  await page.route(`http://${site}:3612/tryon?*`, (route) =>
    route.fulfill({ contentType: 'text/html', body: tryOnPage }),
  );
  await open();
  await signIn(page);
  const stock = await openStock(page);
  await stock.getByRole('button', { name: 'Try on' }).first().click();
  const frame = page.frameLocator('iframe[title="Try on"]');
  await expect(frame.getByRole('heading', { name: /Earring|Ring|Bracelet/ })).toBeVisible();
  // This message comes from the app's own window and not from the frame, so it must not close the
  // try-on, although its text is `close`.
  await page.evaluate(() => window.postMessage('close', '*'));
  await expect(frame.getByRole('heading')).toBeVisible();
  await frame.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('an order reports back although its sheet was closed, and leaves later pieces to the next', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  let respond = () => {};
  shop.next(/^POST .*\/enquiries/, { hold: new Promise<void>((resolve) => (respond = resolve)) });
  await stock.getByRole('checkbox', { name: 'Select' }).first().click();
  await button(stock, /Purchase order/).click();
  await button(page, 'Send purchase order').click();
  await expect(button(page, 'Sending…')).toBeVisible();
  // Closing the sheet does not cancel the request, which stays held until `respond` is called.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await stock.getByRole('checkbox', { name: 'Select' }).nth(1).click();
  await button(stock, /Purchase order/).click();
  // The new sheet belongs to the second piece, but must not send while the first order is still
  // unanswered.
  await expect(button(page, 'Sending…')).toBeDisabled();
  const note = page.getByRole('dialog').getByRole('textbox', { name: 'Note' });
  await note.fill('For Diwali');
  respond();
  await dismissAlert(page, 'Purchase order sent');
  // The answered order takes its own piece out of the selection and leaves the one that was ticked
  // later.
  await expect(page.getByRole('dialog').getByText('1 piece', { exact: true })).toBeVisible();

  // The shop accepts this request, but its response is lost.
  shop.next(/^POST .*\/enquiries/, { garble: 'empty' });
  await button(page, 'Send purchase order').click();
  await dismissAlert(page, /Look under “My quotation requests” in the Collection first/);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  // Without an answer it is unknown whether the order arrived, so the piece and the note are kept
  // for the customer to decide.
  await expect(page.getByText('1 selected')).toBeVisible();
  await button(stock, /Purchase order/).click();
  await expect(note).toHaveValue('For Diwali');
  const orders = shop.requests.filter(({ path }) => path.endsWith('/enquiries'));
  // One item in each order shows that the first piece was not sent again with the second.
  expect(orders.map(({ body }) => (body as { items: unknown[] }).items.length)).toEqual([1, 1]);
});

test('an order that is refused after its sheet was closed keeps its note', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  let refuse = () => {};
  const hold = new Promise<void>((resolve) => (refuse = resolve));
  // The refusal is held back as well, so that the sheet can be closed and opened again before it
  // arrives.
  shop.next(/^POST .*\/enquiries/, { hold, status: 403, garble: 'html' });
  await stock.getByRole('checkbox', { name: 'Select' }).first().click();
  await button(stock, 'Quotation').click();
  await page.getByRole('radio', { name: 'Purchase order' }).click();
  const note = page.getByRole('dialog').getByRole('textbox', { name: 'Note' });
  await note.fill('For Diwali');
  await button(page, 'Send purchase order').click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(stock, 'Quotation').click();
  await expect(note).toHaveValue('For Diwali');
  // The note is already on its way and can't be changed until the shop has answered. After the
  // refusal it is editable again.
  await expect(note).not.toBeEditable();
  refuse();
  await dismissAlert(page, 'Could not send');
  await note.fill('For Diwali, please');
  await button(page, 'Send purchase order').click();
  await dismissAlert(page, 'Purchase order sent');
  const orders = shop.requests.filter(({ path }) => path.endsWith('/enquiries'));
  // Both attempts are in the log, and the second carries the edited text.
  expect(orders.map(({ body }) => (body as { note: string }).note)).toEqual([
    'For Diwali',
    'For Diwali, please',
  ]);
});

test('an order that was sent or got no answer leaves nothing in the next one', async ({
  page,
  open,
  shop,
}) => {
  // Locators are looked up again at each use, so these two stay valid however often the sheet is
  // closed and opened.
  const sheet = page.getByRole('dialog', { name: 'Purchase order' });
  const note = sheet.getByRole('textbox', { name: 'Note' });
  // The click toggles the box, so this relies on the piece not being ticked any more after
  // `leave`.
  const openOrder = async () => {
    const stock = await openStock(page);
    await stock.getByRole('checkbox', { name: 'Select' }).first().click();
    await button(stock, 'Purchase order').click();
  };
  const leave = async () => {
    await button(sheet, 'Close').click();
    await expect(sheet).toBeHidden();
    await openTab(page, 'Home');
  };

  await open();
  await signIn(page);
  await openOrder();
  await note.fill('For Diwali');
  shop.next(/^POST .*\/enquiries/, { garble: 'empty' });
  await button(page, 'Send purchase order').click();
  await dismissAlert(page, 'may have been sent');
  await leave();
  await openOrder();
  // The first order got no answer and its sheet was left, so its note must not turn up in a new
  // one.
  await expect(note).toHaveValue('');

  // A sheet that is opened while the request is on its way shows it until it has been sent.
  await note.fill('For Christmas');
  // The first round loses its answer and keeps the note in the open sheet, which the second round
  // then sends again. That one succeeds and leaves the field empty.
  for (const [response, message, left] of [
    [{ garble: 'empty' }, 'may have been sent', 'For Christmas'],
    [{}, 'Purchase order sent', ''],
  ] as const) {
    let respond = () => {};
    const hold = new Promise<void>((resolve) => (respond = resolve));
    shop.next(/^POST .*\/enquiries/, { ...response, hold });
    await button(page, 'Send purchase order').click();
    await leave();
    await openOrder();
    await expect(note).toHaveValue('For Christmas');
    respond();
    await dismissAlert(page, message);
    await expect(note).toHaveValue(left);
  }
});

test('an order that needs a new sign-in is still there after it, but not for others', async ({
  page,
  open,
  shop,
}) => {
  const sheet = page.getByRole('dialog', { name: 'Purchase order' });
  const note = sheet.getByRole('textbox', { name: 'Note' });
  // Ticks the rows in the order given, which lets the test change the order between two visits.
  const openOrder = async (...rows: number[]) => {
    const stock = await openStock(page);
    for (const at of rows) await stock.getByRole('checkbox', { name: 'Select' }).nth(at).click();
    await button(stock, 'Purchase order').click();
  };
  /** The app notices the expired session with the next request to the storefront. */
  const signInAgain = async (email?: string) => {
    await button(sheet, 'Close').click();
    await expect(sheet).toBeHidden();
    await openTab(page, 'Home');
    await signIn(page, email);
  };

  await open();
  await signIn(page);
  await openOrder(0, 1);
  await sheet.getByRole('textbox', { name: 'Quantity' }).last().fill('4');
  await sheet.getByRole('textbox', { name: 'Comment' }).first().fill('In rose gold');
  await note.fill('Before Diwali');
  // Ends the sessions of the account on the shop's side alone. The app finds out when it sends the
  // order.
  shop.state.signOutEverywhere(101);
  await button(page, 'Send purchase order').click();
  await dismissAlert(page, 'Please sign in again.');
  await signInAgain();
  // The same rows are ticked the other way round. The quantity must still be on the last line and
  // the comment on the first, so the order of ticking may not matter.
  await openOrder(1, 0);
  await expect(note).toHaveValue('Before Diwali');
  await expect(sheet.getByRole('textbox', { name: 'Quantity' }).last()).toHaveValue('4');
  await expect(sheet.getByRole('textbox', { name: 'Comment' }).first()).toHaveValue('In rose gold');

  // The session expires again, but now someone else signs in on the same device and must not see
  // the first customer's note.
  shop.state.signOutEverywhere(101);
  await signInAgain('rohan@mehta.example');
  await openOrder(0, 1);
  await expect(note).toHaveValue('');
});

test('the wishlist stays when its ids cannot be loaded again', async ({ page, open, shop }) => {
  // Saves two pieces for the account that `signIn` uses by default, so that one is left after the
  // removal.
  for (const id of [1033, 1048]) shop.state.save(101, id, true);
  await open();
  await signIn(page);
  const wishes = await openWishlist(page);
  const hearts = button(wishes, 'Remove from wishlist');
  await expect(hearts.nth(1)).toBeVisible();
  // Ten failures rather than one, so that a repeated request for the ids does not succeed
  // unnoticed.
  shop.next('GET /api/weblogin/saved', { status: 500, times: 10 });
  // The wait starts before the click, because a response that arrives earlier would be missed.
  const failed = page.waitForResponse((response) => response.status() === 500);
  await hearts.first().click();
  await failed;
  // The removal itself went through, so one heart goes. The failed reload must neither bring it
  // back nor replace the list with an error.
  await expect(hearts).toHaveCount(1);
  await expect(wishes.getByText('Could not load this')).toBeHidden();
});

/*
 * Drives the exhibition counter through the browser, from finding pieces by typed or scanned codes
 * to quotations, proformas, printed labels and who may see a document. Each test opens the app as
 * some user, prepares the answers of the `shop` with `next`, and reads `requests` to see what was
 * really sent. `device` plays the phone's part: back key, notifications, keyboard and printer.
 * Most expected codes and prices are worked out from the sample register, so the entries chosen at
 * the top are shared by many tests and must not be changed by one.
 */
import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

import { FAKE_CAMERA, holdBeforeCamera } from './fakeCamera';
import {
  answerAlert,
  button,
  expect,
  expectAboveKeyboard,
  expectAccessible,
  field,
  nextTap,
  signIn,
  tab,
  test,
  visibleText,
} from './fixtures';
import { printedPage } from './printedPage';
import { registerPieces, type RegisterEntry } from '../sample/register/pieces';
import { formulaPrice, FORMULAS } from '../sample/register/pricing';

test.use(FAKE_CAMERA);

/**
 * The tests use a piece's price without checking it, so pieces that have none are dropped here, as
 * are those out of stock or reserved. At least five must remain, because the scanning test reads
 * up to `entries[4]`.
 */
const entries = registerPieces().filter(
  ({ piece }) => piece.price && piece.stock && !piece.reserved,
);
const entry = entries[0]!;
/**
 * Two views of the same item: `piece` has the fields that the default edition shows, and `record`
 * those of the register, which the "halcyra" edition searches.
 */
const { piece, record } = entry;
const REGISTER = { route: 'Exhibition', edition: 'halcyra' } as const;
/** Text recognition compiles its engine first, which takes long on a busy machine. */
const SLOW = { timeout: 60_000 };

const searchBox = (page: Page) => field(page, 'Scan / type code, certificate, design, name…');
/**
 * Groups the thousands as the app does, so 1200 becomes "$1,200".
 */
const dollars = (amount: number) => `$${amount.toLocaleString('en-US')}`;

/**
 * Returns once the box is empty again, so that a following step doesn't type into what is left of
 * this code.
 */
async function submitCode(page: Page, code: string) {
  await searchBox(page).fill(code);
  await page.keyboard.press('Enter');
  await expect(searchBox(page)).toHaveValue('');
}

test('a quotation for a new customer survives a refusal, then is finalised and sent', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', { route: 'Exhibition' });
  // This answer is used up by the first search, so "Retry" gets the real one.
  shop.next(/exhibition\/products/, { status: 503 });
  await searchBox(page).fill(piece.number);
  await button(page, 'Retry').click();
  await page.getByRole('checkbox', { name: piece.number }).click();
  await button(page, 'Quotation').click();

  await nextTap(page);
  await button(page, 'Draft').click();
  await expect(page.getByText('Please pick or add a customer first ↑')).toBeVisible();
  await button(page, 'Add New Customer').click();
  await field(page, 'Customer name').fill('Ilse Brandt');
  await field(page, 'Phone').fill('+49 30 555-01');
  await button(page, 'Create customer').click();
  await expect(button(page, 'Remove customer')).toBeVisible();
  await field(page, 'Notes for quotation / PO…').fill('Gift wrap');

  // The first attempt to save is refused. The note must still be there afterwards, and the second
  // attempt must work without anything being entered again.
  shop.next(/exhibition\/generate/, { status: 500 });
  await button(page, 'Draft').click();
  await button(page, 'Confirm & Save').click();
  await expect(field(page, 'Notes for quotation / PO…')).toHaveValue('Gift wrap');
  await button(page, 'Draft').click();
  await expect(page.getByText('Preview — Quotation (Draft)')).toBeVisible();
  await button(page, 'Confirm & Save').click();

  // The price is rounded up to whole hundreds before 3 percent are added: 1,250 gives 13 hundreds,
  // and 13 × 103 is 1,339.
  const total = Math.round(Math.ceil(piece.price! / 100) * 103);
  // Two quick taps, with the answer between them.
  await button(page, 'Finalize').evaluate(async (tile: HTMLElement) => {
    // Clicks inside the page, because a click from the test would first wait and travel, and the
    // second one would come too late to be a quick tap.
    tile.click();
    // Once the quotation is finalised, the same tile offers the way back to a draft. The loop
    // looks at every frame, so the second tap lands as soon as the tile has its new label and is
    // enabled.
    while (!tile.textContent.endsWith('Draft') || tile.ariaDisabled === 'true') {
      await new Promise(requestAnimationFrame);
    }
    tile.click();
  });
  await expect(page.getByText('SENT', { exact: true })).toBeVisible();
  await expect(page.getByText(dollars(total), { exact: true })).toBeVisible();

  // A second request would mean that the quick tap had turned the quotation back into a draft.
  expect(shop.requests.filter(({ path }) => path.endsWith('/status'))).toHaveLength(1);

  await device.answer('print', 'file', { uri: '' });
  await button(page, 'WhatsApp').click();
  await expect
    .poll(async () => JSON.stringify(await device.log('links')))
    .toContain('https://wa.me/493055501?text=');

  // In the browser, the counter's sheet takes the back key until it has slid away.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Leaving after the document is done must also empty the counter, so the piece chosen above is
  // no longer selected.
  await device.back();
  await expect(page.getByText('Scan or search the catalog')).toBeVisible();
  await expect(page.getByText('1 selected')).toBeHidden();
});

test('a document that may have been saved can be looked for, with the order kept', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', { route: 'Exhibition' });
  await submitCode(page, piece.number);
  await button(page, 'Quotation').click();
  // Several customers can match, and Playwright refuses to click a locator that matches more than
  // one element, hence `first`.
  await button(page, /Ilse|Anaya|Thomas/)
    .first()
    .click();
  await button(page, 'Generate Quote').click();
  await nextTap(page);
  shop.next(/exhibition\/generate/, { garble: 'html' });
  await button(page, 'Confirm & Save').click();
  await answerAlert(page, 'Show list');
  const [newest] = shop.requests.filter(({ path }) => path.endsWith('/generate'));
  // The shop did answer with 200, although the app couldn't read the answer. That is why the app
  // can't tell whether the document exists, and offers the list instead of simply trying again.
  expect(newest?.status).toBe(200);
  await expect(visibleText(page, /Quotation · /).first()).toBeVisible();
  // In the browser, the counter's sheet takes the back key until it has slid away.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await device.back();
  await expect(page.getByText('ITEMS (1)')).toBeVisible();
  // Whoever doesn't find the document in the list can generate it again, with the piece still in
  // the order.
  await expect(button(page, 'Generate Quote')).toBeEnabled();
});

test('register mode filters, prices by formula and currency, and remembers the customer', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', REGISTER);
  await button(page, 'Scan a visiting card').click();
  await expect(page.getByText(/^Visiting-card scan is not enabled/)).toBeVisible();
  await button(page, 'Add a customer').click();
  await device.showKeyboard();
  // The form is sent empty with the keyboard up, so the message about the missing name has to
  // appear in the part of the screen that the keyboard leaves free.
  await button(page, 'Create customer').click();
  await expectAboveKeyboard(page, 'Customer name required');
  // A height of 0 puts the keyboard away again for the rest of the test.
  await device.showKeyboard(0);
  await field(page, 'Search by name, phone, email or code').fill('bellandi');
  await button(page, /Gioielleria Bellandi/).click();
  // The customer is remembered in the device's storage some time after the tap, so this is polled.
  // 301 is the id of the customer picked above.
  await expect.poll(() => device.read('qv_exh_recent_customers')).toContain('"hv_id":301');

  // Searches by the model's code, which several pieces may share; `matricola` then tells the
  // wanted row from the others.
  await searchBox(page).fill(record.codice_modello);
  await page.getByRole('checkbox', { name: record.matricola }).waitFor();
  await button(page, 'Filters').click();
  await button(page, new RegExp(record.ubicazione)).click();
  await button(page, 'Show results').click();
  await expect
    .poll(() => shop.requests.findLast(({ path }) => path.endsWith('/oggetti/search'))?.query)
    .toMatchObject({ ubicazione: record.ubicazione });
  // The tap takes the focus from the search box, which moves the list.
  await searchBox(page).focus();
  // The pause between press and release leaves time for the list to move under the pointer. The
  // tap must still select this piece.
  await page.getByRole('checkbox', { name: record.matricola }).click({ delay: 200 });
  await expect(page.getByText('Added items · 1')).toBeVisible();

  await button(page, 'Price by formula').click();
  await page.getByRole('radio', { name: /ING · Ingrosso/ }).click();
  // `FORMULAS[1]` has to be the formula picked by its label above. If the sample's formulas are
  // reordered, this index must follow.
  const prezzo = formulaPrice(entry, FORMULAS[1]!).prezzo!;
  await button(page, 'Price breakdown').click();
  await expect(page.getByText(`€ ${prezzo.toLocaleString('en-US')}`)).toBeVisible();
  await button(page, 'Close').click();

  await button(page, '€ EUR').click();
  await page.getByRole('radio', { name: /USD/ }).click();
  await button(page, /\$ USD/).click();
  // A decimal comma and a stray letter are typed on purpose: the rate must be read as 2.5.
  await field(page, 'Exchange rate').fill('2,5x');
  await button(page, 'Close').click();
  // Rounding up to whole hundreds comes before the conversion. A price of 1,240 becomes 13
  // hundreds, and 13 × 250 is 3,250, which is 1,300 at a rate of 2.5.
  await expect(page.getByText(dollars(Math.ceil(prezzo / 100) * 250))).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expectAccessible(page);
});

test('a piece found under a formula gets its item price back with "No formula"', async ({
  page,
  openAs,
}) => {
  await openAs('vikram', REGISTER);
  await button(page, 'Price by formula').click();
  await page.getByRole('radio', { name: /ING · Ingrosso/ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // The search runs while the formula is active, and the row is selected after the formula is
  // gone. The result must therefore still know its item price without a new search.
  await searchBox(page).fill(record.matricola);
  const row = page.getByRole('checkbox', { name: record.matricola });
  await row.waitFor();
  await searchBox(page).blur();
  await button(page, /ING · Ingrosso/).click();
  await page.getByRole('radio', { name: /No formula/ }).click();
  await row.click();

  await button(page, 'PROFORMA INVOICE').click();
  await button(page, /Maison Duvernay/).click();
  await button(page, 'Generate Proforma').click();
  await expect(page.getByText('Item price')).toBeVisible();
  // The item price is rounded up to whole hundreds as well, so 1,240 is shown as "€ 1,300.00".
  const price = Math.ceil(record.prezzo_vendita! / 100) * 100;
  await expect(page.getByText(`€ ${price.toLocaleString('en-US')}.00`).first()).toBeVisible();
});

test('an order outlasts a notification, and ends with "Clear" or the back key', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const open = (screen: string) => device.emit('notifications', 'tapped', { screen });
  // The back key ends the order, unlike a notification that opens another screen. Waiting for the
  // search box to go makes sure that the counter has really been left.
  const leave = async () => {
    await device.back();
    await expect(searchBox(page)).toBeHidden();
  };
  // An order that survived would show up when the counter is opened again, so this has to reopen
  // it before looking.
  const expectNewOrder = async () => {
    await open('Exhibition');
    await expect(page.getByText('Scan or search the catalog')).toBeVisible();
    await expect(page.getByText('1 selected')).toHaveCount(0);
  };
  await openAs('vikram', { route: 'Exhibition' });
  await submitCode(page, piece.number);
  await open('Main');
  await expect(searchBox(page)).toBeHidden();
  await open('Exhibition');
  await expect(page.getByText('1 selected')).toBeVisible();
  await leave();
  await expectNewOrder();

  await submitCode(page, piece.number);
  await button(page, 'Clear').click();
  await expect(page.getByText('1 selected')).toBeHidden();

  // A code that is still being looked up belongs to the order too.
  shop.next(/exhibition\/products/, { delay: 1000, times: Infinity });
  await searchBox(page).fill(piece.number);
  // Starts to listen before Enter is pressed, so the response can't slip by unnoticed.
  const lookup = page.waitForResponse(/exhibition\/products/);
  await page.keyboard.press('Enter');
  await leave();
  // Waits until the late answer has arrived in full. Checked any sooner, the counter would be
  // empty even if the answer added the piece to the next order.
  await (await lookup).finished();
  await expectNewOrder();
});

test('an order from before the sign-in is not lost by it, and ends with its user', async ({
  page,
  shop,
  open,
  device,
}) => {
  // Lets the counter be used without an account, so the order can be started before anyone signs
  // in.
  shop.state.config.app.login_required = false;
  shop.next(/exhibition\/products/, { body: { success: true, items: [{ id: 1, design: 'P1' }] } });
  // Somebody else was the last to sign in on this device. That alone must not make the app discard
  // the order that was begun before the sign-in.
  const storage = { qv_last_user: 'another' };
  await open({ storage, launch: { notice: { screen: 'Exhibition' } } });
  await submitCode(page, 'P1');
  await button(page, 'Quotation').click();
  // Asking for a quotation brings up the sign-in, with one piece already selected.
  await signIn(page, 'vikram@house.example');
  await expect(tab(page, 'Home')).toBeVisible();
  await device.emit('notifications', 'tapped', { screen: 'Exhibition' });
  await expect(page.getByText('1 selected')).toBeVisible();

  // The next user's order is their own.
  await device.emit('notifications', 'tapped', { screen: 'Login' });
  await signIn(page);
  await expect(tab(page, 'Home')).toBeVisible();
  await device.emit('notifications', 'tapped', { screen: 'Exhibition' });
  await expect(page.getByText('Scan or search the catalog')).toBeVisible();
  await expect(page.getByText('1 selected')).toHaveCount(0);
});

// The editions look pieces up at different endpoints and by different codes, so each has its own
// way to get the code from an entry.
for (const [edition, codeOf] of [
  ['velmora', ({ piece }: RegisterEntry) => piece.number],
  ['halcyra', ({ record }: RegisterEntry) => record.matricola],
] as const) {
  test(`${edition}: tags scanned in a row on a slow line are all added`, async ({
    page,
    shop,
    openAs,
  }) => {
    await openAs('vikram', { route: 'Exhibition', edition });
    // The promise's function runs at once, so `respond` is replaced before anyone can call it; the
    // empty function merely gives it a first value.
    let respond = () => {};
    const hold = new Promise<void>((resolve) => (respond = resolve));
    shop.next(/exhibition\/products|oggetti\/search/, { hold, times: Infinity });
    // A scanner enters its keys at once, which a busy machine can't.
    await page.evaluate(() => {
      // With one fixed time for all events, no time seems to pass between two keys, however slowly
      // they are really typed.
      const timeStamp = performance.now();
      // Replaced on the prototype, so it also holds for all the events still to come on this page.
      Object.defineProperty(Event.prototype, 'timeStamp', { get: () => timeStamp });
    });
    await searchBox(page).click();
    const [first, ...others] = entries.slice(0, 4).map(codeOf);
    // The unknown code comes second, so its failure must not stop the three codes that wait behind
    // it.
    for (const code of [first!, 'ZZ-0', ...others]) {
      await page.keyboard.type(code);
      await page.keyboard.press('Enter');
    }
    // The lookups are let go after all five codes have been entered; until then not one of them
    // had an answer.
    respond();
    await expect(page.getByText('4 selected')).toBeVisible();
    await expect(searchBox(page)).toHaveValue('');
    await expect(page.getByText('No piece was added for ZZ-0').first()).toBeVisible();
    await page.getByRole('link', { name: 'Search' }).click();
    await expect(searchBox(page)).toHaveValue('ZZ-0');

    // The next scanned code doesn't continue that one.
    await searchBox(page).focus();
    // The box still holds "ZZ-0". If the code were appended to it, nothing would be found and the
    // count would stay at 4.
    await page.keyboard.type(codeOf(entries[4]!));
    await page.keyboard.press('Enter');
    await expect(page.getByText('5 selected')).toBeVisible();
  });
}

test('a search that was left open overnight has the prices of the morning', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // The same piece each time, with nothing but its price changed.
  const found = (price: number) => ({ body: { success: true, items: [{ id: 1, price }] } });
  shop.next(/exhibition\/products/, found(1200));
  await openAs('vikram', { route: 'Exhibition' });
  await searchBox(page).fill('P1');
  await expect(page.getByText(dollars(1200))).toBeVisible();
  shop.next(/exhibition\/products/, found(1500));
  // Moves the page's date one day ahead. Its timers keep running, so the app goes on working as
  // usual.
  await page.clock.setFixedTime(Date.now() + 24 * 60 * 60_000);
  // Nothing is typed again: coming back to the app has to be enough to replace the old result. The
  // new answer must be prepared before this.
  await device.emit('app', 'foreground');
  await expect(page.getByText(dollars(1500))).toBeVisible();
});

test("a piece's name is not sent for translation", async ({ page, shop, openAs }) => {
  // It has no code, because texts with digits are never sent.
  const data = [{ id: 7, descrizione: 'Private ring', prezzo_vendita: 900 }];
  // Answered here instead of by the shop, as the test needs a piece with a name but without any
  // code.
  await page.route('**/oggetti/search?*', (route) => route.fulfill({ json: { data } }));
  await openAs('vikram', { ...REGISTER, storage: { qv_lang: 'it' } });
  await button(page, /Price by formula/).click();
  await page.getByRole('radio', { name: /ING · Ingrosso/ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByPlaceholder(/Scan \/ type code/).fill('ring');
  await page.getByRole('checkbox', { name: 'Private ring' }).click();
  // The name now stands inside a sentence of the app, where it could easily be sent along with the
  // words around it. The label's sheet below is another such place.
  await expect(page.getByText(/No price could be loaded for.* Private ring/)).toBeVisible();
  await button(page, /Barcode label/).click();
  await expect(page.getByText(/Prints as a/)).toBeVisible();

  const sent = () =>
    JSON.stringify(
      shop.requests.filter(({ path }) => path.endsWith('/translate')).map(({ body }) => body),
    );
  // The check for the name proves something only after texts have been sent, so this first waits
  // for one that must be translated.
  await expect.poll(sent).toContain('Share');
  expect(sent()).not.toContain('Private');
});

test('a proforma saved to the register empties the counter', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', REGISTER);
  await field(page, 'MEMO NO.').fill('M-12');
  await submitCode(page, record.matricola);
  await button(page, 'PROFORMA INVOICE').click();
  await button(page, /Maison Duvernay/).click();
  await button(page, 'Generate Proforma').click();
  await nextTap(page);
  await button(page, 'Save to GoldLab').click();
  await expect(button(page, 'Save to GoldLab')).toBeHidden();

  // Requests that merely read proformas are left out by the method.
  const saves = shop.requests.filter(
    ({ method, path }) => method === 'POST' && path.endsWith('/proforma'),
  );
  const prezzo = Math.ceil(record.prezzo_vendita! / 100) * 100;
  // The list must match in length, so a second save would fail too. 302 is the customer picked
  // above, and the rounded `prezzo` replaces any that `riga` brings.
  expect(saves).toMatchObject([{ body: { cliente_id: 302, righe: [{ ...record.riga, prezzo }] } }]);
  await device.back();
  await expect(page.getByText('Scan or search the catalog')).toBeVisible();
  // The memo number belongs to the saved proforma, so it must go together with the pieces.
  await expect(field(page, 'MEMO NO.')).toHaveValue('');
});

for (const [edition, code] of [
  ['halcyra', record.matricola],
  ['velmora', piece.number],
] as const) {
  test(`${edition}: a printed label scans back to its piece, as a second copy`, async ({
    page,
    context,
    openAs,
    device,
  }) => {
    await openAs('vikram', { route: 'Exhibition', edition });
    // The piece is already in the list when its label is scanned, which is what makes the scan a
    // second copy.
    await submitCode(page, code);
    await searchBox(page).fill(code);
    await button(page, /^Barcode label for/)
      .first()
      .click();
    await button(page, 'Print').click();
    // The job is logged some time after the tap, and the label can't be drawn without it.
    await expect.poll(() => device.log('print')).toHaveLength(1);
    const [job] = await device.log('print');
    // The picture is in front of the camera before the scanner opens, so the scanner reads exactly
    // what was printed.
    await holdBeforeCamera(await printedPage(context, job!, 600), 440);
    await button(page, 'Close').click();

    await button(page, 'Scan a tag').click();
    await button(page, 'Add to list').click(SLOW);
    // Both lines can come about only if the label is read back as the same code.
    await expect(page.getByText(new RegExp(`^${code}.* — 2 lines$`))).toBeVisible();
  });
}

test('a label printer keeps a long code readable', async ({
  page,
  context,
  shop,
  openAs,
  device,
}) => {
  // Fourteen digits make a wide barcode, which is hard to fit on a small label.
  const design = '90817263544536';
  await openAs('vikram', { route: 'Exhibition' });
  shop.next(/exhibition\/products/, { body: { success: true, items: [{ id: 1, design }] } });
  await searchBox(page).fill(design);
  await button(page, /^Barcode label for/).click();
  await button(page, 'Print').click();
  await expect.poll(() => device.log('print')).toHaveLength(1);
  const [job] = await device.log('print');
  expect(job).toMatchObject({ page: { width: 142, height: 71 } });

  // The path is relative, so the tests have to be started in the project's root folder. Handing
  // over the file spares the library from fetching it.
  const wasm = readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm');
  // Copies the bytes, because the `buffer` of a Node `Buffer` can be larger than the file and
  // start with other data.
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });
  const codes = await readBarcodes(await printedPage(context, job!, 203));
  // Exactly one barcode may be found, and it must hold every digit.
  expect(codes.map(({ text }) => text)).toEqual([design]);
});

test('a document that fails to load can be retried, and keeps a foreign currency', async ({
  page,
  shop,
  openAs,
}) => {
  // Set before the app opens, because the document is loaded as soon as its screen appears.
  shop.next(/exhibition\/doc\/701/, { status: 503 });
  await openAs('anaya', { route: 'ExhibitionDoc', params: { id: 701 } });
  await expect(page.getByText('The shop answers 503.')).toBeVisible();
  // The amount must appear in the document's own currency, although this edition shows its prices
  // in dollars.
  const doc = { id: 701, currency: 'EUR', grand_total: 1234.5 };
  shop.next(/exhibition\/doc\/701/, { body: { success: true, doc } });
  await button(page, 'Retry').click();
  await expect(page.getByText('€ 1,234.50')).toBeVisible();
});

test("customers get neither another's document nor the staff's endpoints", async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('thomas', { route: 'ExhibitionDoc', params: { id: 701 } });
  // The customer is told that there is no such document, not that it belongs to somebody else.
  await expect(page.getByText('Document not found.')).toBeVisible();
  // Signs in at the shop directly, to get a valid token of a customer.
  const headers = { authorization: `Bearer ${shop.state.signIn(shop.state.customers[0]!)}` };
  for (const path of ['exhibition/customers', 'hv/clienti', 'hv/oggetti/51001/prezzo']) {
    // These requests bypass the app, so it is the shop itself that must refuse them. With a valid
    // token, 403 means that the customer is known but not allowed in.
    expect((await fetch(`${shop.url}/api/custapp/${path}`, { headers })).status).toBe(403);
  }
});

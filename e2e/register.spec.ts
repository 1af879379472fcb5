/*
 * Drives the web build through the counter, the proforma preview, the proforma list and the stock
 * lists, against a simulated shop. Most tests start at the counter or open the preview directly
 * with a ready draft, then save under a condition set beforehand: a scripted answer from
 * `shop.next`, a register mode, or a response that is held back. A script has to be in place
 * before the click that sends the matching request. Results are checked twice where it matters, on
 * the screen and in the shop's own state or request log, because a message alone would not reveal
 * a proforma that was numbered twice.
 */
import type { Page } from '@playwright/test';

import {
  button,
  editionSettings,
  expect,
  expectAccessible,
  field,
  nextTap,
  test,
  visibleText,
} from './fixtures';
import { setRegisterMode } from '../sample/register/connection';
import { registerPieces } from '../sample/register/pieces';
import { proformasOf } from '../sample/register/proformas';
import type { Shop } from '../sample/server';

/**
 * Pieces without a price, without stock or with a reservation are left out, so that the tests can
 * add the rest at the counter. At least two must remain, since the lines below take the first and
 * the second without a check.
 */
const available = registerPieces().filter(
  ({ piece }) => piece.price && piece.stock && !piece.reserved,
);
const record = available[0]!.record;
const other = available[1]!.record;
const edition = 'halcyra';
/**
 * There is no end anchor, so a POST whose path goes on after `proforma` matches as well.
 */
const CREATE = /^POST .*goldlab\/proforma/;

/**
 * The numbers are chosen to be recognised later: 1000 at a rate of 1.1 shows as $ 1,100.00, and
 * the date in 2031 leads to the number 2031/1.
 */
const draft = {
  cliente_id: 302,
  customer_name: 'Maison Duvernay',
  customer_phone: '+33 1 99-00',
  data: '2031-03-04',
  valuta: 'USD',
  symbol: '$',
  cambio: 1.1,
  righe: [{ ...record.riga, prezzo: 1000 }],
  items: [{ id: record.riga.oggetto_id, name: record.descrizione, price: 1000 }],
};
const PREVIEW = { edition, route: 'ProformaPreview', params: { draft } } as const;

const searchBox = (page: Page) => field(page, 'Scan / type code, certificate, design, name…');
const saveButton = (page: Page) => button(page, 'Save to GoldLab');

/** Holds the response to the next save until the returned function is called. */
function holdSave(shop: Shop) {
  // The promise runs its callback at once, so `release` already holds the real resolver when
  // `holdSave` returns. The empty function is there so that the variable has a value and a type
  // from the start.
  let release = () => {};
  shop.next(CREATE, { hold: new Promise<void>((done) => (release = done)) });
  return () => release();
}

/**
 * Needs a counter with a customer and a piece. Some tests call it again after going back during a
 * save, when the counter still holds its pieces.
 */
async function previewFromCounter(page: Page) {
  await button(page, 'PROFORMA INVOICE').click();
  await button(page, 'Generate Proforma').click();
  await nextTap(page);
}

/**
 * Chooses customer 301 and adds the piece of `record` by typing its code, so no camera is needed.
 */
async function fillCounter(page: Page) {
  await field(page, 'Search by name, phone, email or code').fill('bellandi');
  await button(page, /Gioielleria Bellandi/).click();
  await searchBox(page).fill(record.matricola);
  await page.keyboard.press('Enter');
}

test('a piece goes from the counter to a numbered proforma, which empties the counter', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // Counted before the test acts, so that `slice(seeded)` later leaves just the proformas that the
  // test created.
  const seeded = proformasOf(shop.state).length;
  await openAs('vikram', { edition, route: 'Exhibition' });
  await fillCounter(page);
  await previewFromCounter(page);

  // The refused save must leave the preview usable, because the same button is pressed again
  // below.
  shop.next(CREATE, { status: 409 });
  await saveButton(page).click();
  await expect(visibleText(page, 'The shop answers 409.')).toBeVisible();
  // Scripted before the save, because the printable invoice is loaded once the number exists. The
  // save succeeds while the document fails, and Retry has to fetch the document without saving
  // again.
  shop.next(/\/invoice/, { status: 503 });
  await saveButton(page).dblclick();
  await expect(visibleText(page, /Saved to GoldLab as No\. \d+\./)).toBeVisible();
  await button(page, 'Retry').click();
  await expect(button(page, 'Open printable PDF')).toBeVisible();

  // The counter's price is rounded up to a full hundred: 1,234 becomes 12.34, then 13, then 1,300,
  // while 1,200 stays as it is.
  const prezzo = Math.ceil(record.prezzo_vendita! / 100) * 100;
  const created = proformasOf(shop.state).slice(seeded);
  // An array in `toMatchObject` must have the same length, so this also proves that the refused
  // save and the double click made one proforma between them.
  expect(created).toMatchObject([{ customer: { id: 301 }, lines: [{ prezzo }] }]);
  await expect(
    visibleText(page, `${created[0]!.anno}/${created[0]!.numero}`).first(),
  ).toBeVisible();
  // Adds 22 % VAT: 1,300 gives 1,586, written as 1,586.00. Without the minimum of two digits the
  // text would lack its zeros and not match.
  const withVat = (prezzo * 1.22).toLocaleString('en-US', { minimumFractionDigits: 2 });
  await expect(visibleText(page, `€ ${withVat}`)).toBeVisible();
  await expectAccessible(page);

  await device.back();
  await expect(searchBox(page)).toBeVisible();
  await expect(button(page, 'PROFORMA INVOICE')).toBeHidden();
});

test('turning the phone at the counter keeps the scanner open and the currency chosen', async ({
  page,
  openAs,
}) => {
  // Keeps a handle on the search box of the old layout and waits until that very node has left the
  // document. Without this wait, the next checks could pass against the layout from before the
  // turn. If no box was found, the poll gets undefined and fails.
  const turn = async (width: number, height: number) => {
    const box = await page.getByPlaceholder(/^Scan \/ type code/).elementHandle();
    await page.setViewportSize({ width, height });
    // The controls move into the list, or out of it.
    await expect.poll(() => box?.evaluate(({ isConnected }) => isConnected)).toBe(false);
  };
  await openAs('vikram', { edition, route: 'Exhibition' });
  await fillCounter(page);
  await button(page, '€ EUR').click();
  await page.getByRole('radio', { name: /USD/ }).click();
  await button(page, 'Scan a tag').click();
  await expect(button(page, 'Close scanner')).toBeVisible();
  await turn(800, 360);
  await button(page, 'Close scanner').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(button(page, /\$ USD/)).toBeVisible();

  // In a window only 360 pixels high, the list must still have room to show at least 90 % of a
  // piece.
  const piece = page.getByRole('checkbox', { name: record.descrizione });
  await piece.scrollIntoViewIfNeeded();
  await expect(piece).toBeInViewport({ ratio: 0.9 });

  // While the search box has the focus in the low window, the currency button gives way. The focus
  // must then move to the new box that the turn creates, and the button comes back with USD after
  // the blur.
  await searchBox(page).focus();
  await expect(button(page, /\$ USD/)).toBeHidden();
  await turn(390, 800);
  await expect(searchBox(page)).toBeFocused();
  await searchBox(page).blur();
  await expect(button(page, /\$ USD/)).toBeVisible();
});

test('a proforma stays on the device while the register is not ready, and is numbered once', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // Set before the app opens, so that the first save already meets a register that gives no number
  // and the proforma becomes a draft.
  setRegisterMode(shop.state, 'not-ready');
  await openAs('vikram', PREVIEW);
  await saveButton(page).click();
  await expect(visibleText(page, /closed for its daily backup\. No number/)).toBeVisible();
  await expectAccessible(page);

  // The question mark limits this to the list request, which carries a query. The list from the
  // shop fails, yet the draft on the device must still be there to print.
  shop.next(/goldlab\/proforma\?/, { status: 503 });
  await button(page, 'Open Proforma list').click();
  await expect(button(page, 'Retry')).toBeVisible();
  await button(page, 'Print draft').click();
  await expect.poll(() => device.log('print')).toHaveLength(2);

  setRegisterMode(shop.state, 'ready');
  await button(page, /Draft · 1 line.*\$ 1,100\.00/).click();
  // Waits until the list has given way to the reopened draft before Save is pressed. Other tests
  // below wait in the same way.
  await expect(button(page, 'Print draft')).toBeHidden();
  await saveButton(page).click();
  await expect(visibleText(page, '2031/1').first()).toBeVisible();
  await expect(visibleText(page, 'Amounts in USD — 1 € = 1.1 USD')).toBeVisible();
  // The stored draft has to go once it has a number, or it could be sent a second time.
  expect(await device.read('proforma.drafts.v1')).toBe('[]');

  await device.back();
  await expect(button(page, /No\. 2031\/1 /)).toBeVisible();
  await expect(visibleText(page, 'ON THIS DEVICE')).toBeHidden();
  // This is the first preview, which still shows the same proforma. Its Save button must know that
  // the number was given from another screen.
  await device.back();
  await expect(saveButton(page)).toBeDisabled();
});

test('two tabs keep the drafts of both', async ({ page, shop, openAs }) => {
  setRegisterMode(shop.state, 'not-ready');
  await openAs('vikram', PREVIEW);
  await expect(saveButton(page)).toBeVisible();
  // Pages of one browser context share their storage, which is what makes the two tabs compete for
  // the same list of drafts.
  const second = await page.context().newPage();
  const nextDraft = { ...draft, cliente_id: 303, customer_name: 'Atelier Sund' };
  // `openAs` serves the first page, so the second gets its start values here. The script has to be
  // added before `goto`, because it runs as the page loads.
  await second.addInitScript((start) => Object.assign(globalThis, { __deviceStart: start }), {
    build: editionSettings(edition),
    launch: { notice: { screen: 'ProformaPreview', draft: nextDraft } },
  });
  await second.goto(shop.url);
  // Both tabs are open before either one saves. The second to save therefore started without the
  // other's draft and must not overwrite it with its own list.
  await expect(saveButton(second)).toBeVisible();

  for (const tab of [page, second]) {
    await saveButton(tab).click();
    await expect(visibleText(tab, 'Saved as a draft on this device')).toBeVisible();
  }
  for (const tab of [page, second]) {
    await button(tab, 'Open Proforma list').click();
    await expect(button(tab, /^Maison Duvernay Draft/)).toBeVisible();
    await expect(button(tab, /^Atelier Sund Draft/)).toBeVisible();
  }
});

test('a customer finds the proforma that they saved on the phone, but not what staff left there', async ({
  page,
  openAs,
}) => {
  // Written to the storage before the app starts, under the key that the app uses for its drafts.
  // The entry does not say whose it is.
  const stored = JSON.stringify([{ id: 'draft_1', customer: 'Bellandi', total: 1100 }]);
  await openAs('thomas', { ...PREVIEW, storage: { 'proforma.drafts.v1': stored } });
  await saveButton(page).click();
  await button(page, 'Open Proforma list').click();
  await expect(button(page, /^Maison Duvernay Draft · 1 line/)).toBeVisible();
  // Two drafts are stored by now, and exactly one of them may be offered to this customer.
  await expect(button(page, 'Delete draft')).toHaveCount(1);
});

test('saving a reopened draft empties the counter that it came from', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', { edition, route: 'Exhibition' });
  await fillCounter(page);
  await previewFromCounter(page);
  // A failing preflight turns the save into a draft on the device. The answer is used up by this
  // attempt, so the save of the reopened draft goes through.
  shop.next(/preflight/, { status: 503 });
  await saveButton(page).click();
  await button(page, 'Open Proforma list').click();
  await button(page, /Draft · 1 line/).click();
  await expect(button(page, 'Print draft')).toBeHidden();
  await saveButton(page).click();
  await expect(button(page, 'Open printable PDF')).toBeVisible();

  await device.back();
  await expect(field(page, 'Search number or customer…')).toBeVisible();
  // The way back leads from the list to the first preview, and Edit leads on to the counter. That
  // must be empty even though the save happened in a different preview.
  await device.back();
  await button(page, 'Edit').click();
  await expect(visibleText(page, 'Scan or search the catalog')).toBeVisible();
});

test('a proforma whose save is still on its way cannot be sent from a second preview', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const seeded = proformasOf(shop.state).length;
  await openAs('vikram', { edition, route: 'Exhibition' });
  await fillCounter(page);
  await previewFromCounter(page);
  let release = () => {};
  shop.next(CREATE, { hold: new Promise<void>((done) => (release = done)) });
  await saveButton(page).click();
  await device.back();
  await previewFromCounter(page);
  // The second preview shows the same pieces, so it has to wait for the save that the first one
  // started.
  await expect(button(page, 'Edit')).toBeDisabled();
  // Playwright would normally wait for a disabled button to become enabled. `force` skips that, so
  // the click arrives while the first save is still held.
  await saveButton(page).click({ force: true });
  release();
  await expect(visibleText(page, 'Saved to GoldLab as No.').first()).toBeVisible();
  await expect(saveButton(page)).toBeDisabled();
  expect(proformasOf(shop.state).slice(seeded)).toHaveLength(1);
});

test('a stored draft disappears as soon as its late save succeeds', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // The hold waits for the request that creates the proforma. The first save stops at the
  // preflight, so the hold is still there for the second.
  const release = holdSave(shop);
  await openAs('vikram', PREVIEW);
  shop.next(/preflight/, { status: 503 });
  await saveButton(page).click();
  await button(page, 'Open Proforma list').click();
  const card = button(page, /Draft · 1 line/);
  await card.click();
  await expect(button(page, 'Print draft')).toBeHidden();
  await saveButton(page).click();
  await expect(button(page, 'Edit')).toBeDisabled();
  await device.back();
  await expect(card).toBeVisible();
  release();
  await visibleText(page, 'Saved to GoldLab as No.').first().waitFor();
  // `count` looks once and does not retry, unlike `toHaveCount`. The card must already be gone
  // when the message appears, and a retrying check would hide a delay.
  expect(await card.count()).toBe(0);
});

test('a save that ends under another screen reports itself there', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const release = holdSave(shop);
  await openAs('vikram', PREVIEW);
  await saveButton(page).click();
  await expect(button(page, 'Edit')).toBeDisabled();
  // A tapped notification puts the stock screen on top while the save is pending.
  await device.emit('notifications', 'tapped', { screen: 'Stock' });
  const tab = page.getByRole('tab', { name: 'On approval' });
  await expect(tab).toBeVisible();
  release();
  await expect(visibleText(page, 'Saved to GoldLab as No.')).toBeVisible();
  // The result may show its message here, but must not take the user away from the stock screen.
  await expect(tab).toBeVisible();
  await device.back();
  await expect(saveButton(page)).toBeDisabled();
});

test('a proforma generated during a save cannot number the same pieces again', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const seeded = proformasOf(shop.state).length;
  await openAs('vikram', { edition, route: 'Exhibition' });
  await fillCounter(page);
  await previewFromCounter(page);
  const release = holdSave(shop);
  await saveButton(page).click();
  await device.back();
  // The second preview now holds two pieces, one of which is in the save that is under way.
  await searchBox(page).fill(other.matricola);
  await page.keyboard.press('Enter');
  await expect(visibleText(page, '2 selected')).toBeVisible();
  await previewFromCounter(page);
  await expect(button(page, 'Edit')).toBeDisabled();
  release();
  await expect.poll(() => proformasOf(shop.state).length).toBe(seeded + 1);
  // Once the save has ended, Edit works again but Save stays off, because the preview contains a
  // piece that now has a number.
  await expect(button(page, 'Edit')).toBeEnabled();
  await expect(saveButton(page)).toBeDisabled();
  await expect(visibleText(page, 'Build this one again without them.')).toBeVisible();
  await button(page, 'Edit').click();
  // Of the two pieces, the numbered one has left the counter and the later one remains.
  await expect(visibleText(page, '1 selected')).toBeVisible();
});

test('a draft whose save was cut off by closing the app may have been saved', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('vikram', PREVIEW);
  // The first attempt leaves a draft on the device, so there is something to find after the
  // reload.
  shop.next(/preflight/, { status: 503 });
  await saveButton(page).click();
  await expect(button(page, 'Open Proforma list')).toBeVisible();
  const release = holdSave(shop);
  await saveButton(page).click();
  // The path must end in `goldlab/proforma`, which leaves the preflight requests out of the count.
  const sent = () => shop.requests.filter(({ path }) => path.endsWith('goldlab/proforma'));
  // The reload must come after the request has reached the shop. Earlier, it could prevent the
  // request altogether, and nothing would be in doubt.
  await expect.poll(sent).toHaveLength(1);
  await page.reload();
  release();
  await expect(visibleText(page, 'may have been saved')).toBeVisible();
  await expect(visibleText(page, /no number has been taken/i)).toBeHidden();
  await button(page, 'Open Proforma list').click();
  await expect(visibleText(page, 'May have been saved already')).toBeVisible();
  await expect(visibleText(page, 'NOT SENT TO GOLDLAB')).toBeHidden();
});

test('a draft made after an unanswered save does not claim to be unnumbered', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('vikram', PREVIEW);
  // An answer of 504 with a page of HTML does not tell whether the shop created the proforma.
  shop.next(CREATE, { status: 504, garble: 'html' });
  await saveButton(page).click();
  await expect(visibleText(page, 'may have been saved')).toBeVisible();
  shop.next(/preflight/, { status: 503 });
  await saveButton(page).click();
  await expect(visibleText(page, 'Saved as a draft on this device')).toBeVisible();
  // This attempt ended before anything was created, but the doubt from the earlier one has to
  // outlast it, here and in the list.
  await expect(visibleText(page, 'may have been saved')).toBeVisible();
  await expect(visibleText(page, 'GoldLab has not seen it')).toBeHidden();
  await button(page, 'Open Proforma list').click();
  await expect(visibleText(page, 'May have been saved already')).toBeVisible();
});

test('a proforma is queued while the register is offline, and gets its number later', async ({
  page,
  shop,
  openAs,
}) => {
  // Unlike `not-ready`, which leaves a draft on the device, this mode has the proforma queued and
  // sent later.
  setRegisterMode(shop.state, 'offline');
  await openAs('vikram', PREVIEW);
  await saveButton(page).click();
  await expect(visibleText(page, 'It will be sent to GoldLab automatically')).toBeVisible();
  setRegisterMode(shop.state, 'ready');
  await button(page, 'Retry').click();
  await expect(visibleText(page, '2031/1').first()).toBeVisible();
});

test('an unanswered save warns, and a queued one without a reference turns Save off', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('vikram', PREVIEW);
  shop.next(CREATE, { status: 504, garble: 'html' });
  await saveButton(page).click();
  await expect(visibleText(page, 'may have been saved')).toBeVisible();
  await expect(button(page, 'Open Proforma list')).toBeVisible();

  // The answer says that the proforma is queued but gives nothing to follow it by. Another save
  // could create it twice, so the button goes off.
  shop.next(CREATE, { body: { success: true, queued: true, message: 'In the queue.' } });
  await saveButton(page).click();
  await expect(visibleText(page, 'In the queue.')).toBeVisible();
  await expect(saveButton(page)).toBeDisabled();
});

test('a listed proforma goes out as a link when its file cannot be shared', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const all = proformasOf(shop.state);
  const found = all.filter(({ customer }) => customer.ragione_sociale === 'Bijouterie Rochat');
  await openAs('vikram', { edition, route: 'Proforma' });
  await expect(visibleText(page, `${all.length} proformas`)).toBeVisible();
  // The spaces and the small letters must make no difference to the result.
  await field(page, 'Search number or customer…').fill(' rochat ');
  await expect(visibleText(page, `${found.length} proformas`)).toBeVisible();
  const { anno, numero } = found.at(-1)!;
  shop.next(/\/invoice/, { status: 500 });
  // The space after the number keeps 1 from also matching 12.
  await button(page, new RegExp(`No\\. ${anno}/${numero} `)).click();
  await button(page, 'Retry').click();

  for (const [index, action] of ['WhatsApp', 'Email'].entries()) {
    // Sharing files is reported as unavailable for each action, so both have to fall back to a
    // link. The log then grows by one per round.
    await device.answer('share', 'available', false);
    await button(page, action).click();
    await expect.poll(() => device.log('links')).toHaveLength(index + 1);
  }
  const [whatsApp, mail] = (await device.log('links')).map(({ url }) => String(url));
  expect(whatsApp).toMatch(/^https:\/\/wa\.me\/41225550184\?text=PROFORMA.*%0A%0Ahttp.*\.pdf$/);
  expect(mail).toMatch(/^mailto:info%40rochat\.example\?subject=PROFORMA%20INVOICE/);
  const uploads = shop.requests.filter(({ path }) => path.endsWith('/share-doc'));
  // Two actions but one upload: the second link must reuse the document that the first one put
  // online.
  expect(uploads).toMatchObject([{ body: { filename: `proforma-${anno}-${numero}.pdf` } }]);
});

test('the stock lists filter by text and year, and say when they are stale', async ({
  page,
  shop,
  openAs,
}) => {
  // Requests are logged in order, so the last match is what the list shows now. The result is
  // undefined if the list was never requested.
  const lastQuery = (list: string) =>
    shop.requests.findLast(({ path }) => path.endsWith(list))?.query;
  shop.next(/hv\/stock/, { status: 503 });
  await openAs('vikram', { edition, route: 'Stock' });
  await expect(visibleText(page, 'The shop answers 503.')).toBeVisible();
  await expect(visibleText(page, 'Sold · approval · available')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(visibleText(page, /pieces · .* ct available/)).toBeVisible();

  await field(page, 'Search sold pieces…').fill('ring');
  await button(page, 'Year').click();
  const year = String(new Date().getFullYear() - 1);
  await page.getByRole('radio', { name: year }).click();
  // Polls because typing and choosing a year can cause several requests. The last one must carry
  // both filters and start at page 1.
  await expect.poll(() => lastQuery('/venduti')).toMatchObject({ q: 'ring', year, page: '1' });

  setRegisterMode(shop.state, 'offline');
  await page.getByRole('tab', { name: 'On approval' }).click();
  await expect(visibleText(page, 'Register unreachable')).toBeVisible();
  await expect(field(page, 'Search on-approval pieces…')).toHaveValue('');
  // Each list has its own filters, so neither the text nor the year may follow to the other tab.
  expect(lastQuery('/visione')).not.toHaveProperty('year');
  await expectAccessible(page);
});

test('a proforma that the office has changed is sent as it shows', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('vikram', { edition, route: 'ProformaInvoice', params: { id: 4102 } });
  await expect(page.getByText('€ 1,400.00').first()).toBeVisible();
  // Installed after the first view has loaded. From then on the shop's real answer is passed on
  // with another amount, as if the office had edited the proforma.
  await page.route('**/4102/invoice*', async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll('1,400.00', '1,250.00');
    await route.fulfill({ response, body });
  });
  // Moves the page's clock a day ahead, so that the copy loaded before is old when the app returns
  // to the foreground.
  await page.clock.setFixedTime(Date.now() + 24 * 60 * 60_000);
  await device.emit('app', 'foreground');
  await expect(page.getByText('€ 1,250.00').first()).toBeVisible();
  await button(page, 'Download PDF').click();
  // The printed document has to carry the amount on the screen, not the one that was loaded first.
  // Searching the log as one text avoids depending on its structure.
  await expect.poll(async () => JSON.stringify(await device.log('print'))).toContain('1,250.00');
});

/*
 * Drives the account screens in a browser page against a sample shop, and checks both what the
 * page shows and what the shop received or stored. Each test opens the app as a named user and
 * scripts the shop's coming answers with `shop.next`, which has to happen before the tap that
 * sends the request. Answers can fail, arrive broken or be held by a promise, so that a test can
 * act while a request is under way. The tests also change the shop's state directly, as another
 * phone or a colleague would, and reach the phone's storage, notifications and back key through
 * `device`.
 */
import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAccessible,
  field,
  heading,
  nextTap,
  openTab,
  signIn,
  test,
  visibleText,
} from './fixtures';
import { rightsOf } from '../sample/account/rights';
import { addressesOf } from '../sample/routes/addresses';
import { pagesOf } from '../sample/routes/pages';
import type { Shop } from '../sample/server';

const ACCOUNT_TAB = { route: 'Main', params: { tab: 'account' } };

/**
 * Bodies of the recorded POSTs in the order they were made, refused ones included: after one
 * failed save and one retry, the retry is at index 1. The path is matched by its end, so callers
 * leave out the common prefix.
 */
const posted = (shop: Shop, path: string) =>
  shop.requests
    .filter((request) => request.method === 'POST' && request.path.endsWith(path))
    .map(({ body }) => body);

test('the account tab shows the ledger; an appearance is stored only once applied', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  // The amounts cover two formats: 1234.5 has to appear grouped and with two decimals as
  // ₹1,234.50, and 0 has to appear as ₹0.00 instead of being left out.
  const money = { total: null, outstanding: 1234.5, overdue: 0, currency: '₹' };
  // Answers up to five requests alike, so that a repeated load of the tab doesn't replace these
  // amounts with the shop's own.
  shop.next('/api/custapp/me/status', { body: { success: true, money }, times: 5 });
  await openAs('thomas', ACCOUNT_TAB);
  await expect(visibleText(page, 'Hello, Thomas Berg')).toBeVisible();
  await expect(visibleText(page, '₹1,234.50')).toBeVisible();
  await expect(button(page, /Overdue ₹0.00/)).toBeVisible();
  await expectAccessible(page);

  await button(page, 'Appearance').click();
  await button(page, 'Ruby Red').click();
  await expect(visibleText(page, 'CURRENT PREVIEW · Ruby Red')).toBeVisible();
  // Cancelling has to drop the previewed preset. The dialog is opened again to see that the
  // preview is back at the signature theme, and the storage is read to see that trying a preset
  // wrote nothing.
  await button(page, 'Cancel').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, 'Appearance').click();
  await expect(visibleText(page, 'CURRENT PREVIEW · QUENZA Signature')).toBeVisible();
  expect(await device.read('qv_theme')).toBeNull();

  await button(page, 'Emerald Green').click();
  await button(page, 'Dark').click();
  await button(page, 'Larger').click();
  await button(page, 'Apply appearance').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // Read once, without polling: the choice has to be stored by the time the dialog is gone. If
  // nothing was stored, `JSON.parse` throws on the empty text and the test fails here.
  expect(JSON.parse((await device.read('qv_theme')) ?? '')).toMatchObject({
    preset: 'emerald-green',
    mode: 'dark',
    scale: 1.05,
  });
});

test('the hub leads to the voice language, the profile and the password', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('anaya', { route: 'AccountHub' });
  await button(page, /^Voice Language/).click();
  await page.getByRole('radio', { name: /Hindi/ }).click();
  // The tap returns before the choice is written, so the storage is polled.
  await expect.poll(() => device.read('qv_cust_voice_lang')).toBe('hi-IN');
  // Anaya isn't an administrator. A count of 0 would also hold on a screen that hasn't rendered
  // yet, but the tap on Voice Language has already shown that the hub is there.
  await expect(button(page, /^User Access/)).toHaveCount(0);

  await button(page, /^Edit Profile/).click();
  await field(page, 'Full Name').fill(' Anaya M. Mehta ');
  // Without `times` the scripted answer serves one request, so the second tap on the same button
  // reaches the shop's normal handling. The form has to keep its text in between, as nothing is
  // typed again.
  shop.next('/api/custapp/auth/profile', { status: 503 });
  await button(page, 'Save profile').click();
  await expect(visibleText(page, 'The shop answers 503.')).toBeVisible();
  await button(page, 'Save profile').click();
  await expect(visibleText(page, 'Profile updated ✓')).toBeVisible();
  // Index 0 is the save that got the 503, index 1 the retry. The blanks typed around the name must
  // be gone from what is sent.
  expect(posted(shop, '/auth/profile')[1]).toMatchObject({ name: 'Anaya M. Mehta' });

  await page.getByRole('tab', { name: 'Password' }).click();
  await field(page, 'Current Password').fill('brilliant');
  await field(page, 'New Password').fill('Cushion-cut 8');
  await expect(visibleText(page, 'Password Strength: Strong')).toBeVisible();
  await field(page, 'Confirm New Password').fill('Cushion-cut 8');
  // The shop changes the password, but its answer arrives broken. The app can't know the outcome,
  // so it has to say that the password may have been saved instead of reporting a plain failure.
  shop.next('/api/custapp/auth/change-password', { garble: 'cut' });
  await button(page, 'Update Password').click();
  await expect(visibleText(page, /your new password may have been saved/)).toBeVisible();
  // The shop already has the new password, so that is now the current one. Both fields for the new
  // password still hold their text, and the second update passes with the same value in all three.
  await field(page, 'Current Password').fill('Cushion-cut 8');
  await button(page, 'Update Password').click();
  await expect(page.getByRole('heading', { name: 'Profile & Settings' })).toBeVisible();
  await expect(visibleText(page, 'Anaya M. Mehta')).toBeVisible();
  expect(shop.state.customerWith('anaya@mehta.example')?.password).toBe('Cushion-cut 8');
});

test('what another phone has changed since outlasts an edit', async ({ page, openAs, shop }) => {
  // Looks the customer up again at each call, so that it reads the shop's present record.
  const anaya = () => shop.state.customerWith('anaya@mehta.example')!;
  await openAs('anaya', { route: 'EditProfile' });
  await field(page, 'City').fill('Surat');
  // The form was filled with the old phone number before this change. The save has to send the
  // edited city along with the shop's newer phone, not the number that the form loaded.
  Object.assign(anaya(), { phone: '9999900000' });
  await button(page, 'Save profile').click();
  await expect(visibleText(page, 'Profile updated ✓')).toBeVisible();
  expect(posted(shop, '/auth/profile')[0]).toMatchObject({ city: 'Surat', phone: '9999900000' });

  await page.getByRole('tab', { name: 'Addresses' }).click();
  await button(page, /^Edit address for/)
    .first()
    .click();
  await field(page, 'City').fill('Surat');
  // The first address in the shop's list, the same one whose edit form is open. Its phone changes
  // behind the form, and the next list that the app fetches carries the new number.
  const [home] = addressesOf(shop.state, anaya());
  home!.phone = '9999900000';
  // Some servers' lists have no `success`.
  shop.next(/^GET .*\/addresses/, { body: { addresses: [{ ...home }] } });
  await button(page, 'Save Address').click();
  await expect(visibleText(page, 'Address saved')).toBeVisible();
  // Compares the very record taken before the save, so both the typed city and the phone changed
  // meanwhile must have ended up in it.
  expect(home).toMatchObject({ city: 'Surat', phone: '9999900000' });
});

test('an address survives a failed save, and can be deleted', async ({ page, openAs, shop }) => {
  await openAs('layla', { route: 'Addresses' });
  await button(page, 'Add Address').click();
  // Saving the empty form has to stop at the app's own check, with the form still open for the
  // entries below.
  await button(page, 'Save Address').click();
  await expect(visibleText(page, 'Name, address & city are required')).toBeVisible();
  await field(page, 'Full name').fill('Layla');
  await field(page, 'Address line 1').fill('Gold Souk 12');
  await field(page, 'City').fill('Dubai');
  // A tap beside the form and a swipe on its title keep what was typed.
  await page.mouse.click(5, 5);
  // The swipe starts inside the title, 20 px from its left and 10 px below its top, and ends 400
  // px below the title's top edge. The intermediate steps make it a drag with several moves
  // instead of one jump.
  const title = (await page.getByRole('heading', { name: 'Add Address' }).boundingBox())!;
  await page.mouse.move(title.x + 20, title.y + 10);
  await page.mouse.down();
  await page.mouse.move(title.x + 20, title.y + 400, { steps: 5 });
  await page.mouse.up();
  shop.next(/^POST .*\/addresses/, { status: 500 });
  await button(page, 'Save Address').click();
  await expect(visibleText(page, 'Could not save address. Please try again.')).toBeVisible();
  // Nothing is typed again before this tap, so the address that appears proves that the form
  // outlived the tap beside it, the swipe and the 500.
  await button(page, 'Save Address').click();
  await expect(visibleText(page, 'Gold Souk 12, Dubai, India')).toBeVisible();

  await button(page, 'Delete address for Layla').click();
  // The shop deletes the address, but the answer is cut. The app reports a failure, and after
  // Cancel the list is nevertheless empty, because it has to show what the shop has and not what
  // the app assumed.
  shop.next(/^DELETE .*\/addresses/, { garble: 'cut' });
  await button(page, 'Delete').click();
  await expect(visibleText(page, 'Could not remove address. Please try again.')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(visibleText(page, 'No saved addresses yet.')).toBeVisible();
});

test("an administrator's change reaches that user, and a late response nobody else", async ({
  device,
  page,
  openAs,
  shop,
}) => {
  await openAs('vikram', { route: 'AccountHub' });
  await button(page, /^User Access/).click();
  // The promise's executor runs at once, so `release` is the real resolver before any request is
  // made. The empty function just gives the variable a value that the compiler accepts.
  let release = () => {};
  shop.next('/api/custapp/app-users/122/screens', {
    hold: new Promise<void>((resolve) => (release = resolve)),
  });
  const editor = page.getByRole('dialog');
  // Registered before the response can arrive, since Playwright reports just the responses that
  // come after the call. User 122 is Kavita, whose rights are still loading when Thomas's editor
  // opens.
  const late = page.waitForResponse(/app-users\/122\/screens/);
  await button(page, /^Kavita Joshi/).click();
  await button(editor, 'Go back').click();
  await button(page, /^Thomas Berg/).click();
  const quotations = editor.getByRole('checkbox', { name: /My Quotations/ });
  // Two taps take this right to "forced off", one before and one after Kavita's late answer. Had
  // that answer reset the choice in Thomas's editor, the second tap would end a step short.
  await quotations.click();
  release();
  await late;
  await quotations.click();
  await expect(quotations).toContainText('forced off');
  let refuse = () => {};
  const hold = new Promise<void>((resolve) => (refuse = resolve));
  shop.next(/^POST .*\/app-users\/\d+\/screens/, { status: 409, hold });
  await button(editor, 'Save & notify').click();
  // The back key is pressed while the save is still held. The editor has to stay, so that the
  // choice is still there when the refusal arrives and can be saved again.
  await device.back();
  refuse();
  await dismissAlert(page, 'Could not save.');
  await expect(quotations).toContainText('forced off');
  // Meanwhile a colleague has changed the rest.
  const { overrides } = rightsOf(shop.state);
  const thomas = shop.state.customerWith('thomas@berg.example')!;
  // Written straight into the shop, next to the overrides that Thomas may already have. The editor
  // doesn't know of it and must not undo it when it saves.
  overrides.set(thomas.id, { ...overrides.get(thomas.id), compare: false });
  thomas.phone = '+49 30 5557788';
  await button(editor, 'Save & notify').click();
  // One override comes from the editor and one from the colleague: 1 + 1 = 2 custom. Sending the
  // editor's whole old set would have lost the second. The list lies behind the open editor, hence
  // attached and not visible.
  await expect(page.getByText('thomas@berg.example · 2 custom')).toBeAttached();
  await expect(quotations).toContainText('forced off');
  await expect(field(page, 'Phone')).toHaveValue('+49 30 5557788');

  await button(editor, 'Go back').click();
  await nextTap(page);
  await button(page, 'Go back').click();
  await device.emit('notifications', 'received', { title: 'For Vikram', data: {} });
  await expect(page.getByText('For Vikram')).toBeVisible();
  await button(page, 'Log out').click();
  await expect(button(page, 'Login')).toBeVisible();
  // `isVisible` looks once, without waiting. An expectation that retries would also pass if the
  // banner stayed for the next person and then vanished by itself.
  expect(await page.getByText('For Vikram').isVisible()).toBe(false);
  await signIn(page, 'thomas@berg.example');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await device.emit('notifications', 'tapped', { screen: 'Main', tab: 'account' });
  // Waits until the tab has its buttons. Otherwise the check for a missing quotation button would
  // pass on a tab that is still loading.
  await expect(button(page, 'My PO')).toBeVisible();
  await expect(button(page, /Quotation/)).toHaveCount(0);
});

test("a user's rights are not saved as the next person on the phone", async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('vikram', { route: 'UserAccess' });
  const editor = page.getByRole('dialog');
  await button(page, /^Thomas Berg/).click();
  await expect(editor.getByRole('checkbox', { name: /My Quotations/ })).toBeVisible();
  let release = () => {};
  // Holds the first POST of the save. The rights themselves go in a later request, to a path
  // ending in `/screens`, which the app must not send once somebody else has signed in.
  shop.next(/^POST .*\/app-users/, { hold: new Promise<void>((resolve) => (release = resolve)) });
  // A predicate instead of a pattern, because the same path is also read with GET and just the
  // POST matters here.
  const saved = page.waitForResponse(
    (response) => response.url().includes('/app-users') && response.request().method() === 'POST',
  );
  await button(editor, 'Save & notify').click();
  // Refuses these requests until `restore` is called. Opening the login history then ends Vikram's
  // session while his save is still pending. The refusal has to be lifted before Anyone signs in
  // again.
  const restore = shop.next(/login-history|auth\/me/, { status: 401, times: Infinity });
  await device.emit('notifications', 'tapped', { screen: 'LoginHistory' });
  await expect(button(page, 'Login')).toBeVisible();
  restore();
  await signIn(page);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  release();
  await saved;
  // Using the app a little longer gives a wrong follow-up request time to be recorded before the
  // list is found empty. The empty alert log shows that the next person isn't told about the
  // previous one's save either.
  await openTab(page, 'More');
  expect(posted(shop, '/screens')).toEqual([]);
  expect(await device.log('alerts')).toEqual([]);
});

test('reminders can be saved only once loaded; the device is registered only when accepted', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  shop.next('/api/custapp/notify-prefs', { status: 500 });
  await openAs('anaya', { route: 'NotificationSettings' });
  await expect(visibleText(page, 'Reminder settings are not available')).toBeVisible();
  // Saving settings that never loaded would replace the stored ones with defaults, so the button
  // stays disabled until a retry has succeeded.
  await expect(button(page, 'Save settings')).toBeDisabled();
  await button(page, 'Retry').click();
  await field(page, 'Custom (minutes)').first().fill('90');
  await button(page, 'Save settings').click();
  // Arrays must match in length, so this expects exactly one POST with three preferences. The
  // empty objects accept whatever the other two contain.
  await expect
    .poll(() => posted(shop, '/notify-prefs'))
    .toMatchObject([{ prefs: [{ type: 'appointment', lead_minutes: 90 }, {}, {}] }]);

  await device.answer('notifications', 'permission', 'granted');
  // The phone grants the permission, but the shop fails to register the device. The screen may
  // report success just after the second tap, when the shop has stored the token that the phone
  // holds.
  shop.next('/api/custapp/push/register', { status: 500 });
  await button(page, /^Enable on this device/).click();
  await expect(visibleText(page, /^Permission denied, so this device/)).toBeVisible();
  await button(page, /^Enable on this device/).click();
  await expect(visibleText(page, 'This device is registered for notifications.')).toBeVisible();
  expect(shop.state.devices.has((await device.read('qv_push_token')) ?? '')).toBe(true);

  await nextTap(page);
  await page.getByRole('switch', { name: 'Help improve the app' }).click();
  await expect.poll(() => device.read('act_consent')).toBe('granted');
});

test('a notification leads to the orders once it is marked read', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('thomas', { route: 'Notifications' });
  shop.next(/^POST .*\/notifications/, { status: 500 });
  await button(page, /^Your parcel is on its way/).click();
  await expect(
    visibleText(page, 'Could not update notifications. Please try again.'),
  ).toBeVisible();
  // The count must not drop for a notification that the shop failed to mark, and the app stays on
  // this screen. The next tap succeeds and leads on to the orders.
  await expect(visibleText(page, '3 new')).toBeVisible();
  await button(page, /^Your parcel is on its way/).click();
  await expect(heading(page, 'My Orders')).toBeVisible();
  await device.emit('notifications', 'tapped', { screen: 'Notifications' });
  await button(page, /^Payment received/).click();
  await expect(heading(page, 'My Orders')).toBeVisible();
});

test("a page can't read the app's storage, opens links outside, and leads to the contact form", async ({
  page,
  openAs,
  shop,
  device,
}) => {
  // Added before the app loads the page. In a sandboxed frame of a foreign origin, reaching for
  // the parent's storage throws and the word is written. If the access worked, nothing would
  // appear and the test would fail.
  pagesOf(shop.state)[0]!.body +=
    `<script>try { parent.localStorage.length } catch { document.write('Sandboxed') }</script>`;
  await openAs('thomas', { route: 'Page' });
  await button(page, 'Shipping & Returns').click();
  const body = page.frameLocator('iframe');
  await expect(body.getByText('Sandboxed')).toBeVisible();
  await body.getByRole('link').click();
  // The tap must hand the address to the phone instead of navigating inside the frame. The log is
  // turned into text, so the check doesn't depend on the shape of its entries.
  await expect
    .poll(async () => JSON.stringify(await device.log('links')))
    .toContain('mailto:care@house.example');

  await button(page, 'Need help? Contact us').click();
  await button(page, 'Payment & EMI').click();
  await expect(field(page, 'How can we help?')).toBeInViewport();
  await button(page, 'Send Message').click();
  await expect(visibleText(page, 'Message sent')).toBeVisible();
  // Nothing was typed into the form: the name comes from the account and the message from the
  // topic tapped before. The single element also proves that the message was sent once.
  expect(posted(shop, '/contact')).toMatchObject([
    { name: 'Thomas Berg', message: 'I need help with: Payment & EMI.', source: 'app_contact' },
  ]);
});

test('a group outlasts a refusal and is created; a refused removal says so', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('vikram', { route: 'UserAccess' });
  await button(page, /^Marta Costa/).click();
  await expect(page.getByRole('checkbox', { name: /Compare/ })).toBeVisible();
  await button(page.getByRole('dialog'), 'Go back').click();
  await page.getByRole('link', { name: '+ New group' }).click();
  await field(page, 'Group name').fill('Overseas');
  await page.getByRole('checkbox', { name: 'Compare' }).click();
  let refuse = () => {};
  const hold = new Promise<void>((resolve) => (refuse = resolve));
  shop.next(/^POST .*app-user-groups/, { status: 409, hold });
  await button(page, 'Save group').click();
  // As with the rights editor, the back key during a pending save must not close the form, or the
  // typed name would be lost when the 409 arrives.
  await device.back();
  refuse();
  await dismissAlert(page, 'The shop answers 409.');
  await expect(field(page, 'Group name')).toHaveValue('Overseas');
  await button(page, 'Save group').click();
  await button(page, 'Overseas 1').click();

  shop.next(/^DELETE .*app-user-groups/, { status: 409 });
  await button(page, 'Remove').click();
  // Removing asks for confirmation first, so the refused request goes out after this answer.
  await answerAlert(page, 'Remove');
  await expect(visibleText(page, 'The shop answers 409.')).toBeVisible();
});

// Each row holds a route, the endpoint it loads from, and a text that appears once the load
// succeeds. `as const` keeps the route names as literal types. Another screen with the same retry
// behaviour needs one more row.
for (const [route, path, content] of [
  ['Rewards', '/loyalty', '1,840'],
  ['ReferEarn', '/referrals', 'ANAYA101'],
  ['Emi', '/emi-options', 'Meridian Bank'],
  ['LoginHistory', '/auth/login-history', 'Fingerprint'],
] as const) {
  test(`${route} offers a retry after a failed load`, async ({ page, openAs, shop }) => {
    // Fails the first load alone, so the tap on Retry gets the sample shop's real data.
    shop.next(`/api/custapp${path}`, { status: 400 });
    await openAs('anaya', { route });
    await expect(visibleText(page, 'The shop answers 400.')).toBeVisible();
    await button(page, /^Retry/).click();
    await expect(visibleText(page, content)).toBeVisible();
  });
}

test('deleting the account takes the password, and signs out', async ({ page, openAs, shop }) => {
  await openAs('thomas', { route: 'DeleteAccount' });
  await field(page, 'Account password').fill('wrong');
  // Lower case and surrounding blanks have to be accepted: the complaint that follows is about the
  // password, not about this field.
  await field(page, 'Deletion confirmation').fill(' delete ');
  await button(page, 'Delete My Account').click();
  await expect(visibleText(page, 'Your password is not correct.')).toBeVisible();
  await field(page, 'Account password').fill('brilliant');
  // A gateway timeout leaves open whether the deletion happened. The app has to say so and stay
  // signed in, so that the user can try again with the same entries.
  shop.next(/delete-account/, { status: 504, body: {} });
  await button(page, 'Delete My Account').click();
  await dismissAlert(page, 'may have been deleted already');
  await button(page, 'Delete My Account').click();
  await expect(button(page, 'Login')).toBeVisible();
  expect(shop.state.customerWith('thomas@berg.example')).toBeUndefined();
});

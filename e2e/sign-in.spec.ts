/*
 * Walks through the ways into the app: password, code by phone, registration, reset by mail, and a
 * sign-in demanded in the middle of something else. The sample shop runs within the test's reach,
 * so codes are read from `shop.state.messages`, and `shop.requests` shows what the app sent.
 * `device` plays the phone, with its back key and its notifications. Several tests press back
 * after signing in, to see which screens were left underneath.
 */
import type { Page } from '@playwright/test';

import { button, expect, expectAccessible, field, signIn, test, visibleText } from './fixtures';

/**
 * Passes over alert elements without text, which would otherwise make the locator match more than
 * one element or an empty one.
 */
const refusal = (page: Page) => page.getByRole('alert').filter({ hasText: /./ });
/**
 * Returns the pending expectation, so a call without `await` would check nothing in time.
 */
const arrived = (page: Page) => expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

test('a customer signs in from the keyboard, and there is nothing to go back to', async ({
  page,
  open,
  device,
  shop,
}) => {
  await open();
  const email = field(page, 'Email or mobile number');
  const password = field(page, 'Password');
  // Password managers go by these two values when they fill in or save an account.
  await expect(email).toHaveAttribute('autocomplete', 'username');
  await expect(password).toHaveAttribute('autocomplete', 'current-password');
  await expectAccessible(page);

  // The blanks around the address must be gone from the request that is checked at the end.
  await email.fill(' anaya@mehta.example ');
  await email.press('Enter');
  await expect(password).toBeFocused();
  // The password is still empty, so the form has to refuse by itself and mark the field.
  await password.press('Enter');
  await expect(refusal(page)).toHaveText(/Please enter email and password/);
  await expect(password).toHaveAttribute('aria-invalid', 'true');
  await password.fill('brilliant');
  await password.press('Enter');

  await arrived(page);
  await device.back();
  await arrived(page);
  const sent = shop.requests.filter(({ path }) => path.endsWith('/auth/login'));
  // Compares the whole list: a single login request also proves that the attempt without a
  // password was never sent.
  expect(sent.map(({ body }) => body)).toEqual([
    expect.objectContaining({ email: 'anaya@mehta.example', role: 'customer' }),
  ]);
});

test('a refusal stands above the button, and the next attempt counts', async ({ page, open }) => {
  await open();
  await signIn(page, 'anaya@mehta.example', 'guessed');
  await expect(refusal(page)).toHaveText(/Incorrect email or password/);
  await signIn(page, 'priya@nair.example');
  // Each refusal here has its own wording, so the check can't pass on the one left by the attempt
  // before.
  await expect(refusal(page)).toHaveText(/waiting for admin approval/);
  await expectAccessible(page);

  await page.context().setOffline(true);
  await signIn(page);
  await expect(refusal(page)).toHaveText(/Network error/);
  await page.context().setOffline(false);
  // Only the button is pressed: the form must have kept its entries through the failure.
  await button(page, 'Login').click();
  await arrived(page);
});

test('the back key closes a dialog on the first screen', async ({ page, open, device }) => {
  await open();
  await page.getByText('Mobile Number').click();
  const dialog = page.getByRole('dialog', { name: 'Mobile Login' });
  await expect(dialog).toBeVisible();
  // Also during its entrance animation.
  await device.back();
  await expect(dialog).toBeHidden();
  await expect(field(page, 'Email or mobile number')).toBeVisible();
});

test('a code by phone expires; a new one signs in', async ({ page, open, shop }) => {
  await open();
  await page.getByText('Mobile Number').click();
  const number = field(page, 'Enter mobile number');
  const code = field(page, '6-digit code');
  await expect(number).toBeFocused();
  await expectAccessible(page);

  // A function, because the second code arrives later and the newest message has to be looked up
  // each time.
  const lastCode = () => shop.state.messages.at(-1)?.code ?? '';
  // As pasted from a contact, and typed on a Hindi keyboard.
  await number.fill('\u202a98200 ११२२३\u202c');
  // The invisible direction marks are dropped and the Devanagari digits become 11223, while the
  // space may stay.
  await expect(number).toHaveValue('98200 11223');
  await number.press('Enter');
  await expect(code).toBeFocused();
  await expect(code).toHaveAttribute('autocomplete', 'one-time-code');
  await code.fill(lastCode());
  // Moves the shop's clock on by six minutes, past the life of the code, without waiting.
  shop.state.advanceClock(6 * 60_000);
  await button(page, 'Verify & Continue').click();
  await expect(refusal(page)).toHaveText(/Invalid or expired code/);

  await page.getByText('Change number / Resend code').click();
  await expect(number).toHaveValue('98200 11223');
  await button(page, 'Send Code').click();
  // The expired code must be cleared, or the new one would have to be typed over it.
  await expect(code).toHaveValue('');
  // `$&` stands for the three characters matched, so `123456` becomes `123 456`. The field must
  // accept a code that is grouped like this.
  await code.fill(lastCode().replace(/^.../, '$& '));
  await code.press('Enter');
  await arrived(page);
});

test('a new customer corrects a taken address, and then waits for approval', async ({
  page,
  open,
}) => {
  await open();
  await page.getByText('Create Account').click();
  await field(page, 'Enter your full name').fill('Meera Shah');
  const email = field(page, 'Enter your email address');
  await expect(email).toHaveAttribute('autocomplete', 'username');
  // This address already belongs to a customer, which the shop finds out only when the form is
  // sent.
  await email.fill('anaya@mehta.example');
  await field(page, 'Enter your mobile number').fill('9820099887');
  await field(page, 'Password').fill('brilliant');
  await field(page, 'Confirm your password').fill('brilliant');
  await expectAccessible(page);

  await page.getByText('Privacy Policy').click();
  await expect(page.getByText('1. The information we collect')).toBeVisible();
  await expect(page.getByRole('dialog', { name: 'Privacy Policy' })).toBeVisible();
  await expectAccessible(page);
  // Agreeing closes the policy, and the form is sent without being filled in again, so its entries
  // must outlast the dialog.
  await button(page, 'I Agree & Continue').click();
  await button(page, 'Create Account').click();
  await expect(refusal(page)).toHaveText(/An account with this email already exists/);

  // Only the address and the number are replaced; the name, both passwords and the consent must
  // still be there after the refusal.
  await email.fill('meera@shah.example');
  await field(page, 'Enter your mobile number').fill('9820099888');
  await button(page, 'Create Account').click();
  await expect(page.getByText('meera@shah.example')).toBeVisible();
  await button(page, 'Go to Sign In').click();
  await signIn(page, 'meera@shah.example');
  // An unknown account would be refused as incorrect, so this answer shows that the registration
  // reached the shop.
  await expect(refusal(page)).toHaveText(/waiting for admin approval/);
});

test('a forgotten password is replaced by the code that came by mail', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await page.getByText('Forgot Password?').click();
  await field(page, 'Enter your email address').fill('anaya@mehta.example');
  await expectAccessible(page);
  // A server in test mode returns the code in its response, which must not be shown.
  shop.next('POST /api/custapp/auth/forgot', { body: { success: true, dev_otp: '314159' } });
  await button(page, 'Send Code').click();
  const code = field(page, '6-digit code');
  // The field is checked apart from the text, since `getByText` doesn't look at what is typed in a
  // field.
  await expect(code).toHaveValue('');
  await expect(page.getByText('314159')).toHaveCount(0);
  await expectAccessible(page);

  await page.getByText('Resend code').click();
  // The first request got the prepared answer and left no message, so a count of 1 means that the
  // repeated one reached the shop.
  await expect.poll(() => shop.state.messages.length).toBe(1);
  await field(page, 'New password').fill('more brilliant');
  await code.fill('000000');
  await button(page, 'Reset Password').click();
  await expect(refusal(page)).toHaveText(/wrong or has expired/);
  // Only the code is replaced: the new password must survive the refusal. The reset then signs in
  // by itself.
  await code.fill(shop.state.messages[0]?.code ?? '');
  await button(page, 'Reset Password').click();
  await arrived(page);
});

test('a notification that started the app waits for the required sign-in', async ({
  page,
  open,
  device,
}) => {
  // The notice is there before anybody is signed in, so the app has to remember it, and afterwards
  // put the piece above the main screen.
  await open({ launch: { notice: { screen: 'Product', id: 1001 } } });
  await signIn(page);
  await expect(button(page, 'Share piece')).toBeVisible();
  await device.back();
  await arrived(page);
});

test('signing in from a screen leaves only the main screen', async ({
  page,
  open,
  device,
  shop,
}) => {
  // Has to be set before the app opens, as this decides whether it starts with the sign-in screen.
  shop.state.config.app.login_required = false;
  await open();
  await arrived(page);
  await device.emit('notifications', 'tapped', { screen: 'Addresses' });
  await button(page, 'Sign In').click();
  await signIn(page);
  await arrived(page);
  // Neither the sign-in nor the screen that asked for it may be left underneath.
  await device.back();
  await arrived(page);
});

test('an order form that needs a sign-in is there again after it, but not for somebody else', async ({
  page,
  open,
  device,
  shop,
}) => {
  shop.state.config.app.login_required = false;
  const items = [{ id: 1077, name: 'Halo ring', price: 1250, qty: 1 }];
  // A locator looks for its element only when it is used, so it can be made before the form
  // exists.
  const note = field(page, 'Add a note for this document…');
  // Leaves the form in a state that its `items` alone can't give back: quantity 2 instead of 1,
  // and a note. The last click is what asks for the sign-in.
  const fillIn = async () => {
    await device.emit('notifications', 'tapped', { screen: 'SalesDocBuilder', items });
    await button(page, 'Increase quantity of Halo ring').click();
    await note.fill('By June');
    await button(page, 'Generate Quotation').click();
  };
  await open();
  await arrived(page);
  await fillIn();
  await signIn(page, 'thomas@berg.example');
  await expect(note).toHaveValue('By June');
  await button(page, 'Generate Quotation').click();
  await expect(page.getByText('Items (1)')).toBeVisible();
  const sent = shop.requests.findLast(({ path }) => path.endsWith('/quotations'));
  // Quantity 2 proves that the form itself was kept, not built again from the notification.
  expect(sent?.body).toMatchObject({ items: [{ qty: 2 }], notes: 'By June' });

  await device.emit('notifications', 'tapped', { screen: 'Main', tab: 'account' });
  await button(page, 'Logout').click();
  await expect(button(page, 'Login')).toBeVisible();
  await fillIn();
  await signIn(page);
  await arrived(page);
  // The main screen is awaited first; before that, the note could be missing merely because the
  // sign-in was still on top.
  await expect(note).toHaveCount(0);
});

test('an order form outlasts the session that ends when it is sent', async ({
  page,
  openAs,
  shop,
}) => {
  const items = [{ id: 1077, name: 'Halo ring', price: 1250, qty: 1 }];
  const note = field(page, 'Add a note for this document…');
  await openAs('thomas', { route: 'SalesDocBuilder', params: { items } });
  await note.fill('By June');
  // The order is refused, and so is the question who is signed in, so the app has to take the
  // session as over.
  shop.next('POST /api/custapp/quotations', { status: 401 });
  shop.next('/api/custapp/auth/me', { status: 401 });
  await button(page, 'Generate Quotation').click();
  await expect(button(page, 'Login')).toBeVisible();
  // The sign-in is required here, so there must be no way round it back to the form.
  await expect(button(page, 'Go back')).toHaveCount(0);
  await signIn(page, 'thomas@berg.example');
  await expect(note).toHaveValue('By June');
});

test('an order form that is sent under another screen gives way to its document', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  const items = [{ id: 1077, name: 'Halo ring', price: 1250, qty: 1 }];
  let release = () => {};
  // A promise runs its function at once, so `release` is the true one before the next line. Until
  // it is called, the shop holds back its answer to the order.
  const hold = new Promise<void>((resolve) => (release = resolve));
  shop.next('POST /api/custapp/quotations', { hold });
  await openAs('thomas', { route: 'SalesDocBuilder', params: { items } });
  await button(page, 'Generate Quotation').click();
  await device.emit('notifications', 'tapped', { screen: 'Contact' });
  const question = field(page, 'How can we help?');
  await expect(question).toBeVisible();
  release();
  await expect(visibleText(page, 'Quotation created')).toBeVisible();
  // The finished order must not push away the screen that the user has moved on to.
  await expect(question).toBeVisible();
  // The document has taken the form's place below: the first back shows it, the second the main
  // screen, and the form doesn't come up in between.
  await device.back();
  await expect(page.getByText('Items (1)')).toBeVisible();
  await device.back();
  await arrived(page);
});

test('a provider that is not set up says what to use instead', async ({ page, open }) => {
  await open();
  await button(page, 'Google').click();
  const alert = page.getByRole('alertdialog', { name: 'Google Sign-In' });
  await expect(alert).toContainText('please use Mobile Number or email login.');
});

/*
 * Moves through the app by the dock, the back key, the browser's history and tapped notifications,
 * and checks which screen is on top and what it has kept. A notification is sent through the
 * device shim, as if the phone had delivered it. The order of the steps matters, because each step
 * back undoes the latest one still open. Many checks therefore build up a stack of screens first
 * and then take it down one by one.
 */
import {
  button,
  expect,
  expectAccessible,
  field,
  heading,
  openStock,
  signIn,
  tab,
  tabPanel,
  test,
} from './fixtures';

test('the dock leads from tab to tab, and the back key home', async ({ page, open, device }) => {
  await open();
  await signIn(page);
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');
  await expectAccessible(page);

  await tab(page, 'More').click();
  await expect(tabPanel(page, 'More')).toBeVisible();
  await expect(tabPanel(page, 'Home')).toBeHidden();
  await device.back();
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');

  // The dock has no room for the account beside the contact button.
  await page.getByRole('button', { name: 'Your account' }).click();
  await expect(tabPanel(page, 'Account')).toBeVisible();
  // The account has a panel but no tab of its own, so none is marked as selected.
  await expect(page.getByRole('tab', { selected: true })).toHaveCount(0);
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(page.getByLabel('Password', { exact: true })).toBeVisible();
});

test('a tab starts afresh each time it is selected', async ({ page, open, device }) => {
  await open();
  await signIn(page);
  await tab(page, 'Collection').click();
  const stock = tabPanel(page, 'Collection');
  await field(page, 'Search collection').fill('ring');
  await field(page, 'Search collection').press('Enter');
  await stock.getByRole('checkbox', { name: 'Select' }).first().click();
  await expect(page.getByText('1 selected')).toBeVisible();
  await device.back();
  // Looks for the element itself. A query by role skips hidden elements, so it couldn't tell a
  // panel that was removed from one that is merely hidden.
  await expect(page.locator('[role=tabpanel][aria-label=Collection]')).toHaveCount(0);
  await tab(page, 'Collection').click();
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  await expect(field(page, 'Search collection')).toHaveValue('');
  await expect(page.getByText('1 selected')).toBeHidden();
});

test('a notification leads back to the main screen, on another tab', async ({
  page,
  open,
  device,
}) => {
  await open();
  await signIn(page);
  await page.getByRole('button', { name: 'Chat with us' }).click();
  await expect(tab(page, 'Home')).toBeHidden();
  await device.emit('notifications', 'tapped', { screen: 'Main', tab: 'Wishlist' });
  await expect(tabPanel(page, 'Wishlist')).toBeVisible();
  await device.back();
  await expect(tabPanel(page, 'Home')).toBeVisible();
});

test('the browser’s Back acts as the back key, and leaves the app once nothing is open', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('anaya');
  // Each press allows for one of the quick steps back below.
  await tab(page, 'Home').click();
  const stock = await openStock(page);
  await button(stock, /^Sort/).click();
  const sheet = page.getByRole('dialog', { name: 'Sort by' });
  await expect(sheet).toBeVisible();
  // Two screens open above the sheet, which must hide but stay open below them. From here the way
  // back is Contact, Addresses, the sheet, the stock and Home.
  for (const screen of ['Addresses', 'Contact']) {
    await device.emit('notifications', 'tapped', { screen });
    await expect(sheet).toBeHidden();
  }
  await expect(heading(page, 'Contact Us')).toBeVisible();

  await page.goBack();
  await expect(heading(page, 'Saved Addresses')).toBeVisible();
  await page.goBack();
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toBeHidden();
  // Forward must not bring the sheet back: the stock stays, and the next step back leads Home.
  await page.goForward();
  await expect(stock).toBeVisible();
  await page.goBack();
  await expect(tabPanel(page, 'Home')).toBeVisible();
  await page.goBack();
  // The blank page is where the browser tab began, before the app was loaded.
  await expect(page).toHaveURL('about:blank');
});

test('Escape acts as the back key, but not one that closed the browser’s find bar', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('anaya', { route: 'Addresses' });
  await expect(heading(page, 'Saved Addresses')).toBeVisible();
  // All that the page gets of the latter.
  await page.keyboard.up('Escape');
  // Had the lone key-up gone a step back, Addresses would be closed by now, and the last check
  // would not find it below Contact.
  await device.emit('notifications', 'tapped', { screen: 'Contact' });
  await expect(heading(page, 'Contact Us')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(heading(page, 'Saved Addresses')).toBeVisible();
});

test('the contact channels unfold above the dock and open their links', async ({
  page,
  open,
  device,
}) => {
  await open();
  await signIn(page);
  // Without `exact`, any button with "call" somewhere in its name would match.
  const call = page.getByRole('button', { name: 'Call', exact: true });
  const channel = page.getByRole('link', { name: 'WhatsApp' });
  await tab(page, 'More').click();
  await call.click();
  await expect(channel).toBeVisible();
  await expectAccessible(page);
  await device.back();
  await expect(channel).toBeHidden();
  await expect(tabPanel(page, 'More')).toBeVisible();

  await call.click();
  await channel.click();
  await expect(channel).toBeHidden();
  // The entry may hold further details; only these two are compared.
  expect(await device.log('links')).toContainEqual(
    expect.objectContaining({ action: 'open', url: 'https://wa.me/+912255500140' }),
  );
});

test('whom the portal is closed for keeps its tabs, and reads why they are locked', async ({
  page,
  openAs,
  shop,
}) => {
  const closed = { success: false, message: 'Switched off.', disabled: true };
  // Refuses the portal's requests however many there are. With a fixed number, a later one would
  // get the shop's usual answer.
  shop.next(/\/api\/weblogin\//, { status: 403, body: closed, times: Infinity });
  await openAs('anaya', { route: 'Main', params: { tab: 'shop' } });
  await expect(page.getByText('Not available on your account')).toBeVisible();
});

test('a chat notification shows the messages, and closes nothing that was typed', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('anaya');
  await expect(tab(page, 'Home')).toBeVisible();
  // The three taps differ only in the number of the message.
  const tap = (message: number) =>
    device.emit('notifications', 'tapped', { screen: 'ClientChat', message });
  const text = field(page, 'Message');
  await tap(1);
  await text.fill('About the ring');
  await tab(page, 'RZ AI').click();
  await expect(field(page, 'Question')).toBeVisible();
  // The chat is already on top, so it only turns from the assistant to the messages, and the typed
  // text is still there.
  await tap(2);
  await expect(text).toHaveValue('About the ring');

  await device.emit('notifications', 'tapped', { screen: 'Contact' });
  const question = field(page, 'How can we help?');
  await question.fill('Do you resize?');
  await tap(3);
  // An empty field shows that a second chat has opened above the contact form. The first one is
  // hidden, and a query by role passes over it.
  await expect(text).toHaveValue('');
  await device.back();
  await expect(question).toHaveValue('Do you resize?');
  await device.back();
  await expect(text).toHaveValue('About the ring');
});

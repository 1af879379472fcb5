/*
 * Runs the Android bundle in Node, in a runtime with mocked native modules, and drives it by the
 * texts and placeholders on its screens. The `start` fixture creates the runtimes against the
 * test's sample shop and, when the test is over, stops them and demands that they recorded no
 * errors. The helpers poll, because the app renders and loads in its own time. The last two tests
 * turn to the tools themselves: what the mocks report, which props they refuse and how they limit
 * the JavaScript engine.
 */
import vm from 'node:vm';

import { expect, test as base, tokenOf } from './fixtures';
import { HERMES_LIMITS } from './native-bundle/hermes';
import { hasNativeMethod } from './native-bundle/nativeMethods';
import { NativeRuntime } from './native-bundle/NativeRuntime';
import { invalidProps } from './native-bundle/viewProps';
import { allPieces } from '../sample/data/pieces';
import { addMessage } from '../sample/routes/chat';

/**
 * A function rather than a ready app, since tests need different storage. Each runtime it creates
 * is remembered for the cleanup.
 */
const test = base.extend<{ start: (storage?: Record<string, string>) => NativeRuntime }>({
  start: async ({ shop }, use) => {
    const apps: NativeRuntime[] = [];
    await use((storage) => {
      const app = new NativeRuntime({ serverUrl: shop.url, storage });
      apps.push(app);
      return app;
    });
    // Runs after the test's own steps. An error that the runtime recorded fails the test even if
    // every text appeared as expected.
    for (const app of apps) {
      app.stop();
      expect(app.errors).toEqual([]);
    }
  },
});

/**
 * `texts` gives a list, so the text must equal a whole entry; a part of one isn't enough. The
 * method is passed without its object and has to work that way.
 */
const expectText = (app: NativeRuntime, text: string) => expect.poll(app.texts).toContain(text);
/**
 * Passes as soon as the text is absent, even if it has yet to appear. It therefore makes sense
 * only after a check that the text was there.
 */
const expectNoText = (app: NativeRuntime, text: string) =>
  expect.poll(app.texts).not.toContain(text);
/** The announcements to screen readers. */
const announced = (app: NativeRuntime) =>
  app.nativeCalls
    .filter(({ method }) => method === 'announceForAccessibility')
    .map(({ args }) => args[0]);

test('Android bundle: onboarding, registration and password reset', async ({ start }) => {
  // Empty storage lacks the mark that onboarding was seen. Without an argument, the app starts at
  // the sign-in screen instead.
  const app = start({});
  await expectText(app, 'Get Started');
  const fonts = app.nativeCalls.filter(({ module }) => module === 'ExpoFontLoader');
  expect(fonts.map(({ args }) => args[0])).toContain('PlayfairDisplay_700Bold');
  await app.press('Get Started');
  await expectText(app, 'Welcome Back');
  await app.press('Create Account');
  await expectText(app, 'Create Your Account');
  await app.press('Terms & Conditions');
  await expectText(app, 'I Agree & Continue');
  // The first step back closes the terms, the second the registration, which leads back to the
  // sign-in screen and its other ways in.
  await app.back();
  await expectNoText(app, 'I Agree & Continue');
  await app.back();
  await app.press('Mobile Number');
  await expectText(app, 'Mobile Login');
  await app.back();
  await expectNoText(app, 'Mobile Login');
  await app.press('Forgot Password?');
  await expectText(app, 'Reset Password');
});

test('Android bundle: sign in, browse the stock and request a quotation', async ({ start }) => {
  const app = start();
  await expectText(app, 'Welcome Back');
  await app.type('Enter your email address', 'anaya@mehta.example');
  await app.type('Enter your password', 'brilliant');
  await app.press('Login');
  await expectText(app, 'Collection');
  await app.press('Collection');
  // "Collection" was on the screen before the press too, so only the loss of a home section shows
  // that the tab has changed.
  await expectNoText(app, 'Shop by Category');
  await expectText(app, 'Hold 24 h');
  await app.press('Filters');
  await expectText(app, 'Any price');
  await app.back();
  await expectNoText(app, 'Any price');
  await app.press('Diamond Ring');
  await expectText(app, 'YOUR TRADE PRICE');
  await app.press('View full screen');
  await expect.poll(() => app.hasView('GestureHandlerRootView')).toBe(true);
  // The latest call decides the style; before the first one this is undefined, and the poll goes
  // on.
  const statusBar = () => app.nativeCalls.findLast(({ method }) => method === 'setStyle')?.args[0];
  await expect.poll(statusBar).toBe('light-content');
  await app.back();
  await expect.poll(statusBar).toBe('dark-content');
  await app.press('Quotation');
  await expectText(app, 'Quotation request sent; our team will reply shortly.');
  await app.back();
  await expectText(app, 'Hold 24 h');

  // Every card has the same buttons, so their labels name the piece.
  app.startScreenReader();
  const labels = () => app.props().map(({ accessibilityLabel }) => accessibilityLabel);
  // One such label is enough. The anchors make sure that it consists of the action and the piece's
  // number, with nothing around them.
  await expect.poll(labels).toContainEqual(expect.stringMatching(/^Save to wishlist, V\w-\d+$/));
});

test('Android bundle: the home tab and its drawer', async ({ start }) => {
  const app = start();
  await expectText(app, 'Welcome Back');
  await app.type('Enter your email address', 'anaya@mehta.example');
  await app.type('Enter your password', 'brilliant');
  await app.press('Login');
  await expectText(app, 'One of a kind');
  await expectText(app, 'In the Press');
  await app.press('Open menu');
  // The greeting is an entry of its own, apart from the name, so the trailing space belongs to the
  // text.
  await expectText(app, 'Hello, ');
  await app.back();
  await expectNoText(app, 'Hello, ');
});

test('Android bundle: chat with the showroom and the assistant', async ({ start, shop }) => {
  const app = start();
  await expectText(app, 'Welcome Back');
  await app.type('Enter your email address', 'anaya@mehta.example');
  await app.type('Enter your password', 'brilliant');
  await app.press('Login');
  await expectText(app, 'Collection');
  await app.press('Chat with us');
  await expectText(app, 'Support');
  await app.press('RZ AI');
  // Each answer is spoken once: not again when the pane reopens, but also when it is the same.
  for (const answers of [1, 2]) {
    // The question is the same in both rounds, so that the answer is too.
    await app.type('Ask RZ AI…', 'Diamond rings');
    await app.press('Send');
    await expect.poll(() => announced(app)).toHaveLength(answers);
    await expectText(app, 'Best pick');
    await app.press('Store');
    await expectNoText(app, 'Best pick');
    await app.press('RZ AI');
    await expectText(app, 'Best pick');
  }
  // Counts once more after the last reopening, which no further round would check: an answer
  // spoken again would make it 3.
  expect(announced(app)).toHaveLength(2);

  // The microphone would record the screen reader.
  await app.press('Store');
  await app.press('Record a voice note');
  await expectText(app, 'Recording… tap send to finish');
  const customer = shop.state.customerWith('anaya@mehta.example')!;
  // Puts the message straight into the shop's state, as if the showroom had written while the
  // customer records.
  addMessage(shop.state, customer, { body: 'Your ring is ready.' });
  await expectText(app, 'Support: Your ring is ready.');
  // The message is on the screen but not yet spoken: the two announcements are still the
  // assistant's answers.
  expect(announced(app)).toHaveLength(2);
  await app.press('Discard voice note');
  // Once the recording is discarded, the announcement that was held back follows as the third, at
  // index 2.
  await expect.poll(() => announced(app)[2]).toBe('Support: Your ring is ready.');
});

test('Android bundle: the account settings', async ({ start }) => {
  const app = start();
  await expectText(app, 'Welcome Back');
  await app.type('Enter your email address', 'vikram@house.example');
  await app.type('Enter your password', 'brilliant');
  await app.press('Login');
  await expectText(app, 'One of a kind');
  // Waits for the row before it presses it, so a visit can directly follow a step back.
  const visit = async (row: string, text: string) => {
    await expectText(app, row);
    await app.press(row);
    await expectText(app, text);
  };
  await visit('More', 'Profile & Account Settings');
  await visit('Profile & Account Settings', 'Profile & Settings');
  // Each text must be missing from the list of settings itself, or the check after the step back
  // would wait in vain.
  for (const [row, text] of [
    ['Appearance', 'BRIGHTNESS'],
    ['Change Password', 'Security Tips'],
    ['Recent sign-ins', 'Fingerprint'],
    ['Notification Settings', 'Showroom appointments'],
    ['User Access', 'Trade partners'],
  ] as const) {
    await visit(row, text);
    await app.back();
    await expectNoText(app, text);
  }
  await visit('Edit Profile', 'Save Changes');
  await app.press('Save profile');
  const saved = 'Profile updated ✓';
  await expectText(app, saved);
  // Not polled: the announcement has to be made by the time the text is on the screen.
  expect(announced(app)).toContain(saved);
});

test('Android bundle: an invoice embeds its photos, resized if the phone can', async ({
  shop,
  start,
}) => {
  // The given storage takes the place of the default, so the onboarding mark must be repeated
  // beside the token.
  const app = start({ qv_seen_onboarding: '1', qv_token: tokenOf(shop, 'vikram') });
  // As one string, the sources can be searched for a data URI at whatever depth it lies.
  const images = () => JSON.stringify(app.props().map(({ source }) => source));
  await expectText(app, 'One of a kind');
  app.tapNotification({ screen: 'ProformaInvoice', id: 4102 });
  await expect.poll(images).toContain('data:image/jpeg;base64,');
  await app.back();
  await expectText(app, 'One of a kind');

  // These bytes can't be decoded as an image, so resizing fails. The invoice must then embed the
  // photo just as it came, which the base64 of the same bytes proves.
  const unknownFormat = Buffer.from('Not a bitmap.');
  shop.next('/media/', { body: unknownFormat, times: Infinity });
  // Opens the invoice anew, because the one before was closed with its photos already embedded.
  app.tapNotification({ screen: 'ProformaInvoice', id: 4102 });
  await expect.poll(images).toContain(`;base64,${unknownFormat.toString('base64')}`);
});

test('Android bundle: a voice note is recorded and uploaded', async ({ shop, start }) => {
  const app = start({ qv_seen_onboarding: '1', qv_token: tokenOf(shop, 'thomas') });
  await expectText(app, 'One of a kind');
  await app.press('Wishlist');
  await expectText(app, 'Voice Note');
  // The remark's button is busy meanwhile.
  await app.press('Save');
  await app.press('Voice Note');
  await expectText(app, 'Stop');
  // Shorter notes are dropped.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  await app.press('Stop');
  await expectText(app, 'Voice');
  const uploads = [...shop.state.files.values()];
  // Equality with a list of one proves a single upload, whose bytes are those that the mocked
  // recorder wrote.
  expect(uploads).toEqual([{ type: 'audio/m4a', data: Buffer.from('A recording.') }]);
  const recordings = () => [...app.files.keys()].filter((uri) => uri.includes('/Audio/'));
  // The recording must be deleted from the phone after the upload. This is polled, as it may
  // happen later than the text appears.
  await expect.poll(recordings).toEqual([]);
});

test('Android bundle: rows that are recycled for a new search show no earlier photo', async ({
  shop,
  start,
}) => {
  const app = start({ qv_seen_onboarding: '1', qv_token: tokenOf(shop, 'vikram') });
  await expectText(app, 'One of a kind');
  app.tapNotification({ screen: 'ImageCatalogue' });
  const search = 'Scan / type code, design, name…';
  // A placeholder is a prop and not among the texts, so the field is awaited through the props.
  await expect.poll(() => app.props().some(({ placeholder }) => placeholder === search)).toBe(true);
  // The first search fills the rows with photos; the second gives those rows other pieces, which
  // is when an old photo could remain.
  for (const kind of ['Ring', 'Pendant']) {
    await app.type(search, kind);
    // The leading space asks for a longer name: "Diamond Ring" counts, but a bare "Ring" doesn't.
    await expect.poll(() => app.texts().some((text) => text.endsWith(` ${kind}`))).toBe(true);
  }
  expect(app.stalePhotos()).toEqual([]);
});

test('Android bundle: a notification shows above the keyboard', async ({ shop, start }) => {
  const app = start({ qv_seen_onboarding: '1', qv_token: tokenOf(shop, 'anaya') });
  await expectText(app, 'One of a kind');
  app.showKeyboard(300);
  app.receiveNotification({ title: 'Your ring is ready' });
  await expectText(app, 'Your ring is ready');
  // Written out as one string, a style is found even inside nested lists. The value sought is 300
  // + 16 + 10 = 326.
  const styles = () => JSON.stringify(app.props().map(({ style }) => style));
  // The keyboard, the navigation bar and a margin.
  expect(styles()).toContain(`"bottom":${300 + 16 + 10}`);
});

test('Android bundle: a notification opens above the mail that is being written', async ({
  shop,
  start,
}) => {
  const app = start({ qv_seen_onboarding: '1', qv_token: tokenOf(shop, 'anaya') });
  await expectText(app, 'One of a kind');
  const report = allPieces().flatMap((piece) => piece.reports)[0];
  app.tapNotification({ screen: 'PdfViewer', url: `/media/reports/${report}.pdf` });
  await expect.poll(() => app.hasView('WebView')).toBe(true);
  await app.press('Email document');
  await expectText(app, 'New e-mail');
  // The first argument is the placeholder that identifies the field, not an address to write to.
  await app.type('client@example.com', 'rohan@mehta.example');
  app.receiveNotification({ title: 'Your ring is ready' });
  await expectText(app, 'Your ring is ready');
  // The notification names no screen of its own, and pressing it leads to the list of
  // notifications.
  await app.press('Your ring is ready');
  await expectText(app, 'Orders, shipping and updates');
  // Not polled, so the mail must be hidden as soon as the other screen shows.
  expect(app.texts()).not.toContain('New e-mail');
  // The composer's toasts close with it, and must not show again on the screen.
  await expect.poll(app.texts, { timeout: 5000 }).not.toContain('Your ring is ready');
  await app.back();
  // The typed address is still there, so the mail was only covered and not closed.
  await expectText(app, 'rohan@mehta.example');
});

test('the mocked runtime reports native methods without a mock', ({ shop }) => {
  // Created without the `start` fixture, whose cleanup would fail on the errors that are provoked
  // here.
  const app = new NativeRuntime({ serverUrl: shop.url });
  // Tries three cases inside the runtime: a method that Android has but the mocks lack, one that
  // Android lacks as well, and one of a class. The last call throws, and its error is recorded
  // although the code catches it. The braces keep the constants out of the runtime's global scope.
  app.evaluate(`{
    const { ExpoPrint, FileSystem } = expo.modules;
    ExpoPrint.print({});
    ExpoPrint.staple();
    try {
      new FileSystem.FileSystemFile('file:///cache/a').rename('b');
    } catch {}
  }`);
  app.stop();
  expect(app.errors).toEqual([
    'ExpoPrint.print() has no mock',
    'Android has no ExpoPrint.staple()',
    'FileSystemFile.rename() has no mock',
  ]);
});

test('the mocked runtime refuses what Android would', () => {
  // Style lists may be nested and hold `false`, so the check has to flatten them first. The width
  // of 50% is valid and must not be reported, while a colour can't have five digits.
  const style = [
    { color: '#12345', width: '50%' },
    false,
    [{ height: '100vh', top: NaN, position: 'fixed' }],
  ];
  // The same word is refused as an `accessibilityRole` but accepted as a `role`, so only one of
  // the two is listed.
  expect(invalidProps({ accessibilityRole: 'dialog', role: 'dialog', style })).toEqual([
    'accessibilityRole: dialog',
    'color: #12345',
    'height: 100vh',
    'top: NaN',
    'position: fixed',
  ]);
  // A busy state is accepted beside a label, but counts as one fault without it.
  const accessibilityState = { busy: true };
  expect(invalidProps({ accessibilityState, accessibilityLabel: 'Save' })).toEqual([]);
  expect(invalidProps({ accessibilityState })).toHaveLength(1);

  // The second lookup uses a method that exists, but in another module: the name alone must not be
  // enough.
  expect(hasNativeMethod('ExpoSecureStore', 'getValueWithKeyAsync')).toBe(true);
  expect(hasNativeMethod('ExpoImagePicker', 'getValueWithKeyAsync')).toBe(false);
  expect(hasNativeMethod('Vibration', 'vibrate')).toBe(true);
  expect(hasNativeMethod('Vibration', 'buzz')).toBe(false);

  // A new context has built-ins of its own, so what the limits change there leaves the test's own
  // `Array` and `Date` as they were.
  const inHermes = (code: string) => vm.runInNewContext(`${HERMES_LIMITS}; ${code}`);
  // Compares the message, since an error from another context is no instance of this one's
  // `TypeError`.
  expect(() => inHermes('[].toSorted()')).toThrow('not a function');
  // Node would parse this date, so NaN shows that the limit is at work. The plus sign turns the
  // date into a number.
  expect(inHermes('+new Date("5 Sep 2026")')).toBeNaN();
  // A date without a time is read as UTC, so the result is one day, 24 × 60 × 60 × 1000 ms, in
  // whatever time zone the test runs.
  expect(inHermes('+new Date("1970-01-02")')).toBe(86_400_000);
});

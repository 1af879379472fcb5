/*
 * Exercises the showroom chat, the AI assistant and the voice commands from the customer's side. A
 * test drives the screen, then checks both what is shown and which bodies reached the sample shop.
 * Microphone, speech and photo picker are scripted: their results are queued before the tap that
 * uses them, and transcripts are pushed before the recording ends. Several tests make a request
 * fail first, to show that the user's words survive and that a repeat works.
 */
import type { Page } from '@playwright/test';

import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAccessible,
  field,
  heading,
  nextTap,
  tab,
  tabPanel,
  test,
} from './fixtures';
import { bubbleRenders, inspectReact, openAssistant } from './reactTree';
import { addMessage, REPLYING } from '../sample/routes/chat';
import { transcriptsOf } from '../sample/routes/uploads';
import type { Shop } from '../sample/server';

/**
 * Lists the bodies sent to a path in the order of arrival, leaving out requests without one.
 * Refused requests are included, which the translate and reply test relies on to see its failed
 * attempt.
 */
const bodies = (shop: Shop, path: string) =>
  shop.requests
    .filter((request) => request.path.endsWith(path) && request.body)
    .map(({ body }) => body);
const message = (page: Page, text: string | RegExp) =>
  page.getByTestId('message').filter({ hasText: text });
/**
 * Holds the button down until the menu is there instead of for a fixed time, so a slow machine
 * can't release too early. The release comes last, with the menu already open.
 */
const longPress = async (page: Page, text: string) => {
  await page.getByText(text).hover();
  await page.mouse.down();
  await expect(button(page, 'Reply')).toBeVisible();
  await page.mouse.up();
};

test('translate, reply to and search the messages of the showroom', async ({
  page,
  openAs,
  shop,
}) => {
  await openAs('anaya', { route: 'ClientChat' });
  await longPress(page, 'नमस्ते');
  await button(page, 'Translate').click();
  await expect(page.getByText('Hello! Your order will be sent on Friday.')).toBeInViewport();

  await longPress(page, 'नमस्ते');
  await button(page, 'Reply').click();
  await field(page, 'Message').fill('Friday suits us.');
  // The first attempt is refused. Both the text and the quoted message must still be in place
  // afterwards, so that the second tap sends the same reply.
  shop.next('/api/custapp/chat/send', { status: 500 });
  await button(page, 'Send').click();
  await expect.poll(() => bodies(shop, '/chat/send')).toHaveLength(1);
  await expect(field(page, 'Message')).toHaveValue('Friday suits us.');
  await expect(page.getByText('Replying to Support')).toBeVisible();
  await nextTap(page);
  await button(page, 'Send').click();
  // The new bubble also contains the original greeting, which proves that the link to the quoted
  // message survived the failed attempt.
  await expect(message(page, 'Friday suits us.')).toContainText('नमस्ते');
  // Moves the shop's clock past the time it spends replying, instead of waiting for it.
  shop.state.advanceClock(REPLYING);
  await expect(message(page, 'Thank you, Anaya.')).toBeInViewport();
  await expectAccessible(page);

  await button(page, 'Search messages').click();
  // The leading space and the capitals must not keep the search from finding the one message.
  await field(page, 'Search messages').fill(' THREE weeks');
  await expect(page.getByTestId('message')).toHaveCount(1);
  await field(page, 'Search messages').fill('platinum');
  await expect(page.getByText('No messages match your search.')).toBeVisible();
});

test('Indic text and emoji bring their fonts, and only theirs', async ({ page, openAs }) => {
  await openAs('anaya', { route: 'ClientChat' });
  // Reads the names of the font files that the browser has fetched:
  // `noto-sans-devanagari-400.woff2` would give `noto-sans-devanagari`, and other resources give
  // nothing. Sorting makes the order of loading irrelevant, but two files of one family would be
  // listed twice and fail the check.
  const fallbacks = () =>
    page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .flatMap(({ name }) => /(noto-sans-[a-z]+|twemoji)[^/]*\.woff2$/.exec(name)?.[1] ?? [])
        .sort(),
    );
  // Fonts are fetched once text needs them, so the message has to be on screen before the list
  // means anything.
  await expect(message(page, 'नमस्ते')).toBeVisible();
  await expect.poll(fallbacks).toEqual(['noto-sans-devanagari', 'twemoji']);
});

test('a chat about a piece opens by itself, and takes a photo and a voice note', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('thomas', { route: 'ProductClassic', params: { id: 1001 } });
  await button(page, 'Chat about this piece').click();
  await expect(message(page, "Hi, I'm interested in ")).toBeVisible();
  // From here on, messages are no longer about the piece; the photo sent next must therefore carry
  // no context.
  await button(page, 'Remove topic').click();

  await device.answer('imagePicker', 'library', [
    { uri: `${shop.url}/media/pieces/1001-1.jpg?w=160`, name: 'a.jpg' },
  ]);
  await button(page, 'Attach a photo').click();
  await button(page, 'View photo').click();
  await expect(page.getByText('Pinch to zoom')).toBeVisible();
  await button(page, 'Close').click();

  transcriptsOf(shop.state).push('In size twelve, please.');
  await button(page, 'Record a voice note').click();
  // Waits for the timer to leave 0:00: the lookahead rejects "0:00" and accepts "0:01". The note
  // then has some length before it is sent.
  await expect(page.getByText(/^0:(?!00)\d\d$/)).toBeVisible();
  // The microphone takes the place of "Send", where the second tap must not start it.
  await button(page, 'Send').dblclick();
  await expect(message(page, 'In size twelve, please.')).toBeVisible();
  await expect(button(page, 'Record a voice note')).toBeVisible();
  const sent = bodies(shop, '/chat/send');
  // For arrays, `toMatchObject` also compares the length, so exactly these three messages were
  // sent and the double tap added none.
  expect(sent).toMatchObject([
    { kind: 'text', meta: { context: { kind: 'product', stock_id: 1001 } } },
    { kind: 'image', attachment_name: 'a.jpg' },
    { kind: 'voice', meta: { duration: expect.any(Number) } },
  ]);
  // Needed separately, because `toMatchObject` ignores properties that it wasn't told about.
  expect(sent[1]).not.toHaveProperty('meta');
});

test('on a small phone, the field being typed in stays above the keyboard', async ({
  page,
  openAs,
  device,
}) => {
  await page.setViewportSize({ width: 360, height: 568 });
  await openAs('thomas', { route: 'ProductClassic', params: { id: 1001 } });
  await button(page, 'Chat about this piece').click();
  await expect(message(page, "Hi, I'm interested in ")).toBeVisible();
  await device.showKeyboard();
  await field(page, 'Message').fill('In size twelve?');
  await button(page, 'Send').click();
  await expect(field(page, 'Message')).toHaveValue('');

  await device.showKeyboard(0);
  await button(page, 'Search messages').click();
  await device.showKeyboard();
  await field(page, 'Search messages').click();
  await field(page, 'Message').focus();
  // No assertion follows because the click is one: it waits until the field itself can receive the
  // pointer, and times out if something lies over it.
  await field(page, 'Message').click();
});

test('a document topic leads back to the documents', async ({ page, openAs, shop }) => {
  await openAs('anaya', { route: 'BizDocs', params: { type: 'qo' } });
  await button(page, /^Ask about/)
    .first()
    .click();
  await button(page, /tap to view/).click();
  await expect(page.getByRole('heading', { name: 'Quotations', exact: true })).toBeVisible();
  // Opening the chat from a document and going back must not send a message on the customer's
  // behalf.
  expect(bodies(shop, '/chat/send')).toEqual([]);
});

test('2,000 messages: opens at the newest, renders little and follows the conversation', async ({
  page,
  openAs,
  shop,
}) => {
  const thomas = shop.state.customerWith('thomas@berg.example')!;
  for (let number = 1; number <= 2000; number++) {
    // Bodies repeat the filler 0 to 6 times, so bubbles differ in height; number 2000 has it five
    // times. The full stop after the number keeps a search for "No. 199." from matching "No.
    // 1990.".
    addMessage(shop.state, thomas, {
      mine: number % 3 === 0,
      body: `No. ${number}. ${'More words. '.repeat(number % 7)}`,
    });
  }
  // The second poll starts well after the first one's response has been handled.
  const twoPolls = async () => {
    await page.waitForResponse(/\/chat\?/);
    await page.waitForResponse(/\/chat\?/);
  };
  await inspectReact(page);
  await openAs('thomas', { route: 'ClientChat' });
  await expect(message(page, 'No. 2000.')).toBeInViewport();
  await page.waitForResponse(/\/chat\?/);
  // Of 2,000 messages, fewer than 50 may be in the document. The poll awaited above gives the list
  // a chance to grow wrongly before the count.
  expect(await page.getByTestId('message').count()).toBeLessThan(50);

  const renders = await bubbleRenders(page);
  // Guards the comparison below: a counter that recorded nothing would pass it with 0 on both
  // sides.
  expect(renders).toBeGreaterThan(0);
  await field(page, 'Message').pressSequentially('Hello');
  await page.waitForResponse(/\/chat\?/);
  // Five keystrokes and a poll without news must not render a single bubble again. If this fails,
  // look for props or callbacks that change identity with each render of the screen.
  expect(await bubbleRenders(page)).toBe(renders);

  // Puts the pointer over the list so that the wheel scrolls it.
  await message(page, 'No. 1999.').hover();
  await page.mouse.wheel(0, -500);
  await expect(message(page, 'No. 2000.')).not.toBeInViewport();
  await page.waitForResponse(/\/chat\?/);
  // Measured after the scrolling and one poll have passed. Two further polls must then leave the
  // bubble on the same pixel, or the reader would lose their place.
  const place = await message(page, 'No. 1990.').boundingBox();
  await twoPolls();
  expect(await message(page, 'No. 1990.').boundingBox()).toEqual(place);

  // This time there is something new, and the list must bring it into view although the reader had
  // scrolled up.
  addMessage(shop.state, thomas, { body: 'Anything else?' });
  await expect(message(page, 'Anything else?')).toBeInViewport();
});

test('the assistant finds pieces and quotes; it is cleared only by the server', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('anaya', { route: 'ClientChat', params: { ai: true } });
  await field(page, 'Question').fill('Diamond rings');
  await field(page, 'Question').press('Enter');
  await expect(button(page, /Best pick/)).toContainText('$');
  await field(page, 'Question').fill('Quote these');
  await button(page, 'Send').click();
  await expect(page.getByText('Ready — view or download below')).toBeInViewport();
  await button(page, 'Download PDF').click();
  // The request may not have been made or answered yet, in which case the status is undefined and
  // the poll goes on.
  await expect
    .poll(() => shop.requests.find(({ path }) => path.endsWith('/pdf'))?.status)
    .toBe(200);
  await device.back();

  // The first clearing is refused. The first alert asks for confirmation and the second reports
  // the failure; the conversation must still be there, since the server hasn't dropped it.
  shop.next('/api/custapp/assistant/clear', { status: 503 });
  await button(page, 'Clear AI chat').click();
  await answerAlert(page, 'Clear');
  await answerAlert(page, 'OK');
  await expect(page.getByText('Quote these')).toBeVisible();
  await button(page, 'Clear AI chat').click();
  await answerAlert(page, 'Clear');
  await expect(page.getByText('Quote these')).toBeHidden();
  await expect(page.getByText(/^Hi! I'm .* AI/)).toBeVisible();
});

test('the assistant sheet answers a spoken question aloud', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await inspectReact(page);
  await openAs('anaya');
  await expect(tab(page, 'Home')).toBeVisible();
  await openAssistant(page);
  transcriptsOf(shop.state).push('Any earrings?');
  // Set before the question is asked, because the answer is spoken without a further tap.
  await device.answer('speech', 'speak', 'speaking');
  await button(page, 'Speak').click();
  await button(page, 'Stop').click();
  await button(page, 'Mute').click();
  await expect(page.getByText('Tap the mic to talk')).toBeVisible();
  // `toContainEqual` looks for one matching entry, so other entries in the speech log do no harm.
  expect(await device.log('speech')).toContainEqual(
    expect.objectContaining({
      text: expect.stringContaining('Here is what I found'),
      language: 'en-IN',
    }),
  );
  // Scoped to the voice dialog, since the assistant below it must stay open and still show the
  // spoken question.
  await button(page.getByRole('dialog', { name: 'Voice Assistant' }), 'Close').click();
  await expect(page.getByText('Tap the mic to talk')).toBeHidden();
  await expect(page.getByText('Any earrings?')).toBeVisible();
  await button(page, /Best pick/).click();
  await expect(page.getByText('YOUR TRADE PRICE')).toBeVisible();
  // One step back leads from the piece to the home tab, without the assistant coming up again.
  await device.back();
  await expect(tab(page, 'Home')).toBeVisible();
  await expect(field(page, 'Question')).toBeHidden();
});

test('voice commands save a reminder, report failures and open a tab', async ({
  page,
  openAs,
  shop,
}) => {
  await openAs('vikram', { route: 'VoiceCommand', storage: { qv_cust_voice_lang: 'hi-IN' } });
  await expect(page.getByText('Listening in hi-IN')).toBeVisible();
  transcriptsOf(shop.state).push('remind me to call Ravi at 5 pm');
  await button(page, 'Speak a command').click();
  await button(page, 'Stop listening').click();
  await expect(field(page, 'Command')).toHaveValue('remind me to call Ravi at 5 pm');
  await button(page, 'Send').click();
  await button(page, 'Confirm').click();
  // The date is left open, as it depends on the day of the run, but "at 5 pm" must become 5:00 PM.
  await expect(page.getByText(/^Reminder saved for \w{3} \d+, \d{4}, 5:00 PM\.$/)).toBeVisible();
  // The title keeps neither "remind me to" nor the time: the sentence is split into `call Ravi`
  // and a due time that ends in 17:00:00.
  expect(bodies(shop, '/app-tasks')).toMatchObject([
    { title: 'call Ravi', kind: 'reminder', due_at: expect.stringMatching(/ 17:00:00$/) },
  ]);

  shop.next('/api/custapp/assistant/chat', { status: 503 });
  await field(page, 'Command').fill('Any rubies?');
  await button(page, 'Send').click();
  await expect(page.getByRole('alert')).toContainText('The shop answers 503.');
  await expect(page.getByText('Try again')).toBeVisible();

  // The response is damaged, so the app can't tell whether the reminder was saved. It must say so
  // and offer no "Try again", which could create a second one.
  shop.next('POST /api/custapp/app-tasks', { garble: 'cut' });
  await nextTap(page);
  await field(page, 'Command').fill('remind me to call Ravi');
  await button(page, 'Send').click();
  await button(page, 'Confirm').click();
  await dismissAlert(page, 'the reminder may have been saved. Look under Tasks first');
  await expect(page.getByText('Try again')).toBeHidden();

  // A suggestion merely fills in the command; it still has to be sent and confirmed like a typed
  // one.
  await button(page, 'Open my wishlist').click();
  await button(page, 'Send').click();
  await button(page, 'Confirm').click();
  await expect(tabPanel(page, 'Wishlist')).toBeVisible();
});

test('a customer can try each suggested command, and types it when speech fails', async ({
  page,
  openAs,
  shop,
}) => {
  await openAs('anaya', { route: 'VoiceCommand' });
  // Without the upload there is no transcript, so the screen has to fall back to typing.
  shop.next('/api/custapp/chat/upload', { status: 503 });
  await button(page, 'Speak a command').click();
  await button(page, 'Stop listening').click();
  await expect(page.getByRole('alert')).toHaveText(
    'Could not make out the audio. Type it instead.',
  );
  await expect(page.getByText('Check & send')).toBeVisible();

  await button(page, 'Build a catalogue of diamond rings').click();
  await button(page, 'Send').click();
  await button(page, 'Confirm').click();
  await expect(heading(page, 'Image Catalogue')).toBeVisible();
});

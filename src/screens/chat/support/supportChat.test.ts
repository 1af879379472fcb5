/*
 * Exercises the support chat through its stores, with the network calls replaced by spies and the
 * timers by a fake clock. Time formatting and the first message of a topic are checked as plain
 * functions, while the other tests open a whole chat and move time forward. Time drives the polls
 * every three seconds and the automatic send after 400 ms, so the milliseconds advanced decide
 * which requests have gone out. Results are read from the stores, the spied requests and the log
 * of device calls, where alerts and sounds appear.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

import { api } from '@/net/storefront';
import { resetDevice } from '@/platform/device';

import { clock } from './message';
import { createSupportChat } from './supportChat';
import { firstMessage, readTopic } from './topic';

/**
 * A product whose topic has autosend on, so a chat opened with it sends a first message unless the
 * test prevents that.
 */
const ring = { kind: 'product', label: 'Ring', code: 'R-1', stock_id: 7 };
const OK = { success: true } as never;
/**
 * The message is expected to reach the user unchanged, as the error of the thread's state or as
 * the text of an alert.
 */
const REFUSED = { success: false, message: 'Closed.' } as never;
/**
 * Builds a successful custChat response from bare ids: messages(1, 2) lists two, and messages() is
 * a poll without news. Having no `mine` field, they count as coming from the showroom.
 */
const messages = (...ids: number[]) =>
  ({ success: true, messages: ids.map((id) => ({ id })) }) as never;
const calls = (service: string) => __device.log.filter((call) => call.service === service);

// Hours are shown on a twelve-hour clock, so 14:07 becomes 2:07 PM and 00:05 becomes 12:05 AM.
// Text that is no date keeps just the time found in it.
test.each([
  ['2024-03-05 14:07:31', '2:07 PM'],
  ['2024-03-05T00:05:00Z', '12:05 AM'],
  ['not a date 09:15 at all', '09:15'],
  ['', ''],
])('shows the time "%s"', (at, shown) => expect(clock(at)).toBe(shown));

// A prefill wins over the composed sentence, and a kind other than product composes none. Without
// a code, two spaces would meet before "(Ring)", which firstMessage collapses into one. A plain
// string is no record, so its topic is null.
test.each([
  [ring, "Hi, I'm interested in R-1 (Ring). Could you share the details and price?"],
  [{ ...ring, code: '' }, "Hi, I'm interested in (Ring). Could you share the details and price?"],
  [{ ...ring, prefill: 'Hello' }, 'Hello'],
  [{ ...ring, kind: 'document' }, ''],
  ['nonsense', ''],
])('starts the composer for %j', (context, text) =>
  expect(firstMessage(readTopic(context))).toBe(text),
);

describe('an open chat', () => {
  // Does nothing until a chat is opened, so afterEach can call it even when a test fails before
  // that.
  let close = () => {};
  const poll = () => vi.mocked(api.custChat);
  const send = () => vi.mocked(api.custChatSend);
  // Without a context the topic is null and nothing is sent automatically, so the send spy then
  // holds just what the test itself sent.
  function open(context?: object, ai = false) {
    const chat = createSupportChat(readTopic(context), ai);
    close = chat.open();
    return chat;
  }
  beforeEach(() => {
    // Must come before a chat opens: its polling interval and autosend timeout have to be created
    // on the fake clock to be moved by hand.
    vi.useFakeTimers();
    resetDevice();
    vi.spyOn(api, 'custChat').mockResolvedValue(messages());
    vi.spyOn(api, 'custChatSend').mockResolvedValue(OK);
  });
  afterEach(() => {
    // Closes while the clock is still fake, because the timers to clear belong to it.
    close();
    vi.useRealTimers();
  });

  test('recovers from a failed load, lists nothing twice and is silent without news', async () => {
    // The full load at 0 ms is refused, the poll at 3000 ms brings 1 and 2, and the poll at 6000
    // ms repeats 2 beside the new 3.
    poll()
      .mockResolvedValueOnce(REFUSED)
      .mockResolvedValueOnce(messages(1, 2))
      .mockResolvedValueOnce(messages(2, 3));
    const { thread } = open();
    await vi.advanceTimersByTimeAsync(0);
    expect(thread.state.get()).toEqual({ error: true, message: 'Closed.' });
    await vi.advanceTimersByTimeAsync(6000);
    const listed = thread.messages.get();
    expect(listed.map(({ id }) => id)).toEqual([1, 2, 3]);
    expect(thread.received.get()?.id).toBe(3);
    await vi.advanceTimersByTimeAsync(3000);
    close();
    await vi.advanceTimersByTimeAsync(9000);
    // Compares the array itself, not its content: the empty poll at 9000 ms must not set the store
    // again, as that would notify its readers for nothing.
    expect(thread.messages.get()).toBe(listed);
    // The cursors sent: a refused load leaves it at 0, then it follows the last listed id to 2 and
    // 3. No fifth request follows the close.
    expect(poll().mock.calls.flat()).toEqual([0, 0, 2, 3]);
    expect(calls('sound')).toHaveLength(2);
  });

  test('a slow first load does not replace what a later poll brought', async () => {
    // The full load answers at 4000 ms, after the poll at 3000 ms has already set the state to
    // null. Taking it then would replace the list and lose message 2.
    poll()
      .mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, 4000, messages(1))))
      .mockResolvedValueOnce(messages(1, 2));
    const { thread } = open();
    await vi.advanceTimersByTimeAsync(6000);
    expect(thread.messages.get().map(({ id }) => id)).toEqual([1, 2]);
    expect(poll()).toHaveBeenLastCalledWith(2);
  });

  test('sends the first message about a piece, without the token in its image', async () => {
    open({ ...ring, image: 'https://shop.example/a.jpg?token=secret&w=480' });
    await vi.advanceTimersByTimeAsync(400);
    expect(send().mock.calls.map(([{ meta }]) => meta)).toEqual([
      { context: { ...ring, image: 'https://shop.example/a.jpg?w=480' } },
    ]);
  });

  // Either condition is enough to hold the message back: the assistant pane being shown, or
  // no_autosend in the context.
  test.each([
    [ring, true],
    [{ ...ring, no_autosend: true }, false],
  ])('sends nothing by itself for %j, assistant pane: %s', async (context, ai) => {
    open(context, ai);
    await vi.advanceTimersByTimeAsync(1000);
    expect(send()).not.toHaveBeenCalled();
  });

  test('a refused text returns in front of what was typed meanwhile', async () => {
    const { outbox } = open();
    const reply = { id: 1, mine: false, text: 'Yes?' };
    send().mockResolvedValue(REFUSED);
    outbox.state.patch({ reply });
    outbox.draft.set(' First ');
    // Not awaited yet, so that the next line types into the composer while the request is still
    // under way.
    const sending = outbox.send();
    outbox.draft.set('Second');
    await sending;
    expect(outbox.draft.get()).toBe('First\nSecond');
    expect(outbox.state.get()).toMatchObject({ reply, sending: false });
  });

  test('a text that got no answer returns with a warning, as it may have been sent', async () => {
    const { outbox } = open();
    // Unlike a refusal, this leaves open whether the message was taken, so the alert has to say
    // so.
    send().mockResolvedValue({ success: false, _unanswered: true } as never);
    outbox.draft.set('First');
    await outbox.send();
    expect(outbox.draft.get()).toBe('First');
    expect(calls('alerts')).toMatchObject([{ message: /your message may have been sent/ }]);
  });

  test('a recording whose upload failed can be sent again', async () => {
    const { outbox } = open();
    const upload = vi.spyOn(api, 'custChatUpload');
    upload.mockResolvedValueOnce(REFUSED).mockResolvedValue({ success: true, url: '/a' } as never);
    // Chooses the button for the coming alert, which makes uploadAndSend try the upload a second
    // time.
    __device.answer('alerts', 'show', 'Try again');
    const note = { kind: 'voice', dataUrl: 'data:', filename: 'a.m4a', mime: 'audio/mp4' } as const;
    await outbox.uploadAndSend(note);
    expect(calls('alerts')).toMatchObject([{ title: 'Upload', message: 'Closed.' }]);
    expect(upload).toHaveBeenCalledTimes(2);
    expect(send().mock.calls).toMatchObject([[{ kind: 'voice', attachment_name: 'a.m4a' }]]);
  });

  test('a photo that got no answer is sent again only if it did not arrive', async () => {
    const { outbox } = open();
    const url = 'https://shop.example/a.jpg';
    vi.spyOn(api, 'custChatUpload').mockResolvedValue({ success: true, url } as never);
    send().mockResolvedValue({ success: false, _unanswered: true } as never);
    __device.answer('alerts', 'show', 'Try again');
    __device.answer('alerts', 'show', 'Try again');
    outbox.state.patch({ reply: { id: 1, mine: false, text: 'Which ring?' } });
    const sending = outbox.uploadAndSend({
      kind: 'image',
      dataUrl: 'data:',
      filename: '',
      mime: '',
    });
    // Answers the two checks for the photo. The first lists no attachment, so the photo is sent
    // again; the second lists its url, so a third send is not made. The load started by open() has
    // already taken the default response.
    poll().mockResolvedValueOnce(messages(1));
    poll().mockResolvedValueOnce({
      success: true,
      messages: [{ id: 2, attachment_url: url }],
    } as never);
    await sending;
    expect(calls('alerts')).toMatchObject([
      { title: 'Send', message: /may have been sent/ },
      { title: 'Send', message: /may have been sent/ },
    ]);
    expect(send()).toHaveBeenCalledTimes(2);
    // Finding the photo in the list counts as success, so the reply is cleared although both sends
    // went unanswered.
    expect(outbox.state.get().reply).toBeNull();
  });

  test('promises a call back only when the request arrived', async () => {
    const { outbox } = open();
    // The refusals go to the quick question and the first callUs; the second callUs gets the
    // default OK.
    send().mockResolvedValueOnce(REFUSED).mockResolvedValueOnce(REFUSED);
    await outbox.sendQuick('Is it there?');
    await outbox.callUs('');
    await outbox.callUs('');
    await vi.advanceTimersByTimeAsync(1000);
    expect(calls('alerts').map(({ message }) => message)).toEqual([
      'Closed.',
      'Closed.',
      'We will call you back shortly.',
    ]);
  });
});

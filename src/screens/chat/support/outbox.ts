/*
 * Holds the draft, the reply target and the sending flags of one conversation, and sends its
 * texts, call-back requests and attachments. Sends go through one function that polls the open
 * thread after a success, which is how the new message gets into the list. A failed text returns
 * to the composer, while a failed attachment is handed back as an alert so that it can be tried
 * again. Requests that got no response are kept apart from refused ones, because their message may
 * have arrived.
 */
import { mediaUrl } from '@/config/media';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { createStore } from '@/lib/store';
import { asList, asText } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { untilSent } from '@/ui/data/untilSent';

import { readMessage, replyTarget, type ChatMessage, type ReplyTarget } from './message';
import type { Thread } from './thread';
import { firstMessage, type Topic } from './topic';

interface Attachment {
  kind: 'image' | 'voice';
  dataUrl: string;
  filename: string;
  mime: string;
  meta?: object;
  /** The file's URL, if sending its message got no response. The next attempt checks whether it arrived. */
  maybeSent?: string;
}

export type Outbox = ReturnType<typeof createOutbox>;

const MAYBE_SENT = unconfirmed('your message', 'sent', 'at this conversation');
/**
 * Can promise this because trySending looks for the earlier message before it uploads again. Texts
 * have no such check and get the other wording.
 */
const MAYBE_SENT_FILE = `${unconfirmed('your message', 'sent')} Trying again doesn’t send it twice.`;

const uploadFailure = (message: string) => ({ title: 'Upload', message });
const sendFailure = (message: string) => ({ title: 'Send', message });

function alertNotSent(response: { message?: unknown }) {
  if (warnIfUnanswered(response, MAYBE_SENT)) return;
  showAlert('Send', asText(response.message) || 'Could not send.');
}

/** The correlation id links the request to its analytics event. */
function trackAttempt(has_attachment: boolean) {
  const correlation_id = newCorrelationId();
  track('chat.message_attempt', { module: 'chat', correlation_id, props: { has_attachment } });
  return correlation_id;
}

/** What the customer writes and sends. A message shows only once the server returns it. */
export function createOutbox(thread: Thread, topic: Topic | null) {
  // A separate store, so that typing re-renders only the composer.
  const draft = createStore(firstMessage(topic));
  const state = createStore({
    topic,
    reply: null as ReplyTarget | null,
    sending: false,
    uploading: false,
  });

  // Later spreads win, so the topic and the reply override keys of the same name in `more`. With
  // neither topic, reply nor extras the result is undefined and not an empty object.
  function metaOf(reply: ReplyTarget | null, more?: object) {
    const context = state.get().topic?.context;
    const meta = {
      ...more,
      ...(context && { context }),
      ...(reply && { reply_to: reply.id, reply_text: reply.text, reply_mine: reply.mine }),
    };
    return Object.keys(meta).length ? meta : undefined;
  }

  async function post(message: Parameters<typeof api.custChatSend>[0]) {
    const response = await api.custChatSend(message);
    // Not awaited, so the caller gets its response without waiting for the poll.
    if (response.success && thread.isOpen()) void thread.pollMessages();
    return response;
  }

  async function send() {
    const body = draft.get().trim();
    // The reply is taken before the patch below clears it, as both the request and a failed send
    // still need it.
    const { reply, sending } = state.get();
    if (!body || sending) return;
    // Cleared before the request, so the customer can go on typing while it runs.
    draft.set('');
    state.patch({ reply: null, sending: true });
    const correlation_id = trackAttempt(false);
    const response = await post({ correlation_id, kind: 'text', body, meta: metaOf(reply) });
    state.patch({ sending: false });
    if (response.success) return;
    // Once the screen is closed, the text can't return to the composer.
    if (!thread.isOpen()) return alertNotSent(response);
    // Puts the failed text above what was typed meanwhile: "Hello" and "Are you open?" become two
    // lines. The filter avoids a trailing line break when nothing was typed. A reply chosen in the
    // meantime is kept in favour of the old one.
    draft.set([body, draft.get()].filter(Boolean).join('\n'));
    state.patch({ reply: state.get().reply ?? reply });
    warnIfUnanswered(response, MAYBE_SENT);
  }

  async function sendQuick(body: string) {
    // Shares the flag with send, so the two can't run at once. The draft and the chosen reply are
    // left alone.
    if (state.get().sending) return;
    state.patch({ sending: true });
    const response = await post({ kind: 'text', body, meta: metaOf(null) });
    state.patch({ sending: false });
    if (!response.success) alertNotSent(response);
  }

  /** Asks for a call back, and dials the store when its number is known. */
  async function callUs(phone: string) {
    const body = '📞 I would like a call back, please.';
    const request = post({ kind: 'text', body, meta: metaOf(null) });
    // Only digits and plus signs are kept, so "020 12-34" is dialled as "0201234". The request is
    // already under way, and dialling doesn't wait for it.
    if (phone) return void openLink(`tel:${phone.replace(/[^\d+]/g, '')}`);
    const response = await request;
    if (response.success) showAlert('Requested', 'We will call you back shortly.');
    else alertNotSent(response);
  }

  const uploadAndSend = (attachment: Attachment) =>
    untilSent(async () => {
      state.patch({ uploading: true });
      // An unexpected error becomes an alert too, so `uploading` is cleared after a failure as
      // well. A null result tells untilSent that the attachment was sent.
      const failure = await trySending(attachment).catch(() =>
        uploadFailure('Something went wrong.'),
      );
      state.patch({ uploading: false });
      return failure ?? null;
    });

  /** Returns the alert to show if it was not sent. */
  async function trySending(attachment: Attachment) {
    // What remains in `file` is the data URL, the name and the type, which is what the upload
    // takes.
    const { kind, meta, maybeSent, ...file } = attachment;
    // An earlier attempt may have arrived, so the conversation is fetched and searched for its
    // file. If that fetch fails the attempt ends here, since sending again could produce a
    // duplicate. Both URLs have passed through mediaUrl, so they compare in the same form.
    if (maybeSent) {
      const { success, message, messages } = await api.custChat(0);
      if (!success) return sendFailure(asText(message) || 'Could not send.');
      const sent = asList(messages, readMessage).map(({ attachment_url }) => attachment_url);
      if (sent.includes(mediaUrl(maybeSent))) return state.patch({ reply: null });
    }
    const upload = await api.custChatUpload(file);
    // A success without a URL counts as a failed upload, because the message would have no file to
    // point to.
    const url = upload.success ? asText(upload.url) : '';
    if (!url) return uploadFailure(asText(upload.message) || 'Could not upload.');
    const transcript = asText(upload.transcript).trim();
    // The transcript serves as the body, which lets the search find a voice note by its words. The
    // reply is read only now, so one chosen during the upload is included.
    const response = await post({
      correlation_id: trackAttempt(true),
      kind,
      body: transcript,
      attachment_url: url,
      attachment_name: file.filename,
      meta: metaOf(state.get().reply, { ...meta, ...(transcript && { transcript }) }),
    });
    if (response.success) return state.patch({ reply: null });
    // A refusal is a definite answer, so only a missing response makes the next attempt look for
    // the message.
    if (!isUnanswered(response)) return sendFailure(asText(response.message) || 'Could not send.');
    // Written to the caller's own object, so a retry has to pass that same object for the check to
    // take place.
    attachment.maybeSent = url;
    return sendFailure(MAYBE_SENT_FILE);
  }

  function startReply(message: ChatMessage) {
    // Ends the selection, which hides the action chips of the row once its reply has been chosen.
    thread.marks.patch({ selected: 0 });
    state.patch({ reply: replyTarget(message) });
  }

  return { draft, state, send, sendQuick, callUs, uploadAndSend, startReply };
}

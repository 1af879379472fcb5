/*
 * Reads raw server messages into the shape that the list, the rows and the outbox share, and
 * derives the short texts shown for them. The types are inferred from the reading functions, so a
 * field added there also appears in the type. Values pass through readers first, which spares the
 * screens from checking the raw data again.
 */
import { mediaUrl } from '@/config/media';
import { formatDate, readDate } from '@/lib/dates';
import { asId, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import { readTopic } from './topic';

const KINDS = ['text', 'system', 'card', 'image', 'voice', 'file', 'meeting', 'call'] as const;

export type ChatMessage = NonNullable<ReturnType<typeof readMessage>>;
export type MessageMeta = ReturnType<typeof readMeta>;

/**
 * Returns null without a positive id, which leaves 0 free to mean "no message". An unknown kind
 * becomes "text", so its body can still be shown.
 */
export function readMessage(value: unknown) {
  const fields = asRecord(value);
  const id = asNumber(fields.id);
  if (id <= 0) return null;
  return {
    id,
    kind: KINDS.find((kind) => kind === fields.kind) ?? 'text',
    body: asText(fields.body),
    mine: isSet(fields.mine),
    at: asText(fields.at),
    deleted: isSet(fields.deleted),
    attachment_url: mediaUrl(asText(fields.attachment_url)),
    attachment_name: asText(fields.attachment_name),
    meta: readMeta(asRecord(fields.meta)),
  };
}

/**
 * The string "0" is truthy in JavaScript and needs its own check: 0, "0" and "" are unset, while
 * 1, "1" and true are set.
 */
const isSet = (flag: unknown) => !!flag && flag !== '0';

const readMeta = (meta: Fields) => ({
  context: readTopic(meta.context),
  reply_text: asText(meta.reply_text),
  transcript: asText(meta.transcript).trim(),
  duration: asNumber(meta.duration),
  link: asText(meta.link),
  title: asText(meta.title),
  ref: asText(meta.ref),
  amount: asText(meta.amount),
  status: asText(meta.status),
  note: asText(meta.note),
  decision: asText(meta.decision),
  doc_id: asId(meta.doc_id || meta.quotation_id || null),
});

/** Formats a message's time as "2:07 PM"; a time zone in the text is ignored. */
export function clock(at: string): string {
  // Only the part up to the minutes is read, so a time of "14:07:33Z" shows as "2:07 PM". If no
  // date can be read, the five characters where the time would stand are shown unchanged.
  const date = readDate(/^\d{4}-\d\d-\d\d[ T]\d\d:\d\d/.exec(at)?.[0] ?? at);
  return date ? formatDate(date, 'h:mm a') : at.slice(11, 16);
}

export interface ReplyTarget {
  id: number;
  mine: boolean;
  text: string;
}

/** Summarises a message in one line. */
export function summaryOf({ kind, body, attachment_name, meta }: ChatMessage): string {
  // Kinds in this table ignore the body, so a voice note is never summarised by its transcript.
  // The others use the first that isn't empty of body, title and link, so a card without a body
  // shows its title.
  const texts: Partial<Record<typeof kind, string>> = {
    image: '📷 Photo',
    voice: '🎤 Voice note',
    file: attachment_name || 'Attachment',
  };
  return texts[kind] ?? (body || meta.title || meta.link);
}

export const replyTarget = (message: ChatMessage): ReplyTarget => ({
  id: message.id,
  mine: message.mine,
  text: summaryOf(message),
});

/** `term` is trimmed and in lower case. Deleted messages never match. */
export const searchMessages = (messages: readonly ChatMessage[], term: string) =>
  term
    ? messages.filter(({ body, deleted }) => !deleted && body.toLowerCase().includes(term))
    : messages;

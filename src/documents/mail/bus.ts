import { createEmitter } from '@/lib/emitter';

import type { CatalogueEntry } from '../erpCatalogue/entry';

/** A file to attach. Its source is the first of `dataUrl`, `entry`, `uri` and `url` that is given. */
export interface MailAttachment {
  /** The extension is optional. */
  name?: string;
  mime?: string;
  dataUrl?: string;
  entry?: CatalogueEntry;
  /** A local file or a data URI. */
  uri?: string;
  /** A remote document, fetched when the mail is sent. */
  url?: string;
}

export type MailVia = 'server' | 'mailto';

export interface MailComposeRequest {
  id: number;
  to: string;
  cc: string;
  subject: string;
  body: string;
  attachments: MailAttachment[];
  /** What the AI draft should be about. */
  ai: { what?: string; details?: string; lang?: string } | null;
  onSent: ((sent: { via: MailVia; to: string }) => void) | null;
}

type MailComposeOptions = Partial<Omit<MailComposeRequest, 'id' | 'attachments'>> & {
  attachments?: readonly (MailAttachment | null | undefined)[];
};

const requests = createEmitter<[MailComposeRequest]>();
let lastId = 0;

export const onMailCompose = requests.subscribe;

/** Opens the composer above all screens. False when none is mounted, so the caller can fall back. */
export function openMailComposer(options: MailComposeOptions = {}): boolean {
  const { to, cc, subject, body, attachments, ai, onSent } = options;
  const request: MailComposeRequest = {
    id: ++lastId,
    to: String(to || ''),
    cc: String(cc || ''),
    subject: String(subject || ''),
    body: String(body || ''),
    attachments: Array.isArray(attachments) ? attachments.filter(Boolean) : [],
    ai: ai ?? null,
    onSent: typeof onSent === 'function' ? onSent : null,
  };
  if (!requests.hasListeners()) return false;
  requests.emit(request);
  return true;
}

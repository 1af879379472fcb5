import { readBase64 } from '@/platform/files';

import type { MailAttachment } from './bus';
import { entryToDataUrl } from '../erpCatalogue/files';
import { docToFileUri } from '../fetchDoc';
import { safeStem } from '../saveOrShare';

export interface ResolvedAttachment {
  filename: string;
  mime: string;
  dataUrl: string;
  bytes: number;
}

const MIB = 1024 * 1024;
export const MAX_TOTAL_BYTES = 18 * MIB;

const TYPES = [
  ['pdf', 'application/pdf'],
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['webp', 'image/webp'],
  ['csv', 'text/csv'],
  ['txt', 'text/plain'],
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
  ['xls', 'application/vnd.ms-excel'],
  ['doc', 'application/msword'],
  ['zip', 'application/zip'],
  ['html', 'text/html'],
] as const;

/** A safe file name with an extension. */
export function attachName({ name, mime }: MailAttachment): string {
  const stem = safeStem(name);
  if (/\.[a-z\d]{2,5}$/i.test(stem)) return stem;
  return `${stem}.${TYPES.find(([, type]) => type === mime)?.[0] ?? 'pdf'}`;
}

export function mimeFor(filename: string, fallback = 'application/octet-stream'): string {
  const extension = filename.slice(filename.lastIndexOf('.') + 1).toLowerCase();
  return TYPES.find(([known]) => known === extension)?.[1] ?? fallback;
}

/** Estimated from the length of the base64 text, without decoding it. */
export function bytesOfDataUrl(dataUrl: string): number {
  const comma = dataUrl.indexOf(',');
  return comma < 0 ? 0 : Math.floor((dataUrl.length - comma - 1) * 0.75);
}

export const humanSize = (bytes: number) =>
  bytes >= MIB ? `${(bytes / MIB).toFixed(1)} MB` : `${Math.max(1, Math.round(bytes / 1024))} KB`;

export async function resolveAttachment(
  attachment?: MailAttachment | null,
): Promise<ResolvedAttachment> {
  if (!attachment) throw new Error('nothing to attach');
  const filename = attachName(attachment);
  const mime = attachment.mime || mimeFor(filename);
  const resolved = (dataUrl: string) => ({
    filename,
    mime,
    dataUrl,
    bytes: bytesOfDataUrl(dataUrl),
  });

  if (attachment.dataUrl) return resolved(attachment.dataUrl);
  if (attachment.entry) {
    const pdf = await entryToDataUrl(attachment.entry);
    return {
      ...resolved(pdf.dataUrl),
      mime: pdf.mime,
      filename: attachment.name ? filename : pdf.filename,
    };
  }
  const uri = attachment.uri || (attachment.url && (await docToFileUri(attachment.url, filename)));
  if (!uri) throw new Error(`nothing to attach for ${filename}`);
  return resolved(/^data:/i.test(uri) ? uri : `data:${mime};base64,${await readBase64(uri)}`);
}

/** One at a time, so that at most one document is being fetched. */
export async function resolveAll(
  attachments: readonly MailAttachment[] = [],
): Promise<ResolvedAttachment[]> {
  const resolved: ResolvedAttachment[] = [];
  for (const attachment of attachments) resolved.push(await resolveAttachment(attachment));
  const total = resolved.reduce((sum, { bytes }) => sum + bytes, 0);
  if (total > MAX_TOTAL_BYTES) {
    throw new Error(
      `The attachments come to ${humanSize(total)} — most mail servers refuse anything over ${humanSize(MAX_TOTAL_BYTES)}. Remove one and send it separately.`,
    );
  }
  return resolved;
}

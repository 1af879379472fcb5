import { errorText } from '@/lib/errors';
import { openInViewer, saveToFolder } from '@/platform/files';
import { canShareFiles, openShareSheet } from '@/platform/share';

import { PDF_MIME } from './pdf';

export interface ShareOptions {
  /** Without the extension. */
  name?: string;
  mimeType?: string;
  dialogTitle?: string;
  /** Go straight to the share sheet. */
  preferShare?: boolean;
  /** Offer the choice of a folder first. */
  askFolder?: boolean;
}

export type ShareOutcome =
  | {
      ok: true;
      where: 'saved' | 'opened' | 'shared';
      uri: string;
      filename: string;
      message?: never;
    }
  | { ok: false; where: 'none'; message: string; uri?: never; filename?: never };

export const safeStem = (name?: string | null) =>
  (name ?? '')
    .replace(/[\\/:*?"<>|\s]+/g, ' ')
    .trim()
    .slice(0, 80) || 'document';

export const safeFileName = (name?: string | null, ext = 'pdf') => `${safeStem(name)}.${ext}`;

const failure = (message: string): ShareOutcome => ({ ok: false, where: 'none', message });

/** Delivers a local file by the first way that works: a folder, a viewer, the share sheet. */
export async function saveOrShare(
  uri: string | null | undefined,
  options: ShareOptions = {},
): Promise<ShareOutcome> {
  if (!uri) return failure('The file could not be created.');
  const { name = 'document', mimeType = PDF_MIME, dialogTitle, preferShare, askFolder } = options;
  const filename = safeFileName(name, mimeType === PDF_MIME ? 'pdf' : 'bin');
  const file = { uri, name: filename, mime: mimeType };

  if (askFolder && !preferShare) {
    const saved = await saveToFolder(file).catch(() => null);
    if (saved) return { ok: true, where: 'saved', uri: saved, filename };
  }
  if (!preferShare) {
    try {
      await openInViewer(file);
      return { ok: true, where: 'opened', uri, filename };
    } catch {
      // No app views this type; the share sheet may still take it.
    }
  }
  if (!(await canShareFiles().catch(() => false))) {
    return failure('This device offers no way to save or share the file.');
  }
  try {
    await openShareSheet({ ...file, title: dialogTitle || name, uti: 'com.adobe.pdf' });
    return { ok: true, where: 'shared', uri, filename };
  } catch (error) {
    return failure(`Could not open the share sheet: ${errorText(error)}`);
  }
}

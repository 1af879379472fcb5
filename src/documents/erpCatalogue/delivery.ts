/** The ways in which a catalogue leaves the device. For mail, see `sendEmail`. */
import { erpapi } from '@/net/erp';
import { asFlag, asId, asRecord, asText, type Id } from '@/net/reading';
import { api } from '@/net/storefront';

import type { CatalogueEntry } from './entry';
import { ensureLocalFile, entryToDataUrl, pdfName, serverUrlOf } from './files';
import { isErpUrl } from '../erpStock/photos/urls';
import { PDF_MIME, printPdf } from '../pdf';
import { saveOrShare, type ShareOptions } from '../saveOrShare';

export interface EntryLink {
  url: string;
  filename: string;
  mime: string;
  /** Present when the PDF had to be uploaded. */
  dataUrl?: string;
}

/** The server may have written the user's token into the URL itself. */
const withoutToken = (url: string) =>
  isErpUrl(url) ? url.replace(/([?&])token=[^&#]*&?/g, '$1').replace(/[?&](?=#|$)/, '') : url;

/** A link for other people: to the server's copy, else to a fresh upload. */
export async function uploadEntry(entry: CatalogueEntry): Promise<EntryLink> {
  if (entry.file_url)
    return { url: withoutToken(serverUrlOf(entry)), filename: pdfName(entry), mime: PDF_MIME };
  const pdf = await entryToDataUrl(entry);
  const response = await erpapi.erpChatUpload(pdf);
  const url = asText(response.url);
  if (!url) throw new Error(asText(response.message) || 'upload failed');
  return { ...pdf, url };
}

/** True when the file was opened, shared or saved. */
export async function shareEntry(
  entry: CatalogueEntry,
  { dialogTitle, preferShare = false }: Pick<ShareOptions, 'dialogTitle' | 'preferShare'> = {},
): Promise<boolean> {
  const { file, name } = await ensureLocalFile(entry);
  return (await saveOrShare(file, { name: name || 'Catalogue', dialogTitle, preferShare })).ok;
}

export const whatsappEntry = (entry: CatalogueEntry) =>
  shareEntry(entry, { dialogTitle: 'Send on WhatsApp', preferShare: true });

export const printEntry = async (entry: CatalogueEntry): Promise<void> =>
  printPdf((await ensureLocalFile(entry)).file);

/** Posts the catalogue to a colleague in the team chat. */
export async function sendToChatUser(
  entry: CatalogueEntry,
  user: { id: Id },
  note = '',
): Promise<true> {
  const link = await uploadEntry(entry);
  const chat = asRecord(await api.erpChatCreate({ user_id: user.id, user_ids: [user.id] }));
  const conversation_id = asId(chat.conversation_id || chat.id || asRecord(chat.conversation).id);
  if (!conversation_id) throw new Error('could not open a chat with that user');

  const sent = asRecord(
    await api.erpChatSend({
      conversation_id,
      kind: 'file',
      body: note.trim() || `📒 Catalogue · ${entry.name} (${entry.count} pieces)`,
      attachment_url: link.url,
      attachment_name: link.filename,
    }),
  );
  if (sent.error || !(asFlag(sent.success) || sent.message || sent.id))
    throw new Error('message not sent');
  return true;
}

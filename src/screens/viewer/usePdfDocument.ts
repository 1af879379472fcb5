/*
 * Turns a PDF, given as a local file or a server address, into one file on the device, and offers
 * to download or mail it. The load runs first, and its result feeds both actions. Until it is
 * there, the download stays disabled.
 */
import { docToFileUri } from '@/documents/fetchDoc';
import { openMailComposer } from '@/documents/mail/bus';
import { PDF_MIME } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

interface PdfSource {
  url: string;
  fileUri: string;
  title: string;
}

/**
 * A local file wins without any request. With neither source it fails at once, and a failed fetch
 * is rethrown as a `Failure` with a readable text.
 */
async function localFile({ url, fileUri }: PdfSource, name: string) {
  if (fileUri) return fileUri;
  if (!url) throw new Failure('No document was provided.');
  return docToFileUri(url, name).catch((error: unknown) => {
    throw new Failure(errorText(error, 'Could not load this document.'));
  });
}

async function deliver(uri: string | undefined, stem: string) {
  const options = { name: stem, mimeType: PDF_MIME, dialogTitle: `${stem}.pdf` };
  const { ok } = await saveOrShare(uri, options);
  // Throwing hands the failure to the error callback of `useActionPress`, which shows the alert.
  if (!ok) throw new Error('This device could not open or share the file.');
}

export function usePdfDocument(source: PdfSource) {
  const { url, fileUri, title } = source;
  // Each run of other characters becomes one underscore: "Rings & Co. 2" gives "Rings_Co_2".
  const stem = (title || 'document').replace(/[^\w-]+/g, '_');
  const name = `${stem}.pdf`;
  const file = useLoad(() => localFile(source, name), [url, fileUri, name], undefined, {
    refreshOnReturn: false,
  });
  const uri = file.data;

  const { press: download, busy: isDownloading } = useActionPress(
    () => deliver(uri, stem),
    !uri,
    (error) => showAlert('Download failed', `Could not download the PDF: ${errorText(error)}`),
  );

  function mail() {
    const isOpen = openMailComposer({
      subject: title || 'Document',
      attachments: [{ name, mime: PDF_MIME, uri }],
      ai: { what: `sending ${title || 'a document'} to the recipient` },
    });
    // Without a composer, the user still gets the file by the download route.
    if (!isOpen) void download();
  }

  return { file, download, isDownloading, mail };
}

/** Uploads, shares and removes the documents of a piece. */
import { mediaUrl } from '@/config/media';
import { errorText } from '@/lib/errors';
import { isWebLink } from '@/lib/links';
import { createStore } from '@/lib/store';
import { withDeadline } from '@/net/deadline';
import type { Fields, Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { download, readBody, writeTemporary } from '@/platform/files';
import { openWebLink } from '@/platform/links';
import type { PickedImage } from '@/platform/mediaTypes';
import { canShareFiles, openShareSheet } from '@/platform/share';
import {
  isImageCertificate,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from '@/screens/product';
import type { ExhibitionItem } from '@/screens/staffPieces';
import { showToast } from '@/ui/overlays/Toast';

const DOWNLOAD_TIMEOUT_MS = 60_000;

const toast = (text: string, success = false) => showToast(text, { success, duration: 2200 });

export const openCert = ({ url }: ItemCertificate) => openWebLink(mediaUrl(url));

/**
 * Each run of characters other than ASCII letters, digits, `_`, `.` and `-` becomes a single
 * hyphen: an image titled "Ring 12/34" is shared as "Ring-12-34.jpg".
 */
const sharedFileName = (certificate: ItemCertificate) =>
  (certificate.title || 'certificate').replace(/[^\w.-]+/g, '-') +
  (isImageCertificate(certificate) ? '.jpg' : '.pdf');

async function downloadCert(certificate: ItemCertificate, name: string) {
  const url = mediaUrl(certificate.url);
  // Like the other errors thrown here, this one makes `shareCert` fall back to opening the URL.
  if (!isWebLink(url)) throw new Error('The document has no web address.');
  // Reading the body is inside the deadline too, so a transfer that stalls halfway is also given
  // up after 60 seconds.
  const bytes = await withDeadline(async (signal) => {
    const response = await download(url, { headers: {}, signal, redirect: 'follow' });
    // Some servers send their error page with the status 200.
    const isErrorPage = /html|json/i.test(response.headers.get('content-type') ?? '');
    if (!response.ok || isErrorPage) throw new Error('The server did not send the document.');
    return readBody(response);
  }, DOWNLOAD_TIMEOUT_MS);
  return writeTemporary(name, bytes);
}

/** Asks first. Returns whether the server has removed it. */
export async function removeCert({ id }: ItemCertificate): Promise<boolean> {
  const question = 'Unlink this certificate from the piece?';
  // Without a yes nothing is sent, and false tells the caller to leave its list alone.
  if (!(await confirm('Remove certificate', question, { yes: 'Remove', destructive: true }))) {
    return false;
  }
  const isRemoved = !!(await api.removeItemCert(id)).success;
  toast(isRemoved ? 'Removed' : 'Could not remove', isRemoved);
  return isRemoved;
}

/**
 * Fixed when the upload starts: the piece and callbacks stay the same even if another piece is
 * opened before it ends.
 */
interface Upload {
  piece: ExhibitionItem;
  /** How many documents the piece has. */
  count: number;
  user: Fields | null;
  /** Null when the server confirmed the upload without sending the document. */
  onUploaded: (certificate: ItemCertificate | null) => void;
  /** Reloads the list, which may contain an upload that got no response. */
  reload: () => unknown;
}

export function createFiling() {
  /** An upload and the download for a share can overlap. */
  const state = createStore({
    progress: null as number | null,
    downloads: 0,
    /** The image that is being uploaded, or whose upload failed, and its piece. */
    unsent: null as { image: PickedImage; pieceId: Id } | null,
  });
  // A counter, not a flag, because several shares can overlap: when one of two downloads ends, 2
  // becomes 1 and the screen stays busy.
  const countDownload = (step: number) => state.patch({ downloads: state.get().downloads + step });

  async function pickAndUpload(
    source: CertificateSource,
    { piece, count, user, onUploaded, reload }: Upload,
  ) {
    const response = await uploadCertificate({
      item: { id: piece.id, code: piece.item_code || piece.design, name: piece.name },
      source,
      count,
      user,
      refusal: {
        title: 'Camera access needed',
        message: 'Allow camera access to photograph the certificate.',
      },
      accept(image) {
        // Remembered before the outcome is known, so that a failure after this point still leaves
        // an image to offer again. An image without base64 data is never stored, as there would be
        // nothing to send.
        if (image.base64) state.patch({ unsent: { image, pieceId: piece.id } });
        else toast('Could not read that file.');
        return !!image.base64;
      },
      // The `finally` below clears the progress after success, failure and exceptions alike.
      // Otherwise `isBusy` would stay true and the upload buttons would remain disabled.
      onProgress: (progress) => state.patch({ progress }),
      reload,
    }).finally(() => state.patch({ progress: null }));
    // Without a response nothing is confirmed, so `unsent` stays and no toast appears here.
    if (!response) return;
    // A refusal keeps `unsent` as well; only a confirmed upload clears it below.
    if (!response.success) return toast(messageOf(response, 'Upload failed'));
    state.patch({ unsent: null });
    onUploaded(readItemCertificate(response.certificate));
    toast('Certificate uploaded', true);
  }

  return {
    state,
    // Turns exceptions into a toast, because the buttons that start an upload don't handle a
    // rejected promise. The image stays in `unsent` for another try.
    upload: (source: CertificateSource, upload: Upload) =>
      pickAndUpload(source, upload).catch((error: unknown) =>
        toast(`Upload failed: ${errorText(error)}`),
      ),
    /** Opens the document's URL if it can't be shared as a file. */
    async shareCert(certificate: ItemCertificate) {
      const name = sharedFileName(certificate);
      // The fallback uses the same image test as `sharedFileName`, so the type and the file
      // extension agree when the certificate has no type stored.
      const mime =
        certificate.mime || (isImageCertificate(certificate) ? 'image/jpeg' : 'application/pdf');
      try {
        countDownload(1);
        // Counted down as soon as the download ends, so the screen isn't busy while the share
        // sheet is open.
        const uri = await downloadCert(certificate, name).finally(() => countDownload(-1));
        if (await canShareFiles()) await openShareSheet({ uri, name, mime });
      } catch {
        // Reached when the download fails and also when opening the share sheet does.
        await openCert(certificate);
      }
    },
  };
}

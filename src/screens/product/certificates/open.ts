import { withDeadline } from '@/net/deadline';
import { showAlert } from '@/platform/alerts';
import { download, readBody, writeTemporary } from '@/platform/files';
import { openLinkOrThrow } from '@/platform/links';
import { canShareFiles, shareFile } from '@/platform/share';

import { certificateUrl } from './certs';
import { isLabSite } from './labs';

const MAX_BYTES = 20 << 20;
const FILE = /\.(pdf|jpe?g|png|webp)(?=[?#]|$)/i;
const PDF_SIGNATURE = '%PDF-';

function requireSafeUrl(link: string): string {
  const url = certificateUrl(link);
  if (!url) throw new Error('Certificate address is unavailable or unsafe.');
  return url;
}

export async function openCertificate(link: string): Promise<void> {
  await openLinkOrThrow(requireSafeUrl(link));
}

/** Shares a copy of the document; a web page is opened instead. */
export async function shareCertFile(link: string, name = 'certificate'): Promise<void> {
  const url = requireSafeUrl(link);
  const isDocument = FILE.test(url) || /\/c\/|cert-pdf/i.test(url);
  if (isLabSite(url) || !isDocument) return openCertificate(url);
  if (!(await canShareFiles())) {
    throw new Error('Sharing is unavailable on this device. Use View certificate instead.');
  }
  const extension = FILE.exec(url)?.[1] ?? 'pdf';
  const document = await withDeadline((signal) => fetchDocument(url, extension, signal), 30_000);
  const file = `${name.replace(/[^\w.-]+/g, '-')}-${Date.now()}.${extension}`;
  const uri = await writeTemporary(file, document.data);
  // No deadline here: the user may stay in the share sheet for any time. The other app may read the
  // file even later, so it stays in the cache, which Android clears by itself.
  if (!(await shareFile({ uri, name: file, mime: document.mime }))) throw new Error();
}

async function fetchDocument(url: string, extension: string, signal: AbortSignal) {
  const isPdf = /pdf/i.test(extension);
  const headers = { Accept: isPdf ? 'application/pdf' : 'image/*' };
  const response = await download(url, { headers, signal });
  const [mime = ''] = (response.headers.get('content-type') ?? '').toLowerCase().split(';');
  const isExpectedType = isPdf ? mime.includes('application/pdf') : mime.startsWith('image/');
  if (!response.ok || !isExpectedType) {
    throw new Error('Certificate download failed. Please try again.');
  }

  const contentLength = Number(response.headers.get('content-length'));
  const data = contentLength > MAX_BYTES ? null : await readBody(response).catch(unreadable);
  if (!data?.length || data.length > MAX_BYTES) {
    throw new Error('Certificate file is empty or exceeds 20 MB.');
  }
  if (isPdf && String.fromCharCode(...data.subarray(0, 5)) !== PDF_SIGNATURE) {
    throw new Error('The server did not return a valid certificate PDF.');
  }
  return { data, mime };
}

function unreadable(): never {
  throw new Error('Could not read the certificate file.');
}

/** Alerts the user that a certificate could not be opened or shared. */
export function certificateError(error: unknown): void {
  const message = error instanceof Error ? error.message : '';
  showAlert('Certificate', message || 'Could not open or share the certificate. Please try again.');
}

/** Opens certificates, and hands copies of them to other apps. */
import { withDeadline } from '@/net/deadline';
import { showAlert } from '@/platform/alerts';
import { deleteFile, download, writeTemporary } from '@/platform/files';
import { openLink } from '@/platform/links';
import { canShareFiles, shareFile } from '@/platform/share';

import { certificateUrl } from './certs';
import { isLabSite } from './labs';

const MOST_BYTES = 20 << 20;
const FILE = /\.(pdf|jpe?g|png|webp)(?=[?#]|$)/i;
const PDF_SIGNATURE = '%PDF-';

function safe(address: string): string {
  const url = certificateUrl(address);
  if (!url) throw new Error('Certificate address is unavailable or unsafe.');
  return url;
}

export async function openCertificate(address: string): Promise<void> {
  // What the person is told then is the same for every phone.
  if (!(await openLink(safe(address)))) throw new Error();
}

/** Shares a copy of the document; a page on the web is opened instead. */
export async function shareCertFile(address: string, name = 'certificate'): Promise<void> {
  const url = safe(address);
  const isDocument = FILE.test(url) || /\/c\/|cert-pdf/i.test(url);
  if (isLabSite(url) || !isDocument) return openCertificate(url);
  if (!(await canShareFiles())) {
    throw new Error('Sharing is unavailable on this device. Use View certificate instead.');
  }
  const kind = FILE.exec(url)?.[1] ?? 'pdf';
  const document = await withDeadline((signal) => fetchDocument(url, kind, signal), 30_000);
  const file = `${name.replace(/[^\w.-]+/g, '-')}-${Date.now()}.${kind}`;
  const uri = await writeTemporary(file, document.data);
  try {
    // Choosing whom to send it to may take as long as it takes.
    if (!(await shareFile({ uri, name: file, mime: document.mime }))) throw new Error();
  } finally {
    await deleteFile(uri);
  }
}

async function fetchDocument(url: string, kind: string, signal: AbortSignal) {
  const isPdf = /pdf/i.test(kind);
  const headers = { Accept: isPdf ? 'application/pdf' : 'image/*' };
  const answer = await download(url, { headers, signal });
  const [mime = ''] = (answer.headers.get('content-type') ?? '').toLowerCase().split(';');
  const isWanted = isPdf ? mime.includes('application/pdf') : mime.startsWith('image/');
  if (!answer.ok || !isWanted) throw new Error('Certificate download failed. Please try again.');

  const told = Number(answer.headers.get('content-length'));
  const data = told > MOST_BYTES ? null : await read(answer);
  if (!data?.length || data.length > MOST_BYTES) {
    throw new Error('Certificate file is empty or exceeds 20 MB.');
  }
  if (isPdf && String.fromCharCode(...data.subarray(0, 5)) !== PDF_SIGNATURE) {
    throw new Error('The server did not return a valid certificate PDF.');
  }
  return { data, mime };
}

async function read(answer: Response): Promise<Uint8Array> {
  try {
    return new Uint8Array(await answer.arrayBuffer());
  } catch {
    throw new Error('Could not read the certificate file.');
  }
}

/** The one place where a person learns that a certificate didn't open. */
export function certificateError(error: unknown): void {
  const told = error instanceof Error ? error.message : '';
  showAlert('Certificate', told || 'Could not open or share the certificate. Please try again.');
}

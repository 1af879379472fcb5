/*
 * Loads a piece's filed and design certificates and lets the user upload or remove filed ones. The
 * server's list is left untouched: uploads and removed ids are kept in separate state and merged
 * into it on each render. Uploads and confirmed removals go through one exclusive runner, which
 * sets busy and alerts failures. That local state is not reset when the id changes, which is why
 * another piece needs a remount.
 */
import { useState } from 'react';

import { useSession } from '@/context/app';
import { getErpToken } from '@/net/erp/core';
import { asList, type Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import type { PickedImage } from '@/platform/mediaTypes';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import {
  currentItemCerts,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type ItemCertificate,
} from './itemCerts';
import { readDesignCertificates } from './labCerts';
import { useExclusiveAction } from './useExclusiveAction';

/**
 * 10,485,760 bytes, compared with the decoded size of the image.
 */
const MAX_BYTES = 10 << 20;

/** The data and actions of the certificates panel. Remount its component for another piece. */
export function useCertificates(id: Id | null, code: string, name: string) {
  const { user, isAdmin } = useSession();
  const { busy, run } = useExclusiveAction();
  const [progress, setProgress] = useState<number | null>(null);
  // Not added to the loaded list, so that an upload shows even if that failed to load.
  const [uploaded, setUploaded] = useState<ItemCertificate[]>([]);
  /** The image being uploaded, or the one whose upload failed. */
  const [unsent, setUnsent] = useState<PickedImage | null>(null);
  const [removedIds, setRemovedIds] = useState<Id[]>([]);
  const enabled = id !== null;
  // Admins and other users read from different sources, but both answers are parsed alike.
  const filed = useLoad(
    () => (isAdmin ? currentItemCerts : api.itemCerts)(String(id)),
    [id],
    (response) => asList(response.certificates, readItemCertificate),
    { enabled, fallbackMessage: 'Certificates could not load.' },
  );
  // Without an ERP token this yields an empty list and sends no request.
  const design = useLoad(
    async () => (getErpToken() ? api.erpDesignCertificates({ id: String(id) }) : { pieces: [] }),
    [id],
    ({ pieces }) => readDesignCertificates(pieces),
    { enabled },
  );

  const loaded = filed.data ?? [];
  // Once a reload returns an uploaded certificate, the loaded copy replaces the local one, so it
  // is not listed twice.
  const isNew = (document: ItemCertificate) => !loaded.some((other) => other.id === document.id);
  const documents = [...uploaded.filter(isNew), ...loaded].filter(
    (document) => !removedIds.includes(document.id),
  );

  function accept(image: PickedImage) {
    if (!image.base64) return false;
    // Four base64 characters carry three bytes, so 4,000,000 characters count as 3,000,000 bytes.
    // Padding makes the estimate at most two bytes too high.
    if (!/^image\/(jpeg|png|webp)$/i.test(image.mime) || image.base64.length * 0.75 > MAX_BYTES) {
      throw new Failure('Choose a JPG, PNG or WebP image up to 10 MB.');
    }
    // Set before the upload and cleared after success, so a failed image stays available to the
    // panel.
    setUnsent(image);
    return true;
  }

  async function pickAndUpload(pieceId: Id, source: CertificateSource) {
    const response = await uploadCertificate({
      item: { id: pieceId, code, name },
      source,
      count: documents.length,
      user,
      refusal: { title: 'Certificate', message: 'Camera permission denied.' },
      accept,
      onProgress: setProgress,
      reload: filed.reload,
    }).finally(() => setProgress(null));
    // No response means there is nothing to add or report.
    if (!response) return;
    // A reply that claims success but holds no readable certificate is treated as a failure too.
    const certificate = response.success ? readItemCertificate(response.certificate) : null;
    if (!certificate) throw new Failure(messageOf(response, 'Upload failed.'));
    setUnsent(null);
    setUploaded((earlier) => [certificate, ...earlier]);
  }

  const upload = (source: CertificateSource) =>
    run(async () => {
      if (id === null) return;
      await pickAndUpload(id, source).catch((error: unknown) => {
        // A Failure carries text meant for the user, so it passes through; other errors get a
        // general message.
        throw error instanceof Failure ? error : new Failure('Upload failed. Please try again.');
      });
    });

  async function remove(document: ItemCertificate) {
    const question = `Unlink “${document.title}” from this piece?`;
    const buttons = { yes: 'Remove', no: 'Keep', destructive: true };
    // Asked outside run, so busy is not set while the question is open.
    if (!(await confirm('Remove certificate', question, buttons))) return;
    await run(async () => {
      const { success } = await api.removeItemCert(document.id);
      if (!success) throw new Failure('Could not remove it. Please try again.');
      // The id is hidden only after the server confirms, from uploads and loaded documents alike.
      setRemovedIds((ids) => [...ids, document.id]);
    });
  }

  return {
    isAdmin,
    documents,
    designCerts: design.data ?? [],
    loading: enabled && filed.loading,
    error: filed.error,
    reload: filed.reload,
    busy,
    progress,
    unsent,
    run,
    upload,
    remove,
  };
}

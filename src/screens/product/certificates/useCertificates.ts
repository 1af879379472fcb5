import { useState } from 'react';

import { useSession } from '@/context/app';
import { getErpToken } from '@/net/erp/core';
import { asList, type Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import type { PickedImage } from '@/platform/mediaTypes';
import { warnIfUnanswered } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import {
  currentItemCerts,
  MAYBE_UPLOADED,
  pickCertificateImage,
  readItemCertificate,
  uploadCertificate,
  type CertificateSource,
  type CertificateUpload,
  type ItemCertificate,
} from './itemCerts';
import { readDesignCertificates } from './labCerts';
import { useExclusiveAction } from './useExclusiveAction';

const MAX_BYTES = 10 << 20;

/** The data and actions of the certificates panel. Mount it anew for another piece. */
export function useCertificates(id: Id | null, code: string, name: string) {
  const { user, isAdmin } = useSession();
  const { busy, run } = useExclusiveAction();
  const [progress, setProgress] = useState<number | null>(null);
  // Kept apart from the loaded list, so that an upload also shows when the list failed to load.
  const [uploaded, setUploaded] = useState<ItemCertificate[]>([]);
  /** The image that is being uploaded, or whose upload failed. */
  const [unsent, setUnsent] = useState<PickedImage | null>(null);
  const [removedIds, setRemovedIds] = useState<Id[]>([]);
  const enabled = id !== null;
  const filed = useLoad(
    () => (isAdmin ? currentItemCerts : api.itemCerts)(String(id)),
    [id],
    (response) => asList(response.certificates, readItemCertificate),
    { enabled, fallbackMessage: 'Certificates could not load.' },
  );
  const design = useLoad(
    async () => (getErpToken() ? api.erpDesignCertificates({ id: String(id) }) : { pieces: [] }),
    [id],
    ({ pieces }) => readDesignCertificates(pieces),
    { enabled },
  );

  const loaded = filed.data ?? [];
  const isNew = (document: ItemCertificate) => !loaded.some((other) => other.id === document.id);
  const documents = [...uploaded.filter(isNew), ...loaded].filter(
    (document) => !removedIds.includes(document.id),
  );

  const upload = (source: CertificateSource) =>
    run(async () => {
      if (id === null) return;
      const item = { id, code, name };
      const details = { item, count: documents.length, user, onProgress: setProgress };
      const certificate = await pickAndUpload(source, details, {
        onPicked: setUnsent,
        reloadList: filed.reload,
      }).finally(() => setProgress(null));
      if (!certificate) return;
      setUnsent(null);
      setUploaded((earlier) => [certificate, ...earlier]);
    });

  async function remove(document: ItemCertificate) {
    const question = `Unlink “${document.title}” from this piece?`;
    const buttons = { yes: 'Remove', no: 'Keep', destructive: true };
    if (!(await confirm('Remove certificate', question, buttons))) return;
    await run(async () => {
      const { success } = await api.removeItemCert(document.id);
      if (!success) throw new Failure('Could not remove it. Please try again.');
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

/** Null when the user cancels or no answer came; rejects with the message to show. */
async function pickAndUpload(
  source: CertificateSource,
  upload: Omit<CertificateUpload, 'image' | 'source'>,
  { onPicked, reloadList }: { onPicked: (image: PickedImage) => void; reloadList: () => unknown },
) {
  try {
    const image = await pickCertificateImage(source, {
      title: 'Certificate',
      message: 'Camera permission denied.',
    });
    if (!image?.base64) return null;
    if (!/^image\/(jpeg|png|webp)$/i.test(image.mime) || image.base64.length * 0.75 > MAX_BYTES) {
      throw new Failure('Choose a JPG, PNG or WebP image up to 10 MB.');
    }
    onPicked(image);
    upload.onProgress(0);
    const response = await uploadCertificate({ ...upload, image, source });
    if (warnIfUnanswered(response, MAYBE_UPLOADED)) {
      void reloadList();
      return null;
    }
    const certificate = response.success ? readItemCertificate(response.certificate) : null;
    if (!certificate) throw new Failure(messageOf(response, 'Upload failed.'));
    return certificate;
  } catch (error) {
    throw error instanceof Failure ? error : new Failure('Upload failed. Please try again.');
  }
}

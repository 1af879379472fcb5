/*
 * Loads the documents of the open piece and joins them with one filing that uploads, shares and
 * removes. The loaded data carries the id of its owner, which is compared with the current piece
 * before the list is shown or changed. Confirmed changes are applied to the list in place where
 * possible, and otherwise it is loaded again.
 */
import { useState } from 'react';

import { useSession } from '@/context/app';
import { useStore } from '@/lib/store';
import { asList, type Id } from '@/net/reading';
import {
  currentItemCerts,
  readItemCertificate,
  type CertificateSource,
  type ItemCertificate,
} from '@/screens/product';
import type { ExhibitionItem } from '@/screens/staffPieces';
import { useLoad } from '@/ui/data/useLoad';

import { createFiling, removeCert } from './filing';

/** The documents of the open piece. An upload may end after another piece has been opened. */
export function useCertificates(piece: ExhibitionItem | null, onAdded: (id: Id) => void) {
  const { user } = useSession();
  const ref = String(piece?.id ?? '');
  const list = useLoad(
    () => currentItemCerts(ref),
    [ref],
    (response) => ({ owner: ref, items: asList(response.certificates, readItemCertificate) }),
    { enabled: !!piece },
  );
  // Created once and kept when the piece changes, so a running upload and its unsent image aren't
  // lost.
  const [filing] = useState(createFiling);
  const { progress, downloads, unsent } = useStore(filing.state);

  // `ref` is the piece of the render that started the action. If an upload for piece 7 ends while
  // the list of piece 8 is loaded, "8" differs from "7" and the data stays as it is.
  const change = (update: (items: ItemCertificate[]) => ItemCertificate[]) =>
    list.setData((data) => (data.owner === ref ? { ...data, items: update(data.items) } : data));
  // Also applied before adding, so a document that was already listed doesn't appear twice.
  const without = (items: ItemCertificate[], { id }: ItemCertificate) =>
    items.filter((item) => item.id !== id);
  const certificates = list.data?.owner === ref ? list.data.items : undefined;

  return {
    /** Undefined until they have loaded. */
    certificates,
    state: list.error === null ? list.state : { error: true as const, message: list.error },
    error: list.error,
    reload: list.reload,
    isBusy: progress !== null || downloads > 0,
    progress,
    /** The image to offer again after its upload failed. */
    unsent: unsent?.pieceId === piece?.id ? unsent?.image : undefined,
    upload: (source: CertificateSource) =>
      piece &&
      filing.upload(source, {
        piece,
        count: certificates?.length ?? 0,
        user,
        // Runs with the values from the start of the upload. The count is raised in either case;
        // the list is loaded again if the server sent no document or the list hadn't loaded by
        // then.
        onUploaded: (added) => {
          onAdded(piece.id);
          if (added && certificates) change((items) => [added, ...without(items, added)]);
          else void list.reload();
        },
        reload: list.reload,
      }),
    share: filing.shareCert,
    remove: async (certificate: ItemCertificate) => {
      if (await removeCert(certificate)) change((items) => without(items, certificate));
    },
  };
}

export type Certificates = ReturnType<typeof useCertificates>;

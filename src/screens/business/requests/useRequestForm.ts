/*
 * Holds the draft of one request, offers the kinds whose feature is on, and sends the result. The
 * forms write to the draft through `bind`, `setPieces` and `photoPicker`. `submit` turns it into a
 * body, stops with an alert if that names no piece, and otherwise sends it with the photos.
 */
import { useState } from 'react';

import { featureOn, type BizContext } from '@/context/portal/bizContext';
import { showAlert } from '@/platform/alerts';
import { unconfirmed } from '@/ui/data/unconfirmed';

import type { PickedPiece } from './purchasedPieces';
import { missingPieces, REQUEST_KINDS, requestBody } from './request';
import type { FieldName, RequestFields, RequestKind } from './request';
import type { PortalPhoto } from '../photos/photos';
import { usePhotoRequest } from '../photos/usePhotoRequest';

interface Draft {
  /**
   * Compared by identity, which works because `filter` and `find` hand on the same `REQUEST_KINDS`
   * objects.
   */
  kind?: RequestKind;
  fields: RequestFields;
  photos: PortalPhoto[];
  pieces: PickedPiece[];
}
const emptyDraft = (kind?: RequestKind): Draft => ({ kind, fields: {}, photos: [], pieces: [] });

export function useRequestForm(openOn: unknown, context: BizContext | null, reload: () => unknown) {
  const [chosen, setChosen] = useState(
    () => REQUEST_KINDS.find(({ type }) => type === openOn)?.key,
  );
  const kinds = REQUEST_KINDS.filter(({ type }) => featureOn(context, type));
  // A chosen kind that is switched off gives way to the first available one, but `chosen` keeps it
  // for when it is on again. Without any kind this is undefined, and `submit` does nothing.
  const kind = kinds.find(({ key }) => key === chosen) ?? kinds[0];
  const [draft, setDraft] = useState(() => emptyDraft(kind));
  // Each kind starts with an empty draft, also when the previous kind was switched off meanwhile.
  if (draft.kind !== kind) setDraft(emptyDraft(kind));

  const { send, progress, setPicking } = usePhotoRequest({
    startText: 'Sending…',
    onSent: ({ message }) => {
      showAlert('Request sent', message || 'Our team will reply here and in your notifications.');
      setDraft(emptyDraft(kind));
      reload();
    },
    unconfirmed: unconfirmed('the request', 'sent', 'under Requests'),
    onUnconfirmed: reload,
  });

  const submit = () => {
    if (!kind) return;
    const body = requestBody(kind.type, draft.fields, draft.pieces);
    const missing = missingPieces(body);
    return missing ? showAlert(missing[0], missing[1]) : send(body, draft.photos);
  };

  return {
    ...draft,
    kinds,
    progress,
    submit,
    choose: setChosen,
    photoPicker: {
      files: draft.photos,
      onChange: (photos: PortalPhoto[]) => setDraft((held) => ({ ...held, photos })),
      onPicking: setPicking,
    },
    setPieces: (pieces: PickedPiece[]) => setDraft((held) => ({ ...held, pieces })),
    // The update starts from `held`, the newest draft, so edits in quick succession don't undo
    // each other. Clearing a field leaves an empty string, not an absent key.
    bind: (name: FieldName) => ({
      value: draft.fields[name],
      onChange: (text: string) =>
        setDraft((held) => ({ ...held, fields: { ...held.fields, [name]: text } })),
    }),
  };
}
export type RequestForm = ReturnType<typeof useRequestForm>;

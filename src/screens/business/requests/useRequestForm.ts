import { useState } from 'react';

import { showAlert } from '@/platform/alerts';
import { unconfirmed } from '@/ui/data/unconfirmed';

import type { PickedPiece } from './purchasedPieces';
import { missingPieces, REQUEST_KINDS, requestBody } from './request';
import type { FieldName, RequestFields, RequestKind } from './request';
import { featureOn, type BizContext } from '../access/context';
import type { PortalPhoto } from '../photos/photos';
import { usePhotoRequest } from '../photos/usePhotoRequest';

interface Draft {
  fields: RequestFields;
  photos: PortalPhoto[];
  pieces: PickedPiece[];
}
const EMPTY: Draft = { fields: {}, photos: [], pieces: [] };

export function useRequestForm(openOn: unknown, context: BizContext | null, reload: () => unknown) {
  const [chosen, setChosen] = useState(
    () => REQUEST_KINDS.find(({ type }) => type === openOn)?.key,
  );
  const kinds = REQUEST_KINDS.filter(({ type }) => featureOn(context, type));
  const kind = kinds.find(({ key }) => key === chosen) ?? kinds[0];
  // Each kind has its own, so that a look at another one loses nothing.
  const [drafts, setDrafts] = useState<Partial<Record<RequestKind['key'], Draft>>>({});
  const draft = (kind && drafts[kind.key]) ?? EMPTY;
  const change = (update: (draft: Draft) => Partial<Draft>) => {
    if (!kind) return;
    setDrafts((held) => {
      const current = held[kind.key] ?? EMPTY;
      return { ...held, [kind.key]: { ...current, ...update(current) } };
    });
  };

  const { send, progress, setPicking } = usePhotoRequest({
    startText: 'Sending…',
    onSent: ({ message }) => {
      showAlert('Request sent', message || 'Our team will reply here and in your notifications.');
      change(() => EMPTY);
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
    kind,
    kinds,
    progress,
    submit,
    choose: setChosen,
    photoPicker: {
      files: draft.photos,
      onChange: (photos: PortalPhoto[]) => change(() => ({ photos })),
      onPicking: setPicking,
    },
    setPieces: (pieces: PickedPiece[]) => change(() => ({ pieces })),
    bind: (name: FieldName) => ({
      value: draft.fields[name],
      onChange: (text: string) => change(({ fields }) => ({ fields: { ...fields, [name]: text } })),
    }),
  };
}
export type RequestForm = ReturnType<typeof useRequestForm>;

/*
 * Opens one document, either handed over by the previous screen or loaded by its id, and lets the
 * user send it on or change its status. A document given in the parameters is shown without a
 * request. Otherwise the id is loaded, and the screen shows the loading state, an error with a
 * retry, or "not found". Once there is a document, `LoadedDocument` takes over and keeps the
 * status that the user toggles.
 */
import { useState } from 'react';

import { useConfig } from '@/context/app';
import { asId, asRecord, asText } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import { showAlert } from '@/platform/alerts';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Screen } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';

import { deliveryOf } from './delivery';
import { companyOf, readExhibitionDocument, type ExhibitionDocument } from './document';
import { DocumentActions } from './DocumentActions';
import { DocumentSheet } from './DocumentSheet';

const NOT_FOUND = 'Document not found.';

/**
 * Gives null for anything that is not a record. Without this check the reader would turn a missing
 * value into a blank document, with texts of "" and amounts of 0.
 */
const readDoc = (value: unknown) =>
  asRecord(value) === value ? readExhibitionDocument(value) : null;

export function ExhibitionDocScreen(params: ScreenProps<'ExhibitionDoc'>) {
  const given = readDoc(params.doc);
  const id = asId(params.id) ?? given?.id ?? null;
  // Runs only with an id and no given document, so the `''` for a null id merely satisfies the
  // type.
  const load = useLoad(
    () => api.exhibitionDoc(id ?? ''),
    [id],
    (response) => readDoc(response.doc),
    { enabled: !given && id !== null, fallbackMessage: NOT_FOUND },
  );
  const doc = given ?? load.data;
  // The key, because a colleague may have changed the status when it is loaded again.
  if (doc) return <LoadedDocument key={`${id} ${doc.status}`} doc={{ ...doc, id }} />;

  // Without an id nothing is ever loaded, so it counts as missing at once, like a 404. Other
  // failures keep `load.state` and can be retried.
  const isMissing = id === null || statusOf(asRecord(load.errorResponse) as ApiResult) === 404;
  return (
    <Screen title="Document" style={isMissing && { justifyContent: 'center' }}>
      <FeedbackState
        state={isMissing ? null : load.state}
        onRetry={load.reload}
        icon="document-text-outline"
        title={NOT_FOUND}
      />
    </Screen>
  );
}

function LoadedDocument({ doc: loaded }: { doc: ExhibitionDocument }) {
  const { config } = useConfig();
  // Paper is white in both themes, and a dark theme's accent is too pale for it.
  const company = companyOf(config, lightCardTheme(useTheme()).gold);
  const [status, setStatus] = useState(loaded.status);
  // The merged document feeds both the sheet and `deliveryOf`, so a PDF made after a change
  // carries the new status.
  const doc = { ...loaded, status };

  // "draft" becomes "sent"; another status, such as "accepted", goes back to "draft".
  const target = status === 'draft' ? 'sent' : 'draft';
  const change = useWrite(() => api.exhibitionDocStatus(doc.id ?? '', target), {
    // The status in the response wins over the requested one.
    onDone: (response) => setStatus(asText(response.status, target)),
    onFailed: (message) => showAlert('Could not change the status', message),
    // Also ignores the second of two quick taps, which would take the change back.
    unconfirmed: unconfirmed('the new status', 'saved'),
  });

  return (
    <Screen
      title={doc.type_label || 'Document'}
      subtitle={doc.doc_number}
      width={720}
      footer={
        <DocumentActions
          {...deliveryOf(doc, company)}
          isDraft={status === 'draft'}
          onToggleStatus={() => change.run()}
        />
      }
    >
      <DocumentSheet doc={doc} company={company} />
    </Screen>
  );
}

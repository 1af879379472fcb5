/*
 * Loads one register document and shows it with the actions that send, download or print it. The
 * route's id and source choose the request, the response is parsed into a RegisterDocument, and a
 * refused response becomes a Failure that useLoad reports. Once there is a document, Invoice
 * creates a delivery for it, and that object owns the item extras which the sheet draws and the
 * PDF reuses.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useStore } from '@/lib/store';
import { asFlag, asId, asText, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { openWebLink } from '@/platform/links';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Screen } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';

import { createDelivery, type DeliverySubject } from './delivery';
import { readRegisterDocument } from './document';
import { InvoiceSheet } from './InvoiceSheet';
import { QUEUED_TEXT, savedText } from '../common/format';
import { Notice } from '../common/Notice';
import { SendActions } from '../common/SendActions';
import { useBrand } from '../common/useBrand';

const LOAD_FAILED = 'Could not load this document.';

/**
 * An unknown or absent source falls through to the plain invoice request.
 */
function requestDocument(id: Id, source: unknown) {
  if (source === 'goldlab') return api.hvGoldlabProformaInvoice(id);
  return source === 'proforma' ? api.hvProformaInvoice(id) : api.hvInvoice(id);
}

/**
 * An empty id fails before any request is made. A response counts as good only when success is
 * exactly true; otherwise the server's message is shown, or the general text if it sent none.
 */
async function loadDocument(id: Id, source: unknown) {
  if (id === '') throw new Failure(LOAD_FAILED);
  const response = await requestDocument(id, source);
  if (response.success !== true) throw new Failure(asText(response.message) || LOAD_FAILED);
  return readRegisterDocument(response);
}

/**
 * A loaded document takes precedence over the other states. The queued message needs both an error
 * and the offlineDraft flag, so an offline draft that loads normally is shown like any other
 * document.
 */
export function ProformaInvoiceScreen(params: ScreenProps<'ProformaInvoice'>) {
  // A missing id becomes '', which loadDocument turns into a failure.
  const id = asId(params.id) ?? '';
  const { source } = params;
  const { logo } = useBrand();
  const { data: doc, state, error, reload } = useLoad(() => loadDocument(id, source), [id, source]);
  return (
    <Screen
      onBack={useBackOrMain()}
      title={doc?.document_title || 'Invoice'}
      subtitle={doc?.meta.number_full || asText(params.number)}
      style={styles.content}
    >
      {doc ? (
        // The key remounts it when the document has changed, so that the new version is sent.
        <Invoice key={JSON.stringify(doc)} doc={doc} id={id} source={source} logo={logo} />
      ) : error && asFlag(params.offlineDraft) ? (
        <FeedbackState
          icon="cloud-upload-outline"
          title="Waiting for GoldLab"
          message={QUEUED_TEXT}
          onRetry={reload}
        />
      ) : (
        <>
          {asFlag(params.saved) && (
            <Notice
              silent
              status="success"
              icon="checkmark-circle-outline"
              text={savedText(asText(params.number))}
            />
          )}
          <FeedbackState state={state} onRetry={reload} />
        </>
      )}
    </Screen>
  );
}

function Invoice(subject: DeliverySubject) {
  const { doc, logo } = subject;
  // The initialiser function runs once per mount, so re-renders keep the same caches. Calling
  // createDelivery directly in the body would start with empty extras on each render.
  const [delivery] = useState(() => createDelivery(subject));
  const extras = useStore(delivery.extras);
  // Starts the requests for photos and other extras; the results reach the sheet through the store
  // read above. `void` keeps the promise from being returned, since React expects a cleanup
  // function or nothing.
  useEffect(() => void delivery.lineExtras(), [delivery]);
  return (
    <>
      <InvoiceSheet doc={doc} extras={extras} logo={logo || doc.azienda.logo_url} />
      <SendActions {...delivery.handlers} />
      {doc.print_url ? (
        <ActionButton
          title="Open printable PDF"
          icon="print-outline"
          variant="outline"
          onPress={() => openWebLink(mediaUrl(doc.print_url))}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
});

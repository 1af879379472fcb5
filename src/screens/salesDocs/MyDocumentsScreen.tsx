/*
 * Lists the signed-in customer's quotations and purchase orders and opens their PDFs. One request
 * brings both kinds, and the `kind` param narrows them on the device. The screen then shows one of
 * four states: error, loading, rows or an empty message. The same param picks the title, which the
 * empty message reuses.
 */
import { StyleSheet } from 'react-native';

import { asList, asText } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { FirstRows } from '@/ui/layout/BelowFold';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { readQuotationRef, type QuotationRef } from './salesDoc';

/**
 * Used by the reader for a response that was refused or malformed, and by `useLoad` as its
 * fallback.
 */
const LOAD_FAILED = 'Could not load your documents.';

/**
 * A success without a `docs` array counts as a failure. Otherwise the customer would be told that
 * they have no documents.
 */
function readDocuments(response: ApiResult<'docs'>) {
  if (response.success && Array.isArray(response.docs)) {
    return asList(response.docs, readQuotationRef);
  }
  throw new Failure(messageOf(response, LOAD_FAILED));
}

/**
 * An unknown kind gets the general title, but the filter still applies to it, so its list holds
 * just the documents of that very kind.
 */
function titleOf(kind: string) {
  if (kind === 'normalpo') return 'My Purchase Orders';
  return kind === 'normalquotation' ? 'My Quotations' : 'My Documents';
}

export function MyDocumentsScreen(params: ScreenProps<'MyDocuments'>) {
  const kind = asText(params.kind);
  const title = titleOf(kind);
  // `kind` is not sent with the request, so the full list is what gets loaded.
  const { data, error, reload } = useLoad(() => api.myQuotations(), [], readDocuments, {
    fallbackMessage: LOAD_FAILED,
  });
  // Stays undefined until the data is there, which the screen takes as loading. An empty array
  // means that nothing matched. An error is checked first and so hides rows that were loaded
  // before it.
  const docs = data?.filter((doc) => !kind || doc.kind === kind);
  return (
    <Screen title={title} style={styles.content}>
      {error ? (
        <FeedbackState error title="Could not load documents" message={error} onRetry={reload} />
      ) : !docs ? (
        <FeedbackState loading title="Loading documents..." />
      ) : docs.length ? (
        <FirstRows name={title} rows={docs}>
          {(doc) => <DocumentRow key={`${doc.kind}-${doc.id}`} doc={doc} />}
        </FirstRows>
      ) : (
        <FeedbackState
          icon="document-text-outline"
          title={`No ${title.toLowerCase()} yet.`}
          message="Ask us in chat for one and it'll show up here."
        />
      )}
    </Screen>
  );
}

/**
 * A kind other than 'normalpo' is labelled as a quotation. In the list, the row's key joins kind
 * and id, so a quotation and an order that share a number stay apart.
 */
function DocumentRow({ doc: { id, kind, invno, facts } }: { doc: QuotationRef }) {
  const nav = useNav();
  const { primary } = useTheme();
  const isOrder = kind === 'normalpo';
  // The viewer gets an address built from the id. `invno` may be empty, and then the title is
  // 'Document'.
  const open = () =>
    nav?.navigate('PdfViewer', { url: api.quotationPdfUrl(id), title: invno || 'Document' });
  return (
    <Card>
      <HStack gap={12}>
        <IconTile name={isOrder ? 'cart-outline' : 'pricetag-outline'} />
        <View style={styles.texts}>
          <Text variant="body" weight="700">
            <Text>{isOrder ? 'Purchase Order' : 'Quotation'}</Text>
            {` · ${invno}`}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {facts}
          </Text>
        </View>
        <IconButton
          icon="download-outline"
          label={`Open document ${invno || id}`}
          variant="raised"
          size={44}
          iconSize={20}
          color={primary}
          onPress={open}
        />
      </HStack>
    </Card>
  );
}

/**
 * `flex: 1` on the texts takes up the free width and keeps the download button at the end of the
 * row.
 */
const styles = StyleSheet.create({ content: { gap: 12 }, texts: { flex: 1, gap: 2 } });

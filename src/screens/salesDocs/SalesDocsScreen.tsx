/*
 * Lists the customer's quotations or purchase orders, one kind at a time. The route's type selects
 * the wording, the icon and the endpoint, and each entry of the reply passes through readSalesDoc
 * before it reaches a row. Pressing a row hands the same type and the document's id on to the
 * detail screen, which loads the document again by itself.
 */
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { asList, firstFilled } from '@/net/reading';
import { api } from '@/net/storefront';
import { useShowPrice } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { StatusPill } from '@/ui/layout/StatusPill';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { readSalesDoc, readType, sc, type SalesDoc, type SalesDocType } from './salesDoc';

/**
 * Keyed by the two values readType can return, so a lookup needs no fallback. The const assertion
 * keeps the icon names as literal types instead of widening them to string.
 */
const KINDS = {
  quotation: {
    title: 'Quotations',
    icon: 'file-document-edit-outline',
    hint: 'Request a quote from your wishlist or a product to get started.',
  },
  po: {
    title: 'Purchase Orders',
    icon: 'file-document-outline',
    hint: 'Your purchase orders will appear here.',
  },
} as const;

export function SalesDocsScreen(params: ScreenProps<'SalesDocs'>) {
  const nav = useNav();
  const { gold } = useTheme();
  const type = readType(params.type);
  const { title, hint } = KINDS[type];
  // The list may arrive under "docs" or "data". The type is a dependency, so switching between the
  // kinds loads the other list.
  const {
    data: docs,
    loading,
    state,
    reload,
  } = useLoad(
    () => (type === 'po' ? api.purchaseOrders() : api.quotations()),
    [type],
    (response) => asList(firstFilled(response, 'docs', 'data'), readSalesDoc),
  );
  // Rows come first in this choice, so documents already at hand stay visible even while loading
  // is true. An empty list shows the loading text or, once loading is over, a title built from the
  // kind, such as "No purchase orders yet".
  return (
    <Screen
      title={title}
      right={
        <IconButton
          icon="add"
          label="New document"
          variant="raised"
          size={40}
          color={gold}
          onPress={() => nav?.navigate('Exhibition')}
          style={styles.add}
        />
      }
      style={styles.content}
    >
      {docs?.length ? (
        docs.map((doc, index) => <DocRow key={doc.id ?? `row-${index}`} doc={doc} type={type} />)
      ) : loading ? (
        <FeedbackState loading title="Loading…" message={hint} />
      ) : (
        <FeedbackState
          state={state}
          onRetry={reload}
          icon="document-text-outline"
          title={`No ${title.toLowerCase()} yet`}
          message={hint}
        />
      )}
    </Screen>
  );
}

/**
 * A document without an id cannot be opened, so its row gets no press handler. The price needs
 * both a non-zero total and permission to show prices. The ternary matters there: with a plain &&
 * a total of 0 would itself be rendered as a bare number outside a Text, which React Native does
 * not allow.
 */
function DocRow({ doc, type }: { doc: SalesDoc; type: SalesDocType }) {
  const nav = useNav();
  const { faint } = useTheme();
  const { money } = useCurrency();
  const showPrice = useShowPrice();
  const { id, number, date, status, total } = doc;
  return (
    <Touchable
      onPress={id === null ? undefined : () => nav?.navigate('SalesDocDetail', { type, id })}
    >
      <Card>
        <HStack gap={12}>
          <IconTile set="material" name={KINDS[type].icon} size={44} />
          <HStack wrap gap={12} style={styles.main}>
            <Fill gap={3}>
              <Text variant="subheading" translate={false}>
                {number}
              </Text>
              {date ? (
                <Text variant="caption" tone="sub" translate={false}>
                  {date}
                </Text>
              ) : null}
              <StatusPill text={status.toUpperCase()} {...sc(status)} />
            </Fill>
            {total && showPrice ? (
              <Text variant="body" weight="700" translate={false}>
                {money(total)}
              </Text>
            ) : null}
          </HStack>
          <Icon name="chevron-forward" size={16} color={faint} />
        </HStack>
      </Card>
    </Touchable>
  );
}

/**
 * Nothing here depends on the theme, so one sheet built at load time serves every render.
 */
const styles = StyleSheet.create({
  content: { gap: 12 },
  add: { marginRight: 8 },
  main: { flex: 1 },
});

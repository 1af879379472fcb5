/*
 * Shows the customer's orders under filter chips, with the counter's documents above them and a
 * dialog for cancelling or returning an order. `useOrders` supplies the data and `OrdersTab` keeps
 * the chosen chip's key; `filterOrders` turns the two into the rows, and also yields the header's
 * counts. A card's return action hands its order to `useReturnRequest`, whose state decides
 * whether the dialog is mounted.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { accentOnSoft } from '@/theme/accent';
import { useTheme } from '@/theme/current';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { Icon } from '@/ui/Icon';
import { FirstRows } from '@/ui/layout/BelowFold';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { useBottomPadding } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { StatusPill } from '@/ui/layout/StatusPill';
import { useBackOrTab } from '@/ui/navigation/tabSwitch';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { DocumentsSection } from './DocumentsSection';
import { OrderCard } from './OrderCard';
import { ReturnDialog, useReturnRequest } from './ReturnDialog';
import { useOrders } from './useOrders';
import { fallbackCode, filterOrders, type OrderRecord } from '../order';
import { ORDER_TABS } from '../status';

const PAGE_SIZE = 40;

export function OrdersTab() {
  const { config, cflag } = useConfig();
  const { orders, documents, documentsError, loading, error, reload, reloadDocuments } =
    useOrders();
  // `reload` serves as `onUnconfirmed`, so the list can be fetched again when the outcome of a
  // request is unclear.
  const request = useReturnRequest(reload);
  const paddingBottom = useBottomPadding() + 80;
  // "all" has no `match` in `ORDER_TABS`, so `filterOrders` returns the list unchanged for it.
  const [filter, setFilter] = useState('all');

  const shown = filterOrders(orders, filter);
  // Orders already loaded keep their count during a reload. An empty list counts as known only
  // when nothing is loading and nothing failed; otherwise the header would claim "0 active" too
  // early.
  const hasCount = orders.length > 0 || (!loading && !error);
  // For orders without a number of their own. If neither app name holds a letter or digit, order
  // 57 becomes plain "#57".
  const fallbackFor = ({ id }: OrderRecord) =>
    fallbackCode(config.app.app_name || config.app.name, id);
  // One element closes the list. An empty list shows the skeleton while loading, and nothing if
  // the documents failed, since `DocumentsSection` already receives that error and its retry.
  // `useOrders` reports `documentsError` only when the orders have no error, so a failure of the
  // orders still reaches `NoOrders`. The card and the dialog prefer different numbers: with code
  // "C-7" and order number "SO-7", the card shows "C-7" and the dialog "SO-7".
  return (
    <Screen
      header={<Header orders={orders} hasCount={hasCount} filter={filter} onFilter={setFilter} />}
      onRefresh={reload}
      style={[styles.content, { paddingBottom }]}
    >
      <DocumentsSection documents={documents} error={documentsError} onRetry={reloadDocuments} />
      <FirstRows name="Orders" rows={shown} count={PAGE_SIZE} step={PAGE_SIZE}>
        {(order) => (
          <OrderCard
            key={order.id}
            order={order}
            number={order.cardNumber || fallbackFor(order)}
            onReturn={cflag('returns') ? request.open : undefined}
          />
        )}
      </FirstRows>
      {shown.length ? (
        <ConciergeCard />
      ) : loading ? (
        <ListSkeleton count={4} pad={0} />
      ) : documentsError ? null : (
        <NoOrders filter={filter} error={error} onRetry={reload} />
      )}
      {request.order ? (
        <ReturnDialog
          order={request.order}
          number={request.order.requestNumber || fallbackFor(request.order)}
          draft={request.draft}
          busy={request.busy}
          onSubmit={request.submit}
          onClose={request.close}
        />
      ) : null}
    </Screen>
  );
}

interface HeaderProps {
  /**
   * The unfiltered list, so that the counts don't change with the chosen chip.
   */
  orders: readonly OrderRecord[];
  /** False while the orders are unknown. */
  hasCount: boolean;
  filter: string;
  onFilter: (key: string) => void;
}

function Header({ orders, hasCount, filter, onFilter }: HeaderProps) {
  const theme = useTheme();
  const { goldSoft } = theme;
  // Uses the same filter as the "Active" chip, so the two numbers agree: orders neither cancelled
  // nor delivered.
  const active = `${filterOrders(orders, 'active').length} active`;
  // `useBackOrTab` is a hook although it is called inside the JSX, so it must not move into a
  // condition.
  return (
    <View style={styles.header}>
      <ScreenHeader
        title="My Orders"
        icon="sparkles"
        subtitle="Track and manage your orders"
        onBack={useBackOrTab('home')}
        right={
          hasCount ? (
            <StatusPill
              text={active}
              icon="pulse"
              bg={goldSoft}
              fg={accentOnSoft(theme)}
              style={styles.active}
            />
          ) : null
        }
      />
      <View style={styles.filters}>
        <ChipRow inset={SCREEN_MARGIN}>
          {ORDER_TABS.map(({ key, label }) => {
            // The filters overlap: a confirmed order counts under "All", "Active" and "Being
            // made", so the counts needn't add up.
            const count = filterOrders(orders, key).length;
            // Empty filters are left out, but "All" and "Active" stay even at zero, where the chip
            // gets null instead of a 0.
            if (!count && key !== 'all' && key !== 'active') return null;
            return (
              <Chip
                key={key}
                label={label}
                number={count || null}
                active={key === filter}
                onPress={() => onFilter(key)}
              />
            );
          })}
        </ChipRow>
      </View>
    </View>
  );
}

interface NoOrdersProps {
  filter: string;
  /**
   * Null means that the list is empty, not that loading it failed.
   */
  error: string | null;
  onRetry: () => Promise<void>;
}

function NoOrders({ filter, error, onRetry }: NoOrdersProps) {
  const { isAuthed } = useSession();
  // Requiring `match` leaves "all" without a label: it gives "Your orders will appear here.",
  // while "delivered" gives "Your delivered orders will appear here."
  const label = ORDER_TABS.find(({ key, match }) => match && key === filter)?.label;
  const message = `Your ${label ? `${label.toLowerCase()} ` : ''}orders will appear here.`;
  // The error can be tested first because `useOrders` reports none to a signed-out visitor, who
  // therefore gets the request to sign in.
  return error ? (
    <FeedbackState
      error
      icon="cube-outline"
      title="Could not load your orders"
      message={error}
      onRetry={onRetry}
    >
      <Text variant="small" tone="sub">
        {message}
      </Text>
    </FeedbackState>
  ) : (
    <FeedbackState
      icon="cube-outline"
      title="No orders here"
      message={isAuthed ? message : 'Sign in to see your orders.'}
    />
  );
}

function ConciergeCard() {
  const { faint } = useTheme();
  return (
    <Touchable onPress={() => showToast('Concierge coming soon', { duration: 1600 })}>
      <Card>
        <HStack gap={12}>
          <IconTile round name="sparkles" />
          <View style={styles.fill}>
            <Text variant="subheading">Q&V Concierge</Text>
            <Text variant="caption" tone="sub">
              Ask about your orders, shipping or returns
            </Text>
            <Text variant="label" tone="primary" weight="700">
              Chat with AI
            </Text>
          </View>
          <Icon name="chevron-forward" size={16} color={faint} />
        </HStack>
      </Card>
    </Touchable>
  );
}

/**
 * `filters` fills a narrow screen, but is capped and centred on a wide one. `fill` takes the width
 * between the tile and the chevron, which keeps the chevron at the card's edge.
 */
const styles = StyleSheet.create({
  header: { paddingBottom: 6 },
  filters: { width: '100%', maxWidth: SCREEN_WIDTH, alignSelf: 'center' },
  active: { marginRight: 8 },
  content: { gap: 12 },
  fill: { flex: 1, gap: 2 },
});

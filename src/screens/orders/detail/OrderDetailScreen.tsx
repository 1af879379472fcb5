import { StyleSheet } from 'react-native';

import { asId, asRecord } from '@/net/reading';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';

import { DeliveryCard, ItemsCard, SummaryCard, TrackingCard } from './cards';
import { StatusCard } from './StatusCard';
import { useReorder } from './useReorder';
import { openInvoice } from '../invoice';
import { readOrder, type OrderRecord } from '../order';

export function OrderDetailScreen(params: ScreenProps<'OrderDetail'>) {
  const id = asId(params.id);
  const {
    data: order,
    state,
    reload,
  } = useLoad(
    async () => (id === null ? {} : api.order(id)),
    [id],
    (response) => readOrder(asRecord(response).order ?? response),
  );
  return (
    <Screen
      title={order?.number || 'Order'}
      subtitle="Order details & tracking"
      style={styles.content}
    >
      {order ? (
        <>
          <StatusCard order={order} />
          <TrackingCard order={order} />
          <ItemsCard order={order} />
          <SummaryCard order={order} />
          <DeliveryCard order={order} />
          <Actions order={order} />
        </>
      ) : (
        <FeedbackState
          state={state}
          onRetry={reload}
          icon="cube-outline"
          title="Order not found."
        />
      )}
    </Screen>
  );
}

function Actions({ order }: { order: OrderRecord }) {
  const { title, added, reorder } = useReorder(order);
  return (
    <HStack gap={10} align="stretch">
      <ActionButton
        title="Invoice"
        icon="document-text-outline"
        onPress={() => openInvoice(order.id, 'Sign in to view the invoice')}
        style={styles.button}
      />
      <ActionButton
        title={title}
        icon="refresh"
        variant="outline"
        disabled={added}
        onPress={reorder}
        style={styles.button}
      />
    </HStack>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  button: { flex: 1, paddingHorizontal: 8 },
});

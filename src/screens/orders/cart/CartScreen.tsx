import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { useCart } from '@/context/shopping/cart';
import { useShowPrice } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Icon } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { CountBadge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { useReserveFabCorner } from '@/ui/layout/fabCorner';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrTab } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CartLineCard } from './CartLineCard';
import { CouponCard } from './CouponCard';
import { itemCount, quoteRequest } from './quote';
import { GREEN } from '../status';
import { useLegible } from '../useLegible';

/** There is no checkout: the cart becomes a request for a quotation. */
export function CartScreen() {
  const { items, count, subtotal } = useCart();
  const { feat } = useConfig();
  const leave = useBackOrTab('shop');
  const hasPrices = useShowPrice() && subtotal > 0;
  return (
    <Screen
      title="My Cart"
      subtitle={itemCount(count)}
      onBack={leave}
      right={
        <View aria-hidden style={styles.bag}>
          <IconTile round name="bag-outline" />
          <CountBadge count={count} max={9} />
        </View>
      }
      footer={items.length ? <Footer onLeave={leave} /> : null}
      dismissKeyboardOnDrag
      style={styles.content}
    >
      {items.length ? (
        <>
          {items.map((line) => (
            <CartLineCard key={line.id} line={line} />
          ))}
          {hasPrices && feat('cart', 'coupon_code') ? <CouponCard /> : null}
          <DeliveryNote />
          {hasPrices && feat('cart', 'order_summary') ? <QuoteSummary /> : null}
        </>
      ) : (
        <FeedbackState
          icon="bag-outline"
          title="Your cart is empty"
          message="Explore our collection and add your favourites."
        >
          <ActionButton title="Start Shopping" onPress={leave} />
        </FeedbackState>
      )}
    </Screen>
  );
}

function DeliveryNote() {
  const { primary } = useTheme();
  return (
    <Card>
      <HStack gap={12}>
        <IconTile set="material" name="truck-outline" />
        <View style={styles.texts}>
          <Text variant="body" weight="700">
            Delivery on request
          </Text>
          <Text variant="caption" tone="sub">
            The showroom confirms timing with your quote
          </Text>
          <HStack gap={2}>
            <Text variant="caption" tone="primary" weight="700">
              Change Location
            </Text>
            <Icon name="chevron-forward" size={13} color={primary} />
          </HStack>
        </View>
      </HStack>
    </Card>
  );
}

function QuoteSummary() {
  const { count, subtotal, discount } = useCart();
  const { money } = useCurrency();
  const green = useLegible()(GREEN);
  return (
    <Card>
      <HStack wrap gap={8} align="baseline" justify="space-between" style={styles.summaryHead}>
        <Text variant="heading" accessibilityRole="header" aria-level={2}>
          Quote Summary
        </Text>
        <Text variant="caption" tone="sub">
          Quoted by the showroom
        </Text>
      </HStack>
      <AmountRow label={`Subtotal (${itemCount(count)})`} value={money(subtotal)} />
      {discount > 0 ? (
        <AmountRow label="Discount" value={`- ${money(discount)}`} color={green} />
      ) : null}
      <View aria-live="polite">
        <AmountRow
          strong
          label="Indicative total"
          value={money(Math.max(0, subtotal - discount))}
        />
      </View>
    </Card>
  );
}

function Footer({ onLeave }: { onLeave: () => void }) {
  const nav = useNav();
  const cart = useCart();
  const { feat } = useConfig();
  useReserveFabCorner();
  return (
    <>
      <ActionButton
        title="Request a Quote"
        icon="document-text-outline"
        onPress={() => nav?.navigate('MyRequests', quoteRequest(cart))}
      />
      {feat('cart', 'continue_shopping') ? (
        <TextLink title="Continue Shopping" onPress={onLeave} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  bag: { marginRight: 8 },
  texts: { flex: 1, gap: 2 },
  summaryHead: { marginBottom: 6 },
});

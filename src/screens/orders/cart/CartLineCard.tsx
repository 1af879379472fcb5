import { StyleSheet } from 'react-native';

import { useConfig, useCurrency, useSession } from '@/context/app';
import { getCart } from '@/context/shopping/cart';
import type { CartLine } from '@/context/shopping/types';
import { getWishlist } from '@/context/shopping/wishlist';
import { api } from '@/net/storefront';
import { priceText, useShowPrice } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useWrite } from '@/ui/data/useWrite';
import { Stepper } from '@/ui/forms/Stepper';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { PieceThumb } from '../PieceThumb';

const TOAST_MS = 1500;

export function CartLineCard({ line: { id, name, code, price, image, qty } }: { line: CartLine }) {
  const nav = useNav();
  const { primary, danger } = useTheme();
  const { feat } = useConfig();
  const { money } = useCurrency();
  const { isAuthed } = useSession();
  const piece = { price: price || null, item_currency_symbol: '' };
  const amount = priceText(piece, '', useShowPrice(), money);
  const save = useWrite(() => api.addWishlist(id), {
    onDone: () => {
      getWishlist().bump(id);
      showToast('Saved to wishlist', { success: true, duration: TOAST_MS });
    },
    onFailed: (message) => showToast(message),
  });
  return (
    <Card>
      <HStack gap={12} align="flex-start">
        <Touchable
          accessibilityLabel={`Open ${name}`}
          onPress={() => nav?.navigate('Product', { id })}
        >
          <PieceThumb uri={image} size={96} />
        </Touchable>
        <View style={styles.facts}>
          <HStack align="flex-start">
            <Text variant="subheading" numberOfLines={2} translate={false} style={styles.fill}>
              {name}
            </Text>
            <IconButton
              icon="heart-outline"
              label={`Save ${name} for later`}
              color={primary}
              onPress={() => (isAuthed ? save.run() : showToast('Noted', { duration: TOAST_MS }))}
              style={styles.heart}
            />
          </HStack>
          {code ? (
            <Text variant="caption" tone="sub" translate={false}>
              {code}
            </Text>
          ) : null}
          <Text variant="subheading" tone="primary" translate={!amount}>
            {amount ?? 'Price on request'}
          </Text>
          <HStack justify="space-between" style={styles.controls}>
            {feat('cart', 'cart_item_qty_edit') ? (
              <Stepper
                value={qty}
                label={`quantity of ${name}`}
                onChange={(value) => getCart().setQty(id, value)}
              />
            ) : (
              <Text variant="subheading" translate={false}>{`×${qty}`}</Text>
            )}
            <IconButton
              icon="trash-outline"
              label={`Remove ${name}`}
              iconSize={20}
              color={danger}
              onPress={() => getCart().remove(id)}
              style={styles.trash}
            />
          </HStack>
        </View>
      </HStack>
    </Card>
  );
}

const styles = StyleSheet.create({
  facts: { flex: 1, gap: 2 },
  fill: { flex: 1 },
  heart: { marginVertical: -13, marginRight: -10 },
  controls: { marginTop: 6 },
  trash: { marginRight: -10 },
});

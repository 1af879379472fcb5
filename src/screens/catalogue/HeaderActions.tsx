import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, useWindowDimensions, type View as NativeView } from 'react-native';

import { useConfig } from '@/context/app';
import { useCart, useCartEnabled } from '@/context/shopping/cart';
import { useWishlist } from '@/context/shopping/wishlist';
import { useInsets } from '@/platform/safeArea';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Animated } from '@/ui/Animated';
import { Gradient } from '@/ui/Gradient';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { measureFlyPoint, useFly } from '@/ui/motion/Fly';
import { useIsFocused } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface HeaderActionsProps {
  onWishlist?: () => unknown;
  onCart?: () => unknown;
  /** The colour of the cart's icon and badge. */
  gold?: string;
  showWishlist?: boolean;
  showCart?: boolean;
  dark?: boolean;
}

const SIZE = 38;
const PINK = '#e0457b';

/** The wishlist and cart buttons of a header, where flying bubbles land. */
export function HeaderActions({
  onWishlist,
  onCart,
  gold = '#E07820',
  showWishlist = true,
  showCart = true,
  dark = false,
}: HeaderActionsProps) {
  const wishlist = useWishlist();
  const cart = useCart();
  const cartEnabled = useCartEnabled();
  const { header_cart } = useConfig().config.settings;
  const hasCart = showCart && cartEnabled && header_cart !== '0';
  if (!showWishlist && !hasCart) return null;
  return (
    <HStack gap={7}>
      {showWishlist ? (
        <TargetButton
          kind="wishlist"
          label="Wishlist"
          icon="heart-outline"
          color={PINK}
          countColor="#ffffff"
          count={wishlist.count}
          dark={dark}
          onPress={onWishlist}
        />
      ) : null}
      {hasCart ? (
        <TargetButton
          kind="cart"
          label="Cart"
          icon="bag-handle-outline"
          color={gold}
          countColor="#1B1206"
          count={cart.count}
          dark={dark}
          onPress={onCart}
        />
      ) : null}
    </HStack>
  );
}

interface TargetButtonProps {
  kind: 'wishlist' | 'cart';
  label: string;
  icon: IconName;
  color: string;
  countColor: string;
  count: number;
  dark: boolean;
  onPress?: () => unknown;
}

function TargetButton(props: TargetButtonProps) {
  const { kind, label, icon, color, countColor, count, dark, onPress } = props;
  const { setTarget, pulseWish, pulseCart } = useFly();
  const button = useRef<NativeView>(null);
  const scale = (kind === 'wishlist' ? pulseWish : pulseCart) ?? 1;
  const reportPosition = () => measureFlyPoint(button.current, (point) => setTarget(kind, point));
  const isFocused = useIsFocused();
  // A rotation moves the header but not the button within it, which gets no `onLayout` then.
  // Below another screen, the button must not take the target from that screen's.
  const onRotation = useEffectEvent(() => {
    if (isFocused) reportPosition();
  });
  const { width } = useWindowDimensions();
  const insets = useInsets();
  useEffect(() => onRotation(), [width, insets]);
  return (
    <Touchable
      ref={button}
      accessibilityRole="button"
      accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
      hitSlop={hitSlopFor(SIZE)}
      onLayout={reportPosition}
      onPress={onPress}
    >
      <Gradient
        colors={dark ? ['#262626', '#121212'] : ['#ffffff', '#fbeecb']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.face}
      >
        <Animated.View style={{ transform: [{ scale }] }}>
          <Icon name={icon} size={19} color={color} />
        </Animated.View>
      </Gradient>
      {count > 0 ? (
        <View style={[styles.badge, { backgroundColor: color }]}>
          <Text
            translate={false}
            maxFontSizeMultiplier={1}
            style={[styles.count, { color: countColor }]}
          >
            {count > 99 ? '99+' : count}
          </Text>
        </View>
      ) : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  face: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    borderWidth: 1,
    borderColor: 'rgba(199,134,10,0.38)',
    boxShadow: '0 2px 5px rgba(20,16,8,0.12)',
  },
  badge: {
    position: 'absolute',
    top: -4,
    right: -4,
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 8,
    borderWidth: 1.5,
    borderColor: '#ffffff',
  },
  count: { fontSize: 9, lineHeight: 12, fontWeight: '700' },
});

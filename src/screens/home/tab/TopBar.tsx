/*
 * Draws the row of controls at the top of the home tab, most of them switched on or off by the
 * `home` feature flags. A press leaves the bar in one of three ways: through the caller's
 * `onMenu`, through a tab switch, or through the navigator. The currency and appearance controls
 * instead set local state that shows one of the two pickers, which are rendered inside the bar
 * itself. The currency chip reads the current currency on its own, so the bar only tells it what a
 * press does.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { CurrencyPicker, ThemePicker } from '@/screens/account';
import { HeaderActions } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

/**
 * A single value stands for both pickers, so they can't be visible at the same time.
 */
type Picker = 'currency' | 'theme';

export function TopBar({ onMenu }: { onMenu: () => void }) {
  const { config, feat } = useConfig();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  const switchTab = useTabSwitch();
  // Undefined until a picker is first opened, so that their code doesn't run with the first screen.
  const [picker, setPicker] = useState<Picker | null>();
  // Wishlist and cart are looked up here too, but their flags are handed to `HeaderActions`
  // instead of deciding whether it is rendered.
  const on = (key: string) => feat('home', key);
  // Called as a function, not rendered as a component: a component defined inside `TopBar` would
  // be a new type on every render, and React would remount its buttons each time. The size asked
  // for is 44, but the style lets a crowded row squeeze a button down to 30.
  const button = (icon: IconName, label: string, onPress: () => void) => (
    <IconButton icon={icon} label={label} size={44} onPress={onPress} style={styles.button} />
  );
  // `useTopInset` is a hook although it sits in the markup, so this must stay the only return,
  // with no condition above it. `picker` goes from undefined to, say, 'currency' and then to null
  // on closing. Null still renders both pickers, merely not visible, so they stay mounted after
  // the first opening.
  return (
    <HStack style={[styles.bar, { marginTop: useTopInset() }]}>
      {on('menu_btn') ? button('menu', 'Open menu', onMenu) : null}
      {on('brand_logo') ? <BrandLogo uri={config.branding.logo} style={styles.logo} /> : null}
      <View style={styles.spacer} />
      {on('currency_picker') ? <CurrencyChip onPress={() => setPicker('currency')} /> : null}
      {on('appearance_icon')
        ? button('color-palette-outline', 'Appearance', () => setPicker('theme'))
        : null}
      {button('mic-outline', 'Voice command', () => nav?.navigate('VoiceCommand'))}
      <HeaderActions
        gold={theme.primary}
        dark={theme.dark}
        showWishlist={on('wishlist_icon')}
        showCart={on('cart_icon')}
        onWishlist={() => switchTab('wishlist')}
        onCart={() => switchTab('cart')}
      />
      {on('account_icon') ? button('person', 'Your account', () => switchTab('account')) : null}
      {picker === undefined ? null : (
        <>
          <CurrencyPicker visible={picker === 'currency'} onClose={() => setPicker(null)} />
          <ThemePicker visible={picker === 'theme'} onClose={() => setPicker(null)} />
        </>
      )}
    </HStack>
  );
}

/**
 * Shows symbol and code together, such as "€ EUR", and the word "Currency" while the code is
 * empty. The chip is at least 32 high, and the hit slop of 8 above and below makes that 48 to the
 * finger.
 */
function CurrencyChip({ onPress }: { onPress: () => void }) {
  const { currency } = useCurrency();
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel="Choose currency"
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={onPress}
      style={styles.chip}
    >
      <Text
        variant="caption"
        weight="700"
        numberOfLines={1}
        maxFontSizeMultiplier={1}
        translate={false}
      >
        {currency.code ? `${currency.symbol} ${currency.code}` : 'Currency'}
      </Text>
      <Icon name="chevron-down" size={11} color={sub} />
    </Touchable>
  );
}

/**
 * Shared by the bar and the chip. A transform doesn't take part in layout: the logo is laid out at
 * 48 but drawn at 48 × 1.18 = 56.6, about 4.3 more on each side, which the left margin of 5
 * absorbs. The spacer takes all the free width and so pushes the controls after it to the right.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: { minHeight: 56, paddingHorizontal: 6 },
    // Seven controls have to fit on the narrowest phone.
    button: { flexShrink: 1, minWidth: 30, borderRadius: 12 },
    // The margin is what the scale adds, which would cover the menu button's edge.
    logo: {
      width: 48,
      height: 48,
      marginLeft: 5,
      borderRadius: 12,
      transform: [{ scale: 1.18 }],
    },
    spacer: { flexGrow: 1, minWidth: 8 },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
      minHeight: 32,
      paddingLeft: 10,
      paddingRight: 7,
      borderRadius: 16,
      borderWidth: t.borderWidth,
      borderColor: alpha(t.primary, 0.28),
      backgroundColor: t.card,
    },
  });

import { StyleSheet, useWindowDimensions, type LayoutChangeEvent } from 'react-native';

import { useAppearance, useLanguage } from '@/context/app';
import type { TabEntry } from '@/context/types';
import { api } from '@/net/storefront';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { Gradient } from '@/ui/Gradient';
import { useBottomInset } from '@/ui/layout/insets';
import { View } from '@/ui/View';

import { useUiPackV2 } from '../uiPack';
import { AiButton } from './AiButton';
import { ContactChannels } from './ContactChannels';
import { readContacts } from './contacts';
import { dockAiLabel, dockSides, type DockItem } from './items';
import { NavItem } from './NavItem';
import { useLabelFit } from './useLabelFit';

interface SmartMenuProps {
  tabs: readonly TabEntry[];
  /** The key of the tab that is shown. */
  active: string;
  onSelect: (key: string) => void;
  onAskOvia: () => void;
  contactEnabled?: boolean;
  /** Whether the contact channels stand open above the dock. */
  unfolded: boolean;
  onUnfold: (open: boolean) => void;
  onHeight: (height: number) => void;
}

/** The dock: a few tabs around the assistant's button, and the ways to reach the firm. */
export function SmartMenu({
  tabs,
  active,
  onSelect,
  onAskOvia,
  contactEnabled = true,
  unfolded,
  onUnfold,
  onHeight,
}: SmartMenuProps) {
  const { t } = useLanguage();
  const styles = useStyles(makeStyles);
  const { contacts, hasPlace } = useContacts(contactEnabled);
  const { left, right } = dockSides(tabs, hasPlace);
  const places = left.length + 1 + right.length + (hasPlace ? 1 : 0);
  const call = t('call', 'Call');
  const named = ({ key, label }: DockItem) => t(key, label);
  const labels = [...[...left, ...right].map(named), dockAiLabel(), ...(hasPlace ? [call] : [])];
  const fit = useLabelFit(labels, useWindowDimensions().width / places - 8);

  const tab = (item: DockItem) => (
    <NavItem
      key={item.key}
      icon={item.icon}
      label={named(item)}
      on={item.key === active}
      onPress={() => {
        onUnfold(false);
        onSelect(item.key);
      }}
      fit={fit}
    />
  );
  const share = (count: number): `${number}%` => `${(count / places) * 100}%`;

  return (
    <View style={styles.window}>
      <Bar onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
        <View
          accessibilityRole={left.length ? 'tablist' : undefined}
          style={[styles.tabs, { width: share(left.length + 1 + right.length) }]}
        >
          {left.map(tab)}
          <View style={styles.place} />
          {right.map(tab)}
        </View>
        <View style={[styles.middle, { left: share(left.length), width: share(1) }]}>
          <AiButton
            onPress={() => {
              onUnfold(false);
              onAskOvia();
            }}
            fit={fit}
          />
        </View>
        {contacts.length ? (
          <NavItem
            icon={unfolded ? 'close-outline' : 'call-outline'}
            label={call}
            unfolded={unfolded}
            onPress={() => onUnfold(!unfolded)}
            fit={fit}
          />
        ) : null}
      </Bar>
      {unfolded && contacts.length ? (
        <ContactChannels contacts={contacts} onClose={() => onUnfold(false)} />
      ) : null}
    </View>
  );
}

/** Until the server has said whether there are any, their place is kept: no tab moves under a finger. */
function useContacts(enabled: boolean) {
  const wanted = !useUiPackV2() && enabled;
  const load = useLoad(() => api.floatingContact(), [], readContacts, { enabled: wanted });
  const contacts = (wanted && load.data) || [];
  const isAwaited = wanted && load.loading && !load.data;
  return { contacts, hasPlace: isAwaited || contacts.length > 0 };
}

interface BarProps {
  onLayout: (event: LayoutChangeEvent) => void;
  children: React.ReactNode;
}

function Bar({ onLayout, children }: BarProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const bottom = useBottomInset();
  const { effectiveThemePrefs, fontScale } = useAppearance();
  const isV2 = useUiPackV2();
  const wished = effectiveThemePrefs?.dock;
  const glass = theme.dark || wished === 'glass' || (wished !== 'classic' && isV2);
  return (
    <View
      onLayout={onLayout}
      style={[styles.bar, { paddingTop: glass ? 6 : 3, paddingBottom: bottom + (glass ? 12 : 5) }]}
    >
      {glass ? (
        <Gradient
          colors={[`${theme.primary}00`, `${theme.primary}AA`, `${theme.primary}00`]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.highlight}
        />
      ) : null}
      {/* As high as the button in the middle, which hangs in a gap between the tabs. */}
      <View style={[styles.row, { minHeight: 46 + Math.round(15 * fontScale) }]}>{children}</View>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    // From the bottom up: the dock is heard before what unfolds from it.
    window: {
      ...StyleSheet.absoluteFill,
      flexDirection: 'column-reverse',
      pointerEvents: 'box-none',
    },
    row: { flexDirection: 'row', alignItems: 'stretch' },
    bar: {
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: t.line,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
      backgroundColor: t.card,
    },
    highlight: { position: 'absolute', top: 0, left: 18, right: 18, height: 1.4 },
    tabs: { flexDirection: 'row' },
    place: { flex: 1 },
    middle: { position: 'absolute', top: 0, bottom: 0 },
  });

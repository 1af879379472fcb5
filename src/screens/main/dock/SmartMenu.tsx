/*
 * Draws the dock along the bottom: the tabs split around a central assistant button, then a
 * contact button when there are contacts. One slot count sets both the percentage widths and the
 * room that the labels must fit. The parent owns the selected tab and the open state of the
 * channels, so presses go out through callbacks and the new values come back as props. `Bar` adds
 * the background and padding, and its layout gives the reported height.
 */
import { StyleSheet, type LayoutChangeEvent } from 'react-native';

import { dockAiLabel } from '@/config/assistantName';
import { useAppearance, useLanguage } from '@/context/app';
import type { TabEntry } from '@/context/config/types';
import { useUiPackV2 } from '@/context/config/uiPack';
import { api } from '@/net/storefront';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { readContacts } from '@/ui/contactChannels';
import { useLoad } from '@/ui/data/useLoad';
import { useTextScale } from '@/ui/displayPrefs';
import { Gradient } from '@/ui/Gradient';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useSafeWidth } from '@/ui/layout/insets';
import { View } from '@/ui/View';

import { AiButton } from './AiButton';
import { ContactChannels } from './ContactChannels';
import { dockSides, type DockItem } from './items';
import { NavItem } from './NavItem';
import { useLabelFit } from './useLabelFit';

interface SmartMenuProps {
  tabs: readonly TabEntry[];
  /** The selected tab's key. */
  active: string;
  onSelect: (key: string) => void;
  onAskOvia: () => void;
  contactEnabled?: boolean;
  /** Whether the contact channels are open. */
  expanded: boolean;
  onExpandedChange: (open: boolean) => void;
  /**
   * Gets the bar's height on layout, bottom inset included; the open contact channels aren't
   * counted.
   */
  onHeight: (height: number) => void;
}

/** The dock: up to four tabs around the assistant button, and the contact button. */
export function SmartMenu({
  tabs,
  active,
  onSelect,
  onAskOvia,
  contactEnabled = true,
  expanded,
  onExpandedChange,
  onHeight,
}: SmartMenuProps) {
  const { t } = useLanguage();
  const styles = useStyles(makeStyles);
  const { contacts, hasSlot } = useContacts(contactEnabled);
  const { left, right } = dockSides(tabs, hasSlot);
  // The 1 is the assistant button. Four tabs give five slots with or without the contact button (2
  // + 1 + 1 + 1 or 2 + 1 + 2), so the widths stay the same when it comes or goes.
  const slots = left.length + 1 + right.length + (hasSlot ? 1 : 0);
  const call = t('call', 'Call');
  const labelOf = ({ key, label }: DockItem) => t(key, label);
  const labels = [...[...left, ...right].map(labelOf), dockAiLabel(), ...(hasSlot ? [call] : [])];
  // Each label gets its slot less 8: at a safe width of 400 with five slots, 400 / 5 - 8 = 72.
  const fit = useLabelFit(labels, useSafeWidth() / slots - 8);

  const renderTab = (item: DockItem) => (
    <NavItem
      key={item.key}
      icon={item.icon}
      label={labelOf(item)}
      on={item.key === active}
      onPress={() => {
        onExpandedChange(false);
        onSelect(item.key);
      }}
      fit={fit}
    />
  );
  // With five slots, two of them on the left and one for contacts, the tab row is 80% wide and the
  // centre button starts at 40% with a width of 20%.
  const widthOf = (count: number): `${number}%` => `${(count / slots) * 100}%`;

  return (
    <View style={styles.overlay}>
      <Bar onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
        <HStack
          align="stretch"
          accessibilityRole={left.length ? 'tablist' : undefined}
          style={{ width: widthOf(left.length + 1 + right.length) }}
        >
          {left.map(renderTab)}
          <View style={styles.spacer} />
          {right.map(renderTab)}
        </HStack>
        <View style={[styles.center, { left: widthOf(left.length), width: widthOf(1) }]}>
          <AiButton
            onPress={() => {
              onExpandedChange(false);
              onAskOvia();
            }}
            fit={fit}
          />
        </View>
        {contacts.length ? (
          <NavItem
            icon={expanded ? 'close-outline' : 'call-outline'}
            label={call}
            expanded={expanded}
            onPress={() => onExpandedChange(!expanded)}
            fit={fit}
          />
        ) : null}
      </Bar>
      {expanded && contacts.length ? (
        <ContactChannels contacts={contacts} onClose={() => onExpandedChange(false)} />
      ) : null}
    </View>
  );
}

/** The contact slot is reserved while loading, so that no tab shifts under a finger. */
function useContacts(enabled: boolean) {
  // The hook stands first in the `&&`, so that it runs on every render whatever `enabled` is. With
  // the second layout, contacts are never loaded.
  const shouldLoad = !useUiPackV2() && enabled;
  const load = useLoad(() => api.floatingContact(), [], readContacts, { enabled: shouldLoad });
  const contacts = (shouldLoad && load.data) || [];
  // Only a load without data counts as pending; during a reload the contacts already there decide.
  // A load that ends with none gives the slot back to the fourth tab.
  const isPending = shouldLoad && load.loading && !load.data;
  return { contacts, hasSlot: isPending || contacts.length > 0 };
}

interface BarProps {
  onLayout: (event: LayoutChangeEvent) => void;
  children: React.ReactNode;
}

function Bar({ onLayout, children }: BarProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const bottom = useBottomInset();
  const { effectiveThemePrefs } = useAppearance();
  const textScale = useTextScale();
  const isV2 = useUiPackV2();
  const preference = effectiveThemePrefs?.dock;
  // A dark theme is glass even if the preference is 'classic'. In a light theme the preference
  // decides, and without one only the second layout is glass.
  const glass = theme.dark || preference === 'glass' || (preference !== 'classic' && isV2);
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
      {/* As tall as the centre button, which is absolutely positioned between the tabs. */}
      <HStack align="stretch" style={{ minHeight: 46 + Math.round(15 * textScale) }}>
        {children}
      </HStack>
    </View>
  );
}

/**
 * The overlay fills its parent but takes no touches itself, so those outside the dock and the
 * channels reach what lies beneath. `center` is out of the row's flow, so `spacer` keeps the gap
 * between the two sides.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    // Reversed, so that screen readers reach the dock before the contact channels.
    overlay: {
      ...StyleSheet.absoluteFill,
      flexDirection: 'column-reverse',
      pointerEvents: 'box-none',
    },
    bar: {
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: t.line,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
      backgroundColor: t.card,
    },
    highlight: { position: 'absolute', top: 0, left: 18, right: 18, height: 1.4 },
    spacer: { flex: 1 },
    center: { position: 'absolute', top: 0, bottom: 0 },
  });

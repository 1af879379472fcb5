/*
 * Renders two cards of expandable rows: general advice on care and ordering, and help topics with
 * a button each. Each card has its own accordion state, which hands every row its `open` flag and
 * `onPress`, so opening a row in one card leaves the other card alone. The help rows come from a
 * table, and their buttons act through the actions and requests of the product's model.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { careGuide, ORDERING, PIECE_HELP_ROWS, type HelpRow } from './help';
import { Panel } from './Panel';
import type { PieceDetail } from './usePieceDetail';

/** At most one row is open; tapping it again closes it. */
function useAccordion() {
  // Holds the key of the open row, or '' for none, so keys must be non-empty and differ within a
  // card.
  const [open, setOpen] = useState('');
  return (key: string) => ({
    open: open === key,
    // With 'care' open, tapping 'order' stores 'order', which also closes 'care'; tapping 'order'
    // again stores ''.
    onPress: () => setOpen(open === key ? '' : key),
  });
}

/**
 * `isRing` affects only the text of the care guide.
 */
export function AdviceCard({ isRing }: { isRing: boolean }) {
  const row = useAccordion();
  return (
    <Panel style={layout.rows}>
      <AccRow title="Care guide" icon="sparkles-outline" {...row('care')}>
        <Text variant="small" tone="sub">
          {careGuide(isRing)}
        </Text>
      </AccRow>
      <AccRow title="Ordering assistance" icon="help-buoy-outline" last {...row('order')}>
        <Text variant="small" tone="sub">
          {ORDERING}
        </Text>
      </AccRow>
    </Panel>
  );
}

/** The firm's services, each with a button to request it. */
export function HelpCard({ model }: { model: PieceDetail }) {
  const row = useAccordion();
  return (
    <Panel style={layout.rows}>
      {PIECE_HELP_ROWS.map((help, index) => (
        <AccRow
          key={help.key}
          title={help.title}
          subtitle={help.subtitle}
          icon={help.icon}
          last={index === PIECE_HELP_ROWS.length - 1}
          {...row(help.key)}
        >
          <Help help={help} model={model} />
        </AccRow>
      ))}
    </Panel>
  );
}

/**
 * Shows one topic's points and, if its action is available, the button. It is mounted only while
 * its row is open.
 */
function Help({ help, model }: { help: HelpRow; model: PieceDetail }) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  const { actions, request, piece } = model;
  const [action, label] = help.button;
  // Sends the request straight away if the quotation action is on; otherwise it opens the requests
  // screen for a custom order, or does nothing without a navigator.
  const requestQuote = () =>
    actions.on('quotation')
      ? request.send('quotation')
      : nav?.navigate('BizRequests', { type: 'custom_order' });
  // Null until the piece is loaded, and for as long as there is no chat handler. The handler is
  // looked up again on the tap, hence the second `?.`.
  const chat = piece && actions.onChat ? () => actions.onChat?.(piece) : null;
  // Any action other than 'quote' means chat. A null handler leaves the button out, so no dead
  // button is shown.
  const onPress = action === 'quote' ? requestQuote : chat;
  return (
    <View style={layout.help}>
      <Text variant="body" weight="700">
        {help.head}
      </Text>
      {help.points.map(([icon, title, text]) => (
        <HStack gap={10} align="flex-start" key={title}>
          <Icon name={icon} size={17} color={primary} style={layout.icon} />
          <View style={layout.texts}>
            <Text variant="label" weight="700">
              {title}
            </Text>
            <Text variant="small" tone="sub">
              {text}
            </Text>
          </View>
        </HStack>
      ))}
      {onPress ? (
        <Touchable noPressLoading onPress={onPress} style={styles.button}>
          <Text variant="body" weight="700" style={styles.buttonText}>
            {label}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

interface AccRowProps {
  title: string;
  /**
   * Also decides the look of the icon, which gets a tinted tile only in rows with a subtitle.
   */
  subtitle?: string;
  icon: IconName;
  open: boolean;
  onPress: () => void;
  /**
   * Set on a card's final row to leave out the divider below it.
   */
  last?: boolean;
  children: ReactNode;
}

/**
 * The children are unmounted when the row closes, so state kept inside them is lost. The expanded
 * state is passed to screen readers, since the chevron alone shows it only visually.
 */
function AccRow({ title, subtitle, icon, open, onPress, last, children }: AccRowProps) {
  const { gold, deep } = useAccent();
  const styles = useStyles(makeStyles);
  return (
    <View style={last ? null : styles.divided}>
      <Touchable accessibilityState={{ expanded: open }} onPress={onPress} style={layout.row}>
        <View style={subtitle ? styles.tile : null}>
          <Icon name={icon} size={17} color={gold} />
        </View>
        <View style={layout.texts}>
          <Text variant="body" weight="700">
            {title}
          </Text>
          {subtitle ? (
            <Text variant="caption" tone="sub">
              {subtitle}
            </Text>
          ) : null}
        </View>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} color={deep} />
      </Touchable>
      {open ? <View style={layout.open}>{children}</View> : null}
    </View>
  );
}

/**
 * Styles that don't depend on the theme, created once. In `texts`, `flex: 1` with `minWidth: 0`
 * lets long text wrap beside the icon instead of pushing the chevron out of the row.
 */
const layout = StyleSheet.create({
  rows: { paddingVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingVertical: 8 },
  texts: { flex: 1, minWidth: 0 },
  open: { paddingBottom: 16 },
  help: { gap: 12 },
  icon: { marginTop: 1 },
});

/**
 * Styles that follow the theme. The tile's tint is stronger in dark mode, 0.18 against 0.08. The
 * button's radius is half its minimum height of 48, which gives it round ends, and its text colour
 * is derived from the background, so the two must change together.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: ACC.a(0.2) },
    tile: {
      width: 38,
      height: 38,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 11,
      backgroundColor: ACC.a(t.dark ? 0.18 : 0.08),
    },
    button: {
      alignSelf: 'flex-start',
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 20,
      borderRadius: 24,
      backgroundColor: t.primary,
    },
    buttonText: { color: readableOn(t.primary) },
  });

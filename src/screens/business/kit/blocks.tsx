/** The building blocks of business screens: figures, titled cards, bars, pills. */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { headingFont } from '@/theme/typography';
import { useTextScale } from '@/ui/displayPrefs';
import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { Icon, type IconName } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Badge } from '@/ui/layout/Badge';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { barWidth, figureWidth, readableTint, statusTint } from './figures';

/**
 * Both the font size of a tile's figure and the factor that turns `figureWidth` into a width, so
 * the estimate follows a change made here.
 */
const FIGURE_SIZE = 16;

interface Kpi {
  /** Unique within a row. */
  label: string;
  /**
   * Already formatted. It is shown untranslated, and in `KpiRow` its characters help decide how
   * wide the tiles are.
   */
  value: string;
  /**
   * Colours the figure only if its contrast with the card is at least 4.5; otherwise the figure
   * takes the text colour. A tile's border and edge use the tint regardless, or the primary colour
   * without one.
   */
  tint?: string;
}

interface KpiRowProps {
  /**
   * Falsy entries are skipped, so a caller can write `condition && { label, value }` in place.
   */
  items: readonly (Kpi | null | undefined | false)[];
  /** Smaller tiles, so that four counts fit on one line. */
  compact?: boolean;
}

/** Tiles side by side, one for each figure. */
export function KpiRow({ items, compact }: KpiRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const gap = compact ? 6 : 10;
  // Skipped entries must go first, so that they count neither towards the number of tiles nor
  // towards the longest figure. With nothing left, `longest` is -Infinity and the fixed minimum
  // below still gives a finite width.
  const visible = items.filter((item) => !!item);
  // Tiles grow with their longest figure and with the text size. Four that don't fit on one line are
  // laid out two by two.
  const longest = Math.max(...visible.map(({ value }) => figureWidth(value))) * FIGURE_SIZE;
  // 12 and 26 are a tile's horizontal padding plus its two borders: 9 + 1 + 2 when compact, 12 +
  // 12 + 2 otherwise. "$12,345.67" measures 5.36 × 16 = 85.76, so a normal tile needs 111.76
  // rather than the minimum of 96. The text scale then multiplies the result.
  const minWidth = Math.max(compact ? 72 : 96, longest + (compact ? 12 : 26)) * useTextScale();
  // Four tiles and the three gaps between them, measured against the width inside the screen
  // margins. At a text scale of 1 and the smallest tile width that takes 4 × 96 + 3 × 10 = 414, or
  // 4 × 72 + 3 × 6 = 306 when compact.
  const fitsFour = useSafeWidth() - 2 * SCREEN_MARGIN >= 4 * minWidth + 3 * gap;
  // At 40%, two tiles share a line but a third doesn't fit, and `flexGrow` stretches the pair to
  // the full width. This keeps four tiles from wrapping as three and one. `minWidth` still holds,
  // so very long figures can end up one to a line. Other counts start from `minWidth` and wrap
  // where they must.
  const flexBasis = visible.length % 4 === 0 && !fitsFour ? '40%' : minWidth;
  return (
    <HStack wrap gap={gap} align="stretch">
      {visible.map(({ label, value, tint }, index) => (
        <Reveal
          key={index}
          index={index}
          style={[
            styles.tile,
            compact && styles.compact,
            { minWidth, flexBasis, borderColor: alpha(tint ?? theme.primary, 0.2) },
          ]}
        >
          <View style={[styles.edge, { backgroundColor: alpha(tint ?? theme.primary, 0.6) }]} />
          <Text
            translate={false}
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.figure, { color: readableTint(tint, theme) }]}
          >
            {value}
          </Text>
          <Text variant="caption" tone="sub" numberOfLines={2}>
            {label}
          </Text>
        </Reveal>
      ))}
    </HStack>
  );
}

interface HeroProps extends Kpi {
  note?: string;
  icon?: IconName;
}

/** A screen's headline figure. */
export function Hero({ label, value, note, tint, icon }: HeroProps) {
  // The border and the icon keep the theme's primary colour; `tint` reaches only the figure.
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Reveal style={[styles.card, styles.hero]}>
      <HStack gap={8}>
        {icon ? <Icon name={icon} size={16} color={theme.primary} /> : null}
        <Text variant="caption" tone="sub" weight="700" style={styles.heroLabel}>
          {label}
        </Text>
      </HStack>
      <Text
        translate={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.headline, { color: readableTint(tint, theme) }]}
      >
        {value}
      </Text>
      {note ? (
        <Text variant="caption" tone="sub">
          {note}
        </Text>
      ) : null}
    </Reveal>
  );
}

interface SectionProps {
  /**
   * Without it the whole heading is left out, including `right`.
   */
  title?: string;
  /** At the far end of the heading. */
  right?: ReactNode;
  /** Staggers the entrance animation. */
  index?: number;
  children?: ReactNode;
}

/**
 * The heading can wrap when title and `right` don't fit together; the automatic left margin then
 * keeps `right` at the far end of its own line.
 */
export function Section({ title, right, index = 0, children }: SectionProps) {
  const styles = useStyles(makeStyles);
  return (
    <Reveal index={index} style={styles.section}>
      <Card>
        {title ? (
          <HStack wrap gap={8}>
            <Fill>
              <SectionTitle title={title} />
            </Fill>
            <View style={styles.right}>{right}</View>
          </HStack>
        ) : null}
        {children}
      </Card>
    </Reveal>
  );
}

/** Gives tiles, fields and other content without a card the spacing of a `Section`. */
export function Block({ children }: { children?: ReactNode }) {
  // Leaves 10 between the children and 12 below them, the same bottom margin as `section`.
  const styles = useStyles(makeStyles);
  return <View style={styles.block}>{children}</View>;
}

interface SegProps<Value> {
  /**
   * Values must be unique within the row, because they are also the React keys.
   */
  items: readonly (readonly [value: Value, label: string, count?: number])[];
  /**
   * Compared with `===`, so the number 1 doesn't select a chip whose value is '1'. A value that
   * isn't in `items` leaves no chip selected.
   */
  value: Value;
  /**
   * Pressing the selected chip passes its own value again; it doesn't clear the selection as
   * `Choice` does.
   */
  onChange: (value: Value) => void;
}

/** A horizontally scrolling row of chips, one of them selected. */
export function Seg<Value extends string | number>({ items, value, onChange }: SegProps<Value>) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.section}>
      <ChipRow>
        {items.map(([item, label, count]) => (
          <Chip
            key={item}
            label={label}
            number={count}
            active={item === value}
            onPress={() => onChange(item)}
          />
        ))}
      </ChipRow>
    </View>
  );
}

/** A status label. */
export function Pill({ text, tint }: { text: string; tint?: string }) {
  // The fallback for a status that `statusTint` doesn't know. The lookup ignores case but needs
  // the English wording: "Paid" becomes green, an unlisted text gets this colour. An explicit
  // `tint` skips the lookup.
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // `Badge` aligns itself to the start; inside this wrapper, the parent's alignment applies.
  return (
    <View style={styles.pill}>
      <Badge text={text} color={tint ?? statusTint(text, primary)} />
    </View>
  );
}

interface Bar {
  label: string;
  /**
   * Read as a number for the bar's length, but handed to `fmt` unconverted.
   */
  value: unknown;
  sub?: string;
  /**
   * Wins over the chart's own `tint`, which in turn wins over the primary colour.
   */
  tint?: string;
}

interface BarsProps {
  rows: readonly Bar[];
  /**
   * Receives the raw value, so it has to cope with whatever the rows hold, missing values
   * included.
   */
  fmt?: (value: unknown) => string;
  tint?: string;
}

/** A horizontal bar chart, scaled to the largest value. */
export function Bars({ rows, fmt = String, tint }: BarsProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // Every bar is measured against the whole list. Values of 50 and 200 give 25% and 100%, and a 0
  // beside them still gets 2%. Signs are ignored, so -50 is as long as 50. The divisor is at least
  // 1, so a list of zeros doesn't divide by zero.
  const values = rows.map(({ value }) => value);
  return (
    <View style={styles.bars}>
      {rows.map((row, index) => (
        <View key={index}>
          <HStack wrap gap={8}>
            <Fill style={styles.barLabel}>
              <Text variant="caption" weight="700" numberOfLines={1}>
                {row.label}
              </Text>
            </Fill>
            <Text
              variant="caption"
              tone="sub"
              weight="600"
              translate={false}
              style={styles.barValue}
            >
              {fmt(row.value) + (row.sub ? `  ·  ${row.sub}` : '')}
            </Text>
          </HStack>
          <View style={styles.track}>
            <View
              style={[
                styles.bar,
                {
                  width: `${barWidth(row.value, values)}%`,
                  backgroundColor: row.tint ?? tint ?? primary,
                },
              ]}
            />
          </View>
        </View>
      ))}
    </View>
  );
}

interface KVProps {
  k: string;
  v?: string | number | null;
  strong?: boolean;
  tint?: string;
  /** True when the value is the app's own wording rather than data. */
  translate?: boolean;
}

export function KV({ k, v, strong, tint, translate = false }: KVProps) {
  const { card } = useTheme();
  // `legible` gets the card colour as the background the text has to stand out from. Without a
  // tint there is nothing to adjust, and `color` stays undefined.
  const color = tint && legible(tint, card);
  return <AmountRow label={k} value={v} strong={strong} color={color} translate={translate} />;
}

/**
 * Draws its line even for an empty `text`, so the caller decides when there is nothing to list.
 */
export function EmptyLine({ text }: { text: string }) {
  const styles = useStyles(makeStyles);
  return (
    <Text variant="caption" tone="sub" style={styles.empty}>
      {text}
    </Text>
  );
}

/**
 * `as const` keeps keys and routes as literal types, so `current` accepts 'status' or 'production'
 * and not just any string. A tab added here widens that type by itself.
 */
const TABS = [
  { key: 'status', label: 'Order status', route: 'BizOrderStatus' },
  { key: 'production', label: 'Production', route: 'BizProduction' },
] as const;

/** Switches between the two order screens with `replace`, so that back leaves both. */
export function OrdersProdToggle({ current }: { current: (typeof TABS)[number]['key'] }) {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.toggle}>
      <HStack accessibilityRole="tablist" style={styles.tabs}>
        {TABS.map(({ key, label, route }) => {
          // Also guards the press: the current tab does nothing, instead of replacing the screen
          // with itself.
          const selected = key === current;
          return (
            <Touchable
              key={key}
              accessibilityRole="tab"
              accessibilityState={{ selected }}
              onPress={() => !selected && nav?.replace(route)}
              style={[styles.tab, selected && styles.currentTab]}
            >
              <Text
                variant="label"
                weight={selected ? '800' : '600'}
                style={{ color: selected ? deepAccent(theme) : theme.sub }}
              >
                {label}
              </Text>
            </Touchable>
          );
        })}
      </HStack>
    </View>
  );
}

const makeStyles = (t: AppTheme) => {
  // The frame that tiles and the headline card share. It has no border colour, because tiles add
  // one per figure. `KpiRow` counts this padding and border in its 12 and 26, so they have to
  // change together.
  const card = { borderWidth: 1, borderRadius: 14, backgroundColor: t.card, padding: 12 };
  // `edge` is a strip 3 wide laid over the tile's left side, and the tile's `overflow: 'hidden'`
  // clips it to the rounded corners. Compact tiles keep 9 of padding on the left, which clears the
  // strip.
  return StyleSheet.create({
    tile: { ...card, flexGrow: 1, overflow: 'hidden' },
    compact: { paddingVertical: 8, paddingLeft: 9, paddingRight: 1 },
    edge: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 3 },
    figure: {
      fontSize: FIGURE_SIZE,
      lineHeight: 22,
      fontWeight: '800',
      fontVariant: ['tabular-nums'],
    },
    card: { ...card, borderColor: alpha(t.primary, 0.22) },
    hero: { marginBottom: 12 },
    heroLabel: { flexShrink: 1, letterSpacing: 0.3 },
    headline: { ...headingFont(t), fontSize: 24, lineHeight: 32, fontVariant: ['tabular-nums'] },
    section: { marginBottom: 12 },
    block: { gap: 10, marginBottom: 12 },
    right: { marginLeft: 'auto' },
    pill: { flexShrink: 1 },
    bars: { gap: 10 },
    barLabel: { minWidth: '25%' },
    barValue: {
      flexShrink: 1,
      marginLeft: 'auto',
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
    track: {
      height: 8,
      marginTop: 3,
      borderRadius: 4,
      overflow: 'hidden',
      backgroundColor: alpha(t.primary, 0.1),
    },
    bar: { height: 8, borderRadius: 4 },
    empty: { paddingVertical: 8 },
    toggle: {
      width: '100%',
      maxWidth: SCREEN_WIDTH,
      alignSelf: 'center',
      paddingHorizontal: SCREEN_MARGIN,
      paddingBottom: 8,
    },
    tabs: { padding: 4, borderRadius: 999, backgroundColor: alpha(t.primary, 0.1) },
    tab: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 48,
      borderRadius: 999,
    },
    currentTab: { backgroundColor: t.card },
  });
};

/** What the trade customer's pages are made of: headline figures, titled cards, bars, pills. */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { Chip } from '@/ui/forms/Chip';
import { Segmented } from '@/ui/forms/Segmented';
import { Icon, type IconName } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Badge } from '@/ui/layout/Badge';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { barWidth, readableTint, statusTint } from './figures';

/**
 * A headline figure, drawn by a tile or by Hero. The value arrives as finished text, since nothing
 * here rounds it or adds a currency sign.
 */
interface Kpi {
  /** Different for each of a row. */
  label: string;
  /**
   * Kept out of translation and on one line, where the type shrinks before it would wrap.
   */
  value: string;
  /**
   * Without one, a tile's border and edge take the theme's gold, and readableTint settles the
   * colour of the figure.
   */
  tint?: string;
}

/** Tiles side by side, one for each figure. */
export function KpiRow({ items }: { items: readonly (Kpi | null | undefined | false)[] }) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // A caller can write a condition in place of a tile, as in `!!count && { label, value }`. What
  // is false or missing drops out before the index is given, so the tiles are numbered without
  // gaps.
  const shown = items.filter((item) => !!item);
  return (
    <View style={styles.tiles}>
      {shown.map(({ label, value, tint }, index) => (
        <Reveal
          key={label}
          index={index}
          style={[styles.tile, { borderColor: alpha(tint ?? theme.gold, 0.2) }]}
        >
          <View style={[styles.edge, { backgroundColor: alpha(tint ?? theme.gold, 0.6) }]} />
          <Text
            translate={false}
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.figure, { color: readableTint(tint, theme) }]}
          >
            {value}
          </Text>
          <Text numberOfLines={2} style={styles.small}>
            {label}
          </Text>
        </Reveal>
      ))}
    </View>
  );
}

interface HeroProps extends Kpi {
  /**
   * Left out when empty, so that no blank line remains under the figure.
   */
  note?: string;
  icon?: IconName;
}

/** The one figure that a page is about. */
export function Hero({ label, value, note, tint, icon }: HeroProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Reveal style={[styles.card, styles.hero]}>
      <View style={styles.line}>
        {icon ? <Icon name={icon} size={16} color={theme.gold} /> : null}
        <Text style={styles.heroLabel}>{label}</Text>
      </View>
      <Text
        translate={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.headline, { color: readableTint(tint, theme) }]}
      >
        {value}
      </Text>
      {note ? <Text style={styles.small}>{note}</Text> : null}
    </Reveal>
  );
}

interface SectionProps {
  /**
   * Carries the whole heading row: without a title, right isn't drawn either.
   */
  title?: string;
  /** At the far end of the heading. */
  right?: ReactNode;
  /** Its place among the page's cards, which come one after another. */
  index?: number;
  children?: ReactNode;
}

export function Section({ title, right, index = 0, children }: SectionProps) {
  const styles = useStyles(makeStyles);
  // The heading takes all the free width of its line, which pushes right to the far edge. The
  // empty View that stands there without right takes up only the line's gap.
  return (
    <Reveal index={index} style={styles.section}>
      <Card>
        {title ? (
          <View style={styles.line}>
            <SectionTitle title={title} style={styles.heading} />
            <View>{right}</View>
          </View>
        ) : null}
        {children}
      </Card>
    </Reveal>
  );
}

/**
 * Value ties the choices, the current one and the callback to one type, so a screen that passes a
 * union of keys gets that union back and not a plain string.
 */
interface SegProps<Value> {
  /**
   * Values must differ from each other, because each one is also the key of its chip.
   */
  items: readonly (readonly [value: Value, label: string])[];
  value: Value;
  /**
   * Nothing here holds back a press on the chip that is already chosen, so the callback may get
   * the current value again.
   */
  onChange: (value: Value) => void;
}

/** Chips in a row that scrolls sideways, one of them chosen. */
export function Seg<Value extends string | number>({ items, value, onChange }: SegProps<Value>) {
  const styles = useStyles(makeStyles);
  // A ScrollView grows to fill its parent by default; flexGrow 0 in the seg style keeps the row as
  // high as its chips. The chosen chip is found with ===, so the number 1 doesn't match the text
  // "1".
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.seg}
      contentContainerStyle={styles.chips}
    >
      {items.map(([one, label]) => (
        <Chip key={one} label={label} active={one === value} onPress={() => onChange(one)} />
      ))}
    </ScrollView>
  );
}

/** A document's or a request's state. */
export function Pill({ text, tint }: { text: string; tint?: string }) {
  const { gold } = useAccent();
  // A tint from the caller wins. Otherwise the wording decides through statusTint, so a reworded
  // state can change its colour.
  return <Badge text={text} color={tint ?? statusTint(text, gold)} />;
}

interface Bar {
  label: string;
  /**
   * Of unknown type, because it is used twice in its raw form: fmt makes the text and barWidth the
   * length.
   */
  value: unknown;
  sub?: string;
  /**
   * Goes before the tint of the whole chart, which goes before gold.
   */
  tint?: string;
}

interface BarsProps {
  rows: readonly Bar[];
  /**
   * The default is String, which prints null as the word "null", so values that can be missing
   * need a formatter of their own.
   */
  fmt?: (value: unknown) => string;
  tint?: string;
}

/** Amounts compared, each as long as its share of the greatest. */
export function Bars({ rows, fmt = String, tint }: BarsProps) {
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  // Each bar needs the whole list, since its length depends on the greatest value: taking one row
  // away can lengthen the others.
  const values = rows.map(({ value }) => value);
  // Rows are keyed by position, so two bars may carry the same label, unlike the tiles of KpiRow.
  return (
    <View style={styles.bars}>
      {rows.map((row, index) => (
        <View key={index}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={styles.barLabel}>
              {row.label}
            </Text>
            <Text translate={false} style={styles.barValue}>
              {fmt(row.value) + (row.sub ? `  ·  ${row.sub}` : '')}
            </Text>
          </View>
          <View style={styles.track}>
            <View
              style={[
                styles.bar,
                {
                  width: `${barWidth(row.value, values)}%`,
                  backgroundColor: row.tint ?? tint ?? gold,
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
  /**
   * Null and undefined are handed on as they are, which leaves the look of a missing value to
   * AmountRow.
   */
  v?: string | number | null;
  strong?: boolean;
  tint?: string;
}

export const KV = ({ k, v, strong, tint }: KVProps) => (
  <AmountRow label={k} value={v} strong={strong} color={tint} />
);

/** For a section that holds nothing. */
export function EmptyLine({ text }: { text: string }) {
  const styles = useStyles(makeStyles);
  return <Text style={[styles.small, styles.empty]}>{text}</Text>;
}

/**
 * Serves both as the segments to draw and as the map from a key to its route, so the two can't
 * drift apart. The const assertion keeps the keys as literals, from which Side is derived.
 */
const SIDES = [
  { key: 'status', label: 'Order status', route: 'BizOrderStatus' },
  { key: 'production', label: 'Production', route: 'BizProduction' },
] as const;
type Side = (typeof SIDES)[number]['key'];

/** Changes between the two pages on running orders; back leads out of both. */
export function OrdersProdToggle({ current }: { current: Side }) {
  const nav = useNav();
  const styles = useStyles(makeStyles);
  const open = (key: Side) => {
    const side = SIDES.find((one) => one.key === key);
    // Replacing puts the other page in this one's place on the stack, so switching to and fro
    // doesn't pile up pages. Without a navigator the press does nothing.
    if (side) nav?.replace(side.route);
  };
  // The value comes from the page and isn't held in state, so a press alone doesn't move the
  // switch; the page that opens passes its own side.
  return <Segmented segments={SIDES} value={current} onChange={open} style={styles.toggle} />;
}

/**
 * A function and not a fixed sheet, because the colours come from the theme that useStyles
 * supplies. It can stand below the components, as they read it only when they render.
 */
const makeStyles = (t: AppTheme) => {
  // Shared by tile and card. It has no border colour, so each user must bring one: card sets it
  // below, and a tile gets it inline from its tint.
  const card = { borderWidth: 1, borderRadius: 14, backgroundColor: t.card, padding: 12 };
  // Tiles start at 96 wide with gaps of 10. In a width of 340 three of them fit, needing 308,
  // while a fourth would need 414 and wraps; the three then grow to fill the line. Tabular figures
  // give digits equal width, so amounts below each other line up.
  return StyleSheet.create({
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    small: { color: t.sub, fontSize: 12, lineHeight: 17 },
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    tile: { ...card, flexGrow: 1, flexBasis: 96, minWidth: 96, overflow: 'hidden' },
    edge: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 3 },
    figure: { fontSize: 16, lineHeight: 22, fontWeight: '800', fontVariant: ['tabular-nums'] },
    card: { ...card, borderColor: alpha(t.gold, 0.22) },
    hero: { marginBottom: 12 },
    heroLabel: {
      flexShrink: 1,
      color: t.sub,
      fontSize: 12,
      lineHeight: 17,
      fontWeight: '700',
      letterSpacing: 0.3,
    },
    headline: { ...headingFont(t), fontSize: 24, lineHeight: 32, fontVariant: ['tabular-nums'] },
    section: { marginBottom: 12 },
    heading: { flex: 1 },
    seg: { flexGrow: 0, marginBottom: 12 },
    chips: { gap: 8 },
    bars: { gap: 10 },
    barLabel: { flex: 1, color: t.ink, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
    barValue: {
      color: t.sub,
      fontSize: 12.5,
      lineHeight: 18,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
    },
    track: {
      height: 8,
      marginTop: 3,
      borderRadius: 4,
      overflow: 'hidden',
      backgroundColor: alpha(t.gold, 0.1),
    },
    bar: { height: 8, borderRadius: 4 },
    empty: { paddingVertical: 8 },
    toggle: { marginHorizontal: 16, marginBottom: 8 },
  });
};

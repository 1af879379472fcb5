/*
 * Draws horizontal rows of pieces, where a tap on a card opens that piece's own Product screen. A
 * portal rail takes a Load and shows its progress, its error with a retry and its cards, with
 * category chips on request. The related rail takes a ready list instead. Both end in the same
 * strip of cards, and its `priced` flag decides whether a card shows a price and a reason. The
 * chosen category is state of the portal rail, which filters the items before the strip gets them.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useBizContext } from '@/context/portal/bizContext';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import type { Load } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { panelBorder } from './Panel';
import { categoriesOf, categoryOf, type RailItem } from './rail';
import { railPriceText } from './tradePrice';

interface RailProps {
  title: string;
  subtitle: string;
  load: Load<RailItem[]>;
  /** Shows category filter chips. */
  filtered?: boolean;
}

/** A row of pieces recommended by the portal. */
export function PortalRail({ title, subtitle, load, filtered }: RailProps) {
  const styles = useStyles(makeStyles);
  // Keeps the last tapped category even if a reload no longer brings it, so the code below must
  // use `category` instead.
  const [selected, setSelected] = useState('');
  const items = load.data ?? [];
  // An unfiltered rail gets no categories, hence no chips, and `category` then stays at the value
  // for all.
  const categories = filtered ? categoriesOf(items) : [];
  // Checks the choice against the categories now present. If "Rings" was chosen and a reload
  // brings only "Pendants", the rail shows all its items rather than an empty row. Should "Rings"
  // come back, the choice applies again.
  const category = categories.includes(selected) ? selected : '';
  // An empty rail disappears, heading included, only once its load has ended without an error.
  // While loading or after a failure the heading stays, so that the message below it has a
  // context.
  if (!items.length && !load.loading && load.error === null) return null;
  // The states below don't exclude one another: items that the load still holds stay in view
  // during a reload or beside an error.
  return (
    <View>
      <RailHeader title={title} subtitle={subtitle} />
      {load.loading ? (
        <Text aria-live="polite" variant="small" tone="sub" style={styles.note}>
          {`Loading ${title.toLowerCase()}...`}
        </Text>
      ) : null}
      {load.error === null ? null : (
        <InlineError
          message={load.error}
          action="Retry"
          label={`Retry ${title}`}
          onAction={load.reload}
        />
      )}
      {categories.length ? (
        <Categories title={title} all={categories} value={category} onChange={setSelected} />
      ) : null}
      <Cards
        priced
        items={category ? items.filter((item) => categoryOf(item) === category) : items}
      />
    </View>
  );
}

/**
 * Leaves `priced` unset, so its cards show no price or reason and take the category as the item
 * gives it.
 */
export function RelatedRail({ items }: { items: readonly RailItem[] }) {
  if (!items.length) return null;
  return (
    <View>
      <RailHeader title="More to fall in love with" subtitle="Discover more from the collection." />
      <Cards items={items} />
    </View>
  );
}

function RailHeader({ title, subtitle }: { title: string; subtitle: string }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={layout.head}>
      <Text accessibilityRole="header" aria-level={2} style={styles.title}>
        {title}
      </Text>
      <Text variant="small" tone="sub" style={styles.subtitle}>
        {subtitle}
      </Text>
    </View>
  );
}

interface CategoriesProps {
  title: string;
  all: readonly string[];
  /** '' means all categories. */
  value: string;
  /**
   * Gets '' when the "All" chip is tapped.
   */
  onChange: (category: string) => void;
}

/**
 * Keeps no state: a tap goes up to PortalRail, and the new value comes back down to mark the chip.
 */
function Categories({ title, all, value, onChange }: CategoriesProps) {
  const styles = useStyles(makeStyles);
  // The '' put in front makes the "All" chip. The category is also the React key, so `all` must
  // hold neither '' nor duplicates.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      style={layout.fullBleed}
      contentContainerStyle={[layout.strip, layout.chips]}
    >
      {['', ...all].map((category) => (
        <Touchable
          key={category}
          accessibilityRole="tab"
          accessibilityLabel={`Filter ${title}: ${category || 'All'}`}
          accessibilityState={{ selected: category === value }}
          onPress={() => onChange(category)}
          style={[styles.chip, category === value && styles.selected]}
        >
          <Text variant="label" tone={category === value ? 'onPrimary' : 'ink'}>
            {category || 'All'}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

/**
 * Cards are keyed by id, so an id must not occur twice in one rail.
 */
function Cards({ items, priced }: { items: readonly RailItem[]; priced?: boolean }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={layout.fullBleed}
      contentContainerStyle={layout.strip}
    >
      {items.map((item) => (
        <RailCard key={item.id} item={item} priced={priced} />
      ))}
    </ScrollView>
  );
}

function RailCard({ item, priced }: { item: RailItem; priced?: boolean }) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  const { id, reason, code, metal } = item;
  const [context] = useBizContext();
  // Formats only when the item has a price. The business context may be absent, and the currency
  // is then undefined.
  const price = item.price && railPriceText(item.price, context?.currency);
  // The card's width is fixed, so the image size is known before layout.
  const imageUrl = sizedImageUrl(item.image, CARD_WIDTH);
  // A priced rail names the category through categoryOf, the same function the chips filter by, so
  // a card's category agrees with the chip that selected it.
  const kind = priced ? categoryOf(item) : item.category;
  // Without a navigator a tap does nothing.
  return (
    <Touchable
      activeOpacity={0.85}
      onPress={() => nav?.navigate('Product', { id })}
      style={styles.card}
    >
      <View style={layout.image}>
        <SafeImage
          uri={imageUrl}
          resizeMode="contain"
          iconName="diamond-outline"
          iconSize={32}
          iconColor={accent.a(0.45)}
          label=""
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View style={layout.texts}>
        {kind ? <Text style={styles.kind}>{kind.toUpperCase()}</Text> : null}
        {priced && reason ? (
          <Text variant="caption" tone="primary" numberOfLines={1}>
            {reason}
          </Text>
        ) : null}
        <Text variant="label" weight="700" numberOfLines={1} translate={false}>
          {code}
        </Text>
        <Text variant="caption" tone="sub" numberOfLines={1}>
          {metal}
        </Text>
        {priced ? (
          <Text
            translate={!price}
            variant={price ? 'label' : 'caption'}
            tone={price ? 'ink' : 'sub'}
            weight={price ? '700' : undefined}
          >
            {price ?? 'Price on request'}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

/**
 * Sets both the card's width and the size asked of the image, so the two stay in step.
 */
const CARD_WIDTH = 164;

/**
 * The negative margin cancels the screen's side margin, so the strips scroll from edge to edge.
 * The equal padding inside brings the first card back in line with the heading.
 */
const layout = StyleSheet.create({
  head: { marginBottom: 10 },
  fullBleed: { marginHorizontal: -SCREEN_MARGIN },
  strip: { gap: 10, paddingHorizontal: SCREEN_MARGIN },
  chips: { gap: 8, paddingBottom: 12 },
  image: { width: '100%', aspectRatio: 1, backgroundColor: '#ffffff' },
  texts: { padding: 10 },
});

/**
 * The card clips its content, because the white image square would otherwise cover the rounded
 * corners.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    title: { ...headingFont(t), color: t.ink, fontSize: 18, lineHeight: 24 },
    subtitle: { fontStyle: 'italic' },
    note: { paddingVertical: 8 },
    chip: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 15,
      borderWidth: 1,
      borderRadius: 24,
      borderColor: t.dark ? panelBorder(t) : t.line,
      backgroundColor: t.card,
    },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
    card: {
      width: CARD_WIDTH,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: panelBorder(t),
      backgroundColor: t.card,
      overflow: 'hidden',
    },
    kind: {
      color: t.sub,
      fontSize: 10,
      lineHeight: 14,
      fontWeight: '700',
      letterSpacing: 0.7,
    },
  });

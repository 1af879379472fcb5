import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import type { Load } from '@/ui/data/useLoad';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { panelBorder } from './Panel';
import { Problem } from './Problem';
import { categoriesOf, categoryOf, type RailItem } from './rail';
import { blockedReason } from './usePieceDetail';

interface RailProps {
  title: string;
  subtitle: string;
  load: Load<RailItem[]>;
  /** Offers the categories of its pieces to choose from. */
  filtered?: boolean;
}

/** Pieces that the portal finds to go with this one. */
export function PortalRail({ title, subtitle, load, filtered }: RailProps) {
  const styles = useStyles(makeStyles);
  const [chosen, choose] = useState('');
  const items = load.data ?? [];
  const categories = filtered ? categoriesOf(items) : [];
  const category = categories.includes(chosen) ? chosen : '';
  if (blockedReason(load) || (!items.length && !load.loading && load.error === null)) return null;
  return (
    <View>
      <Head title={title} subtitle={subtitle} />
      {load.loading ? (
        <Text aria-live="polite" style={styles.note}>
          {`Loading ${title.toLowerCase()}...`}
        </Text>
      ) : null}
      {load.error === null ? null : (
        <Problem
          message={load.error}
          action="Retry"
          label={`Retry ${title}`}
          onAction={load.reload}
        />
      )}
      {categories.length ? (
        <Categories title={title} all={categories} value={category} onChange={choose} />
      ) : null}
      <Cards
        priced
        items={category ? items.filter((item) => categoryOf(item) === category) : items}
      />
    </View>
  );
}

export function RelatedRail({ items }: { items: readonly RailItem[] }) {
  if (!items.length) return null;
  return (
    <View>
      <Head title="More to fall in love with" subtitle="Discover more from the collection." />
      <Cards items={items} />
    </View>
  );
}

function Head({ title, subtitle }: { title: string; subtitle: string }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={frame.head}>
      <Text accessibilityRole="header" aria-level={2} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
  );
}

interface CategoriesProps {
  title: string;
  all: readonly string[];
  /** '' is all of them. */
  value: string;
  onChange: (category: string) => void;
}

function Categories({ title, all, value, onChange }: CategoriesProps) {
  const styles = useStyles(makeStyles);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      style={frame.wide}
      contentContainerStyle={[frame.strip, frame.chips]}
    >
      {['', ...all].map((category) => (
        <Touchable
          key={category}
          accessibilityRole="tab"
          accessibilityLabel={`Filter ${title}: ${category || 'All'}`}
          accessibilityState={{ selected: category === value }}
          onPress={() => onChange(category)}
          style={[styles.chip, category === value && styles.chosen]}
        >
          <Text style={[styles.chipText, category === value && styles.chosenText]}>
            {category || 'All'}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

function Cards({ items, priced }: { items: readonly RailItem[]; priced?: boolean }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={frame.wide}
      contentContainerStyle={frame.strip}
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
  const { id, piece, reason, code, metal, price } = item;
  const picture = sizedImageUrl(item.image, CARD);
  const kind = priced ? categoryOf(item) : item.category;
  const card = piece && { piece, picture };
  return (
    <Touchable
      activeOpacity={0.85}
      onPress={() => nav?.navigate('Product', card ? { id, card } : { id })}
      style={styles.card}
    >
      <View style={frame.picture}>
        <SafeImage
          uri={picture}
          resizeMode="contain"
          iconName="diamond-outline"
          iconSize={32}
          iconColor={accent.a(0.45)}
          label=""
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View style={frame.words}>
        {kind ? <Text style={styles.kind}>{kind.toUpperCase()}</Text> : null}
        {priced && reason ? (
          <Text numberOfLines={1} style={styles.reason}>
            {reason}
          </Text>
        ) : null}
        <Text numberOfLines={1} translate={false} style={styles.code}>
          {code}
        </Text>
        <Text numberOfLines={1} style={styles.line}>
          {metal}
        </Text>
        {priced ? (
          <Text translate={!price} style={price ? styles.price : styles.line}>
            {price || 'Price on request'}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

const CARD = 164;

const frame = StyleSheet.create({
  head: { marginBottom: 10 },
  wide: { marginHorizontal: -SCREEN_MARGIN },
  strip: { gap: 10, paddingHorizontal: SCREEN_MARGIN },
  chips: { gap: 8, paddingBottom: 12 },
  picture: { width: '100%', aspectRatio: 1, backgroundColor: '#ffffff' },
  words: { padding: 10 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    title: { ...headingFont(t), color: t.ink, fontSize: 18, lineHeight: 24 },
    subtitle: { color: t.sub, fontSize: 13, lineHeight: 19, fontStyle: 'italic' },
    note: { color: t.sub, fontSize: 13, lineHeight: 19, paddingVertical: 8 },
    chip: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 15,
      borderWidth: 1,
      borderRadius: 24,
      borderColor: t.dark ? panelBorder(t) : t.line,
      backgroundColor: t.card,
    },
    chosen: { borderColor: t.primary, backgroundColor: t.primary },
    chipText: { color: t.ink, fontSize: 13, lineHeight: 18, fontWeight: '600' },
    chosenText: { color: t.onPrimary },
    card: {
      width: CARD,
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
    reason: { color: t.primary, fontSize: 11.5, lineHeight: 16 },
    code: { color: t.ink, fontSize: 13.5, lineHeight: 19, fontWeight: '700' },
    line: { color: t.sub, fontSize: 12, lineHeight: 17 },
    price: { color: t.ink, fontSize: 13, lineHeight: 19, fontWeight: '700' },
  });

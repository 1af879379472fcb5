import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import {
  isEmptySet,
  SUGGEST_SECTIONS,
  termOf,
  type Suggestion,
  type SuggestSection,
} from './suggestions';
import { useSuggestions, type Fetcher } from './useSuggestions';

interface Picks {
  /** A design, or the piece that a certificate belongs to. */
  onDesign?: (item: Suggestion) => void;
  onFilter?: (item: Suggestion) => void;
  onTerm?: (text: string) => void;
}

export interface SearchSuggestListProps extends Picks {
  /** The search field's text, as typed. */
  q: string;
  /** Asks the caller's server. */
  fetcher: Fetcher;
  onSeeAll?: () => void;
  hidden?: boolean;
}

/** What the words typed so far could mean; it stands under a search field. */
export function SearchSuggestList({
  q,
  fetcher,
  onSeeAll,
  hidden = false,
  ...picks
}: SearchSuggestListProps) {
  const { term, loading, set } = useSuggestions(q, hidden, fetcher);
  const styles = useStyles(makeStyles);
  // What stands below must not jump with every letter.
  const [height, measure] = useState(0);
  if (term === null) return null;
  return (
    <View
      style={[styles.frame, loading && { minHeight: height }]}
      onLayout={({ nativeEvent }) => {
        if (set) measure(nativeEvent.layout.height);
      }}
    >
      {loading ? <Text style={styles.note}>Searching…</Text> : null}
      {set && isEmptySet(set) ? (
        <Text translate={false} style={styles.note}>{`No matches for “${term}”.`}</Text>
      ) : null}
      {set
        ? SUGGEST_SECTIONS.filter(({ key }) => set[key].length).map((section) => (
            <View key={section.key}>
              <SectionHead section={section} total={set.total} />
              {set[section.key].map((item, at) => (
                <Row key={at} section={section} item={item} {...picks} />
              ))}
            </View>
          ))
        : null}
      {set && onSeeAll ? (
        <Touchable onPress={onSeeAll} style={styles.seeAll}>
          <Text translate={false} style={styles.seeAllText}>
            {`See all results for “${term}”${set.total ? ` (${groupNumber(set.total)})` : ''}`}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

function SectionHead({ section, total }: { section: SuggestSection; total: number }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.head}>
      <Text accessibilityRole="header" aria-level={2} style={styles.title}>
        {section.title}
      </Text>
      {section.key === 'designs' && total ? (
        <Text style={styles.sub}>{`${groupNumber(total)} designs`}</Text>
      ) : null}
    </View>
  );
}

interface RowProps extends Picks {
  section: SuggestSection;
  item: Suggestion;
}

function Row({ section, item, onDesign, onFilter, onTerm }: RowProps) {
  switch (section.kind) {
    case 'design':
      return <DesignRow item={item} onPress={() => onDesign?.(item)} />;
    case 'certificate':
      return (
        <OpeningRow
          label={`Open certificate ${item.name}`}
          picture={<Glyph name={section.icon} />}
          title={item.name}
          sub={item.design_code}
          onPress={() => onDesign?.(item)}
        />
      );
    case 'filter':
      return <WordRow section={section} item={item} onPress={() => onFilter?.(item)} />;
    case 'term':
      return <WordRow section={section} item={item} onPress={() => onTerm?.(termOf(item))} />;
  }
}

function DesignRow({ item, onPress }: { item: Suggestion; onPress: () => void }) {
  const styles = useStyles(makeStyles);
  const pieces = item.pieces > 1 ? `${groupNumber(item.pieces)} pieces` : '';
  return (
    <OpeningRow
      label={`Open ${item.design_code || item.name}`}
      picture={
        <SafeImage
          uri={item.thumbnail}
          iconName="diamond-outline"
          label=""
          style={styles.thumbnail}
        />
      }
      title={item.design_code || item.item_code || item.name}
      sub={[item.category_name, pieces].filter(Boolean).join(' · ')}
      onPress={onPress}
    />
  );
}

interface OpeningRowProps {
  label: string;
  picture: ReactNode;
  title: string;
  sub: string;
  onPress: () => void;
}

function OpeningRow({ label, picture, title, sub, onPress }: OpeningRowProps) {
  const styles = useStyles(makeStyles);
  const { sub: quiet } = useTheme();
  return (
    <Touchable accessibilityLabel={label} onPress={onPress} style={styles.row}>
      {picture}
      <View style={styles.texts}>
        <Text translate={false} numberOfLines={1} style={styles.strong}>
          {title}
        </Text>
        {sub ? (
          <Text numberOfLines={1} style={styles.sub}>
            {sub}
          </Text>
        ) : null}
      </View>
      <Icon name="arrow-forward" size={16} color={quiet} />
    </Touchable>
  );
}

interface WordRowProps {
  section: SuggestSection;
  item: Suggestion;
  onPress: () => void;
}

function WordRow({ section, item, onPress }: WordRowProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={styles.row}>
      <Glyph name={section.icon} />
      <Text numberOfLines={1} style={[styles.texts, styles.word]}>
        {section.key === 'terms' ? item.term : item.name}
      </Text>
      <View style={styles.badge}>
        <Text translate={false} style={styles.badgeText}>
          {groupNumber(item.count)}
        </Text>
      </View>
    </Touchable>
  );
}

function Glyph({ name }: { name: SuggestSection['icon'] }) {
  const { sub } = useTheme();
  return <Icon name={name} size={18} color={sub} />;
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    frame: {
      marginTop: 8,
      paddingVertical: 4,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    note: { paddingHorizontal: 16, paddingVertical: 13, color: t.sub, fontSize: 13.5 },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: 16,
      paddingTop: 12,
      paddingBottom: 2,
    },
    title: {
      color: t.sub,
      fontSize: 11,
      fontWeight: '800',
      letterSpacing: 0.6,
      textTransform: 'uppercase',
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      minHeight: 48,
      paddingHorizontal: 16,
      paddingVertical: 3,
    },
    thumbnail: { width: 40, height: 40, borderRadius: 10, backgroundColor: t.fill },
    texts: { flex: 1, minWidth: 0 },
    strong: { color: t.ink, fontSize: 14, lineHeight: 19, fontWeight: '700' },
    word: { color: t.ink, fontSize: 14, lineHeight: 19 },
    sub: { color: t.sub, fontSize: 12, lineHeight: 17 },
    badge: {
      minWidth: 30,
      alignItems: 'center',
      paddingHorizontal: 8,
      paddingVertical: 2,
      borderRadius: 11,
      backgroundColor: t.fill,
    },
    badgeText: { color: t.sub, fontSize: 12, lineHeight: 17, fontWeight: '600' },
    seeAll: {
      minHeight: 48,
      justifyContent: 'center',
      marginTop: 4,
      paddingHorizontal: 16,
      paddingVertical: 8,
      borderTopWidth: 1,
      borderTopColor: t.line,
    },
    seeAllText: {
      color: legible(t.gold, t.card),
      fontSize: 13.5,
      lineHeight: 19,
      fontWeight: '700',
    },
  });

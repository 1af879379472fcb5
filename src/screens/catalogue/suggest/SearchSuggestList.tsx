/*
 * Shows search suggestions in sections under a text field. useSuggestions turns the typed text
 * into a term, a loading flag and a set; sections with entries are then drawn in the order of
 * SUGGEST_SECTIONS. Row chooses the layout by the section's kind, and a tap goes back to the
 * caller through one of the optional callbacks. The only state kept here is the height of the last
 * results, which is reserved while the next ones load.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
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

/**
 * What the rows need from the caller, passed through the list untouched. A row whose callback is
 * missing is still drawn, but pressing it does nothing.
 */
interface RowOptions {
  /** Resolves the server's photos; needed for those of the trade portal. */
  photoUrl?: (source: string) => string | undefined;
  /** A design, or the piece that a certificate belongs to. */
  onDesign?: (item: Suggestion) => void;
  /**
   * Gets the whole suggestion, since both its group and its key are needed to identify a filter.
   */
  onFilter?: (item: Suggestion) => void;
  /**
   * Gets the text from termOf, which may differ from the text on the row.
   */
  onTerm?: (text: string) => void;
}

interface SearchSuggestListProps extends RowOptions {
  /** The search field's text, as typed. */
  q: string;
  /** Requests suggestions from the caller's server. */
  fetcher: Fetcher;
  /**
   * Without it the last row is left out. With it the row appears for any loaded set, even one
   * without matches.
   */
  onSeeAll?: () => void;
  /**
   * Not checked here but handed to useSuggestions, whose term and set decide whether anything is
   * drawn.
   */
  hidden?: boolean;
}

/** The suggestions under a search field. */
export function SearchSuggestList({
  q,
  fetcher,
  onSeeAll,
  hidden = false,
  ...options
}: SearchSuggestListProps) {
  const { term, loading, set } = useSuggestions(q, hidden, fetcher);
  const styles = useStyles(makeStyles);
  // Keeps the last height while loading, so that the content below doesn't jump.
  const [height, setHeight] = useState(0);
  // A search that ended without a set leaves no frame behind. The height state survives this
  // return, because the component itself stays mounted.
  if (term === null || (!loading && !set)) return null;
  // The minimum height applies only while loading, so shorter results can shrink the frame again.
  // On the first search it is 0 and reserves nothing.
  return (
    <View
      style={[styles.frame, loading && { minHeight: height }]}
      onLayout={({ nativeEvent }) => {
        // Measured only with results present. Otherwise the frame holding just the "Searching…"
        // line could overwrite the height that is being kept: after results 300 high, the frame
        // stays at 300 until the next set arrives.
        if (set) setHeight(nativeEvent.layout.height);
      }}
    >
      {loading ? (
        <Text variant="small" tone="sub" style={styles.note}>
          Searching…
        </Text>
      ) : null}
      {set && isEmptySet(set) ? (
        <Text
          aria-live="polite"
          translate={false}
          variant="small"
          tone="sub"
          style={styles.note}
        >{`No matches for “${term}”.`}</Text>
      ) : null}
      {set
        ? SUGGEST_SECTIONS.filter(({ key }) => set[key].length).map((section) => (
            <View key={section.key}>
              <SectionHeader section={section} total={set.total} />
              {set[section.key].map((item, index) => (
                <Row key={index} section={section} item={item} {...options} />
              ))}
            </View>
          ))
        : null}
      {set && onSeeAll ? (
        <Touchable onPress={onSeeAll} style={styles.seeAll}>
          <Text translate={false} variant="label" weight="700" style={styles.seeAllText}>
            {`See all results for “${term}”${set.total ? ` (${groupNumber(set.total)})` : ''}`}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * The total counts matching designs, not the rows listed, so it appears beside the designs section
 * alone, and not when it is 0.
 */
function SectionHeader({ section, total }: { section: SuggestSection; total: number }) {
  const styles = useStyles(makeStyles);
  return (
    <HStack justify="space-between" gap={12} style={styles.head}>
      <Text accessibilityRole="header" aria-level={2} variant="overline" tone="sub" weight="800">
        {section.title}
      </Text>
      {section.key === 'designs' && total ? (
        <Text aria-live="polite" variant="caption" tone="sub">
          {`${groupNumber(total)} designs`}
        </Text>
      ) : null}
    </HStack>
  );
}

interface RowProps extends RowOptions {
  /**
   * Needed beside the item, because a suggestion doesn't say which kind it is.
   */
  section: SuggestSection;
  item: Suggestion;
}

/**
 * The cases cover the four kinds in SUGGEST_SECTIONS. A new kind needs a case here, or the
 * function returns undefined for it.
 */
function Row({ section, item, photoUrl, onDesign, onFilter, onTerm }: RowProps) {
  switch (section.kind) {
    case 'design':
      // Falls back to the server's own thumbnail when there is no resolver or it returns
      // undefined; an empty string from the resolver is kept.
      return (
        <DesignRow
          item={item}
          photo={photoUrl?.(item.thumbnail) ?? item.thumbnail}
          onPress={() => onDesign?.(item)}
        />
      );
    // Opens through onDesign, because a certificate's id is that of the piece it belongs to.
    case 'certificate':
      return (
        <LinkRow
          label={`Open certificate ${item.name}`}
          leading={<SectionIcon name={section.icon} />}
          title={item.name}
          sub={item.design_code}
          onPress={() => onDesign?.(item)}
        />
      );
    case 'filter':
      return <TermRow section={section} item={item} onPress={() => onFilter?.(item)} />;
    case 'term':
      return <TermRow section={section} item={item} onPress={() => onTerm?.(termOf(item))} />;
  }
}

function DesignRow(props: { item: Suggestion; photo: string; onPress: () => void }) {
  const { item, photo, onPress } = props;
  const styles = useStyles(makeStyles);
  // Left empty for 0 or 1, so 3 gives "3 pieces" while a single piece isn't mentioned.
  const pieces = item.pieces > 1 ? `${groupNumber(item.pieces)} pieces` : '';
  // The title takes the first filled value of design code, item code and name; missing ones are ''
  // after parsing, which is why `||` moves on.
  return (
    <LinkRow
      label={`Open ${item.design_code || item.name}`}
      leading={
        <SafeImage uri={photo} iconName="diamond-outline" label="" style={styles.thumbnail} />
      }
      title={item.design_code || item.item_code || item.name}
      sub={joined(item.category_name, pieces)}
      onPress={onPress}
    />
  );
}

interface LinkRowProps {
  label: string;
  leading: ReactNode;
  title: string;
  /**
   * An empty string leaves out the second line.
   */
  sub: string;
  onPress: () => void;
}

/**
 * The common layout of designs and certificates; they differ in the leading element and the texts.
 */
function LinkRow({ label, leading, title, sub, onPress }: LinkRowProps) {
  const styles = useStyles(makeStyles);
  // Renamed because `sub` is already the second line's text.
  const { sub: iconColor } = useTheme();
  return (
    <Touchable accessibilityLabel={label} onPress={onPress} style={styles.row}>
      {leading}
      <View style={styles.texts}>
        <Text translate={false} numberOfLines={1} variant="body" weight="700">
          {title}
        </Text>
        {sub ? (
          <Text numberOfLines={1} variant="caption" tone="sub">
            {sub}
          </Text>
        ) : null}
      </View>
      <Icon name="arrow-forward" size={16} color={iconColor} />
    </Touchable>
  );
}

interface TermRowProps {
  section: SuggestSection;
  item: Suggestion;
  onPress: () => void;
}

/**
 * Serves filters and search terms. Outside the "terms" section the row shows the name even if a
 * tap searches for something else: a gemstone named "Ruby" with the term "burma ruby" reads "Ruby"
 * and searches for "burma ruby".
 */
function TermRow({ section, item, onPress }: TermRowProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={styles.row}>
      <SectionIcon name={section.icon} />
      <Text numberOfLines={1} variant="body" style={styles.texts}>
        {section.key === 'terms' ? item.term : item.name}
      </Text>
      <View style={styles.badge}>
        <Text translate={false} variant="caption" tone="sub" weight="600">
          {groupNumber(item.count)}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * Accepts only icon names that occur in SUGGEST_SECTIONS.
 */
function SectionIcon({ name }: { name: SuggestSection['icon'] }) {
  const { sub } = useTheme();
  return <Icon name={name} size={18} color={sub} />;
}

/**
 * The zero minimum width on `texts` lets a long line be cut short instead of pushing the badge or
 * arrow out of the row.
 */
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
    note: { paddingHorizontal: 16, paddingVertical: 13 },
    head: {
      paddingHorizontal: 16,
      paddingTop: 12,
      paddingBottom: 2,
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
    badge: {
      minWidth: 30,
      alignItems: 'center',
      paddingHorizontal: 8,
      paddingVertical: 2,
      borderRadius: 11,
      backgroundColor: t.fill,
    },
    seeAll: {
      minHeight: 48,
      justifyContent: 'center',
      marginTop: 4,
      paddingHorizontal: 16,
      paddingVertical: 8,
      borderTopWidth: 1,
      borderTopColor: t.line,
    },
    seeAllText: { color: legible(t.primary, t.card) },
  });

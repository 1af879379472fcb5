/*
 * Shows the certified pieces as a two-column list, narrowed by a search text. The component makes
 * one store per mount, starts its load when the screen appears and cancels it when the screen
 * goes. The search text stays in the component and filters the rows already held, so typing sends
 * no request. A spinner stands in for the whole list until the first load has ended; later loads
 * keep the list in place and show their progress and rows as they arrive.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { counted } from '@/lib/text';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { SearchField } from '@/ui/forms/Field';
import { ON_DRAG } from '@/ui/keyboard';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { usePullToRefresh } from '@/ui/layout/RefreshScrollView';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { filterPieces, type CertifiedPiece } from './certifiedPiece';
import { createStones } from './stonesStore';
import { StoneTile, TILE_GUTTER } from './StoneTile';

/**
 * Kept outside the component so that the function is the same one on every render.
 */
const renderTile = ({ item }: { item: CertifiedPiece }) => <StoneTile row={item} />;

export function CertifiedStonesScreen() {
  const goBack = useBackOrMain();
  const paddingBottom = useBottomInset() + 24;
  // React calls createStones itself, on the first render, so the store and its rows outlive later
  // renders. Writing createStones() here would build an unused store each time.
  const [stones] = useState(createStones);
  const { rows, isLoading, hasLoaded, progress, error } = useStore(stones.state);
  const [search, setSearch] = useState('');
  // The cleanup makes a running load outdated, so answers that arrive after the screen has closed
  // are dropped instead of being written to the store.
  useEffect(() => {
    void stones.load();
    return stones.cancel;
  }, [stones]);

  // Does nothing during a load. A second load would overtake the first, empty the rows and begin
  // again at the first page.
  const onRefresh = () => (isLoading ? undefined : stones.load());
  const { control, button } = usePullToRefresh(onRefresh);
  const shown = filterPieces(rows, search);

  // Used when the list has no tiles. A load comes first, then a failure; both need the unfiltered
  // rows to be empty. With 12 rows and a search that fits none of them, both are skipped and the
  // "No match" text appears. A search of spaces alone doesn't count as a filter.
  const empty =
    isLoading && !rows.length ? (
      <FeedbackState loading />
    ) : error && !rows.length ? (
      <FeedbackState error title="Could not load" message={error} onRetry={onRefresh} />
    ) : (
      <NoStones isFiltered={!!search.trim()} />
    );

  // The screen's own scrolling is off because the list scrolls. The count is that of the filtered
  // rows: 3 matches among 12 rows count as 3. A failure is shown above the tiles if there are rows
  // and in the empty state if there are none, so it doesn't appear twice.
  return (
    <Screen
      title="Certified Stones"
      subtitle="Pieces with certificates on file"
      onBack={goBack}
      scroll={false}
    >
      <View style={styles.controls}>
        <SearchField
          placeholder="Code, description or certificate no."
          value={search}
          onChangeText={setSearch}
        />
      </View>
      {hasLoaded ? (
        <List
          data={shown}
          numColumns={2}
          keyExtractor={({ ref }) => ref}
          renderItem={renderTile}
          keyboardDismissMode={ON_DRAG}
          refreshControl={control}
          ListHeaderComponent={
            <View style={styles.summary}>
              <HStack justify="space-between" style={styles.countRow}>
                <Text variant="label" tone="sub">
                  {rows.length ? counted(shown.length, 'certified piece') : ''}
                </Text>
                {button}
              </HStack>
              {progress && <SweepProgress {...progress} />}
              {error && rows.length > 0 && !isLoading ? (
                <InlineError message={error} action="Retry" onAction={onRefresh} />
              ) : null}
            </View>
          }
          ListEmptyComponent={empty}
          contentContainerStyle={{ paddingHorizontal: SCREEN_MARGIN - TILE_GUTTER, paddingBottom }}
        />
      ) : (
        <FeedbackState loading />
      )}
    </Screen>
  );
}

/**
 * A total of 0 means unknown and is left out: 400 seen gives "400 pieces", and with a total of
 * 1000 "400 / 1000 pieces".
 */
function SweepProgress({ seen, total }: { seen: number; total: number }) {
  const { primary } = useTheme();
  return (
    <HStack gap={8} style={styles.countRow}>
      <GlowSpinner size={16} color={primary} />
      <Text variant="small" tone="sub">
        {`Scanning catalogue… ${seen}${total ? ` / ${total}` : ''} pieces`}
      </Text>
    </HStack>
  );
}

/**
 * A search without a match gets advice on what to type. Without a search the text explains how
 * pieces get here and leads to the upload; if there is no navigator, pressing the button does
 * nothing.
 */
function NoStones({ isFiltered }: { isFiltered: boolean }) {
  const nav = useNav();
  return isFiltered ? (
    <FeedbackState
      icon="ribbon-outline"
      title="No match"
      message="Try the tag code, the model code or the certificate number."
    />
  ) : (
    <FeedbackState
      icon="ribbon-outline"
      title="No certified stones yet"
      message="Upload a piece’s papers under Item Certificates and it appears here."
    >
      <ActionButton
        title="Upload certificates"
        icon="cloud-upload-outline"
        onPress={() => nav?.navigate('ItemCertificates')}
      />
    </FeedbackState>
  );
}

/**
 * The list's side padding is smaller than the screen margin by one gutter, which the tiles add
 * back as their own margin. The summary adds the same gutter as padding, so that it lines up with
 * the tiles and the search field.
 */
const styles = StyleSheet.create({
  controls: { paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
  summary: { paddingHorizontal: TILE_GUTTER, paddingTop: 4 },
  countRow: { minHeight: 36 },
});

import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useStore, useStoreSlice } from '@/lib/store';
import { MORE_FOUND, OLD_COPY } from '@/screens/staffPieces';
import { TextLink } from '@/ui/buttons/TextLink';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { ON_DRAG, useKeyboardInset } from '@/ui/keyboard';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PieceRow } from './PieceRow';
import type { CounterItem } from './selectionStore';
import { useCounter, useIsRegister } from '../counter';

const NONE: CounterItem[] = [];
const keyOf = ({ id }: CounterItem) => String(id);
const renderFound = ({ item }: { item: CounterItem }) => <PieceRow key="found" piece={item} />;
const renderSelected = ({ item }: { item: CounterItem }) => (
  <PieceRow key="selected" piece={item} />
);

interface PieceListProps {
  /** Scrolls with the rows. */
  header?: ReactNode;
}

/** The search's results; in register mode, the selection while nothing is typed. */
export function PieceList({ header }: PieceListProps) {
  const isRegister = useIsRegister();
  const { search, selection } = useCounter();
  const { text, results, searchedText, isCut, isStale } = useStore(search.state);
  const pieces = useStoreSlice(selection.state, (state) => state.pieces);
  const inset = useBottomInset();
  const hasKeyboard = useKeyboardInset() > 0;
  // With a selection, the action bar below leaves room for the system bar.
  const bottom = Object.keys(pieces).length ? 0 : inset;

  const typed = text.trim();
  const showsSelection = isRegister && !typed;
  const isCurrent = !isRegister || searchedText === typed;
  const rows = showsSelection ? Object.values(pieces) : isCurrent ? results : NONE;

  return (
    <View style={styles.list}>
      <List
        data={rows}
        keyExtractor={keyOf}
        renderItem={showsSelection ? renderSelected : renderFound}
        // With a hand scanner no keyboard is open, and the search box must keep the focus.
        keyboardDismissMode={hasKeyboard ? ON_DRAG : 'none'}
        contentContainerStyle={{ ...styles.content, paddingBottom: bottom + 12 }}
        ListHeaderComponent={
          <>
            {header}
            <MissedCodes />
            {showsSelection && rows.length ? (
              <SectionTitle
                title={`Added items · ${rows.length}`}
                subtitle="Scan or type to add another piece."
                style={styles.heading}
              />
            ) : null}
            {!showsSelection && isStale && (
              <Text variant="small" tone="warn" style={styles.heading}>
                {OLD_COPY}
              </Text>
            )}
          </>
        }
        ListFooterComponent={
          !showsSelection && isCut && rows.length ? (
            <Text variant="small" tone="sub" style={styles.more}>
              {MORE_FOUND}
            </Text>
          ) : null
        }
        ListEmptyComponent={EmptyList}
      />
    </View>
  );
}

/** Stays until staff have searched for each code, as they may scan without looking. */
function MissedCodes() {
  const { selection, submissions } = useCounter();
  const missed = useStoreSlice(selection.state, (state) => state.missed);
  if (!missed.length) return null;
  return (
    <HStack gap={12} style={styles.heading}>
      <Text accessibilityRole="alert" variant="small" tone="danger" style={styles.missed}>
        <Text>No piece was added for</Text>
        <Text translate={false}>{` ${missed.join(', ')}`}</Text>
      </Text>
      <TextLink title="Search" onPress={submissions.showMissed} />
    </HStack>
  );
}

function EmptyList() {
  const { search } = useCounter();
  const { text, searchedText, isSearching, hasSearched, error } = useStore(search.state);
  const typed = text.trim();
  if (isSearching || (typed && (!hasSearched || typed !== searchedText))) {
    return <FeedbackState loading title="Searching…" />;
  }
  if (error) {
    return (
      <FeedbackState error message={error} onRetry={() => void search.runSearch(searchedText)} />
    );
  }
  return (
    <FeedbackState
      icon="qr-code-outline"
      title={hasSearched && typed ? 'No matches found' : 'Scan or search the catalog'}
      message={
        hasSearched
          ? 'Try a code, certificate, design or keyword.'
          : 'Tap the QR icon to scan a tag, or type to search.'
      }
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, width: '100%', maxWidth: SCREEN_WIDTH, alignSelf: 'center' },
  content: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 12 },
  heading: { marginBottom: 10 },
  missed: { flex: 1 },
  more: { paddingVertical: 10, textAlign: 'center' },
});

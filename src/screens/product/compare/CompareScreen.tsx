/*
 * Shows the pieces on the compare list side by side in a horizontal scroller. The load reads the
 * stored list and fetches its pieces; the result is drawn as columns, a failure, an empty list or
 * a spinner. This screen doesn't subscribe to changes of the list, so removing and clearing first
 * change the list and then reload.
 */
import { ScrollView, StyleSheet } from 'react-native';

import type { Id } from '@/net/reading';
import { useShowPrice } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Column } from './Column';
import { bestPriced, loadComparison } from './columns';
import { clearCompare, COMPARE_MAX, inCompare, toggleCompare } from './compareList';

export function CompareScreen() {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const switchTab = useTabSwitch();
  // loadComparison reports a piece that couldn't be loaded in `failure`, next to the columns of
  // the others, instead of throwing. useLoad therefore has to be told which results count as
  // failed.
  const { data, error, reload } = useLoad(loadComparison, [], undefined, {
    isFailed: ({ failure }) => failure !== null,
  });
  // Empty while loading, after a failure and for an empty list. The rendering tells these apart by
  // testing `failure` first and `data` second.
  const columns = data?.columns ?? [];
  // The message appears only when there are no columns: if one of three pieces fails, the other
  // two are shown. Clear is offered on a failure as well, so that a list whose pieces can't be
  // loaded can still be emptied.
  const failure = error ?? data?.failure;
  const showPrice = useShowPrice();
  // With prices hidden no column is marked, since the badge would tell which piece is cheapest.
  // The result is one of the objects in `columns`, which is why `column === best` works below.
  const best = showPrice ? bestPriced(columns) : undefined;
  const browse = () => switchTab('shop');

  async function remove(id: Id) {
    // If the piece is no longer listed, toggling would add it again.
    if (await inCompare(id)) await toggleCompare(id);
    // Must wait for the toggle, because the load reads the list again. It also runs when nothing
    // was toggled, so that the column of a piece taken off elsewhere disappears.
    await reload();
  }

  return (
    <Screen
      title="Compare"
      subtitle={columns.length ? `${columns.length} of ${COMPARE_MAX} selected` : 'Side by side'}
      right={
        columns.length || failure ? (
          <View style={styles.clear}>
            <TextLink title="Clear" onPress={() => clearCompare().then(reload)} />
          </View>
        ) : null
      }
    >
      {columns.length ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.scroller}
          contentContainerStyle={styles.columns}
        >
          {columns.map((column) => (
            <Column
              key={column.id}
              column={column}
              showPrice={showPrice}
              isBest={column === best}
              onRemove={() => remove(column.id)}
            />
          ))}
          {columns.length < COMPARE_MAX ? (
            <Touchable onPress={browse} style={styles.add}>
              <Icon name="add-circle-outline" size={30} color={primary} />
              <Text variant="label" weight="700">
                Add another
              </Text>
            </Touchable>
          ) : null}
        </ScrollView>
      ) : failure ? (
        <FeedbackState error message={failure} onRetry={reload} />
      ) : data ? (
        <FeedbackState
          icon="git-compare-outline"
          title="Your compare list is empty"
          message={`Add up to ${COMPARE_MAX} pieces from a product page to compare them side by side.`}
        >
          <ActionButton title="Browse Jewellery" onPress={browse} />
        </FeedbackState>
      ) : (
        <View style={styles.spinner}>
          <GlowSpinner size="large" color={primary} />
        </View>
      )}
    </Screen>
  );
}

/**
 * The scroller's negative margin cancels the screen's, letting columns scroll up to the edges, and
 * the content padding restores the inset at rest. That padding also makes room for the 'Best
 * Price' tag, which rises above its column. `flexGrow: 0` stops the scroller from filling the
 * remaining height, which would stretch the columns.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    clear: { paddingRight: 8 },
    spinner: { marginTop: 32, alignItems: 'center' },
    scroller: { flexGrow: 0, marginHorizontal: -SCREEN_MARGIN },
    columns: { gap: 12, padding: SCREEN_MARGIN },
    add: {
      width: 150,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      borderWidth: 1.5,
      borderStyle: 'dashed',
      borderRadius: 16,
      borderColor: alpha(t.primary, 0.5),
    },
  });

/*
 * Gives scrollable content a way to reload. The hook chooses by platform between a native refresh
 * control and a button, and `RefreshScrollView` puts whichever it gets in place. Other lists call
 * the hook themselves and have to place both results.
 */
import { useState, type ReactElement } from 'react';
import {
  Platform,
  RefreshControl,
  ScrollView,
  StyleSheet,
  type RefreshControlProps,
  type ScrollViewProps,
} from 'react-native';

import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface RefreshScrollViewProps extends ScrollViewProps {
  /** The spinner shows until the returned promise settles. */
  onRefresh?: () => unknown;
  ref?: React.Ref<ScrollView>;
}

/** A `ScrollView` with pull-to-refresh. */
export function RefreshScrollView({ onRefresh, children, ...rest }: RefreshScrollViewProps) {
  // At most one of the two is set. `rest` is spread after the defaults, so a caller's own
  // `refreshControl` replaces this one.
  const { control, button } = usePullToRefresh(onRefresh);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" refreshControl={control} {...rest}>
      {button}
      {children}
    </ScrollView>
  );
}

interface PullToRefresh {
  /** For the `refreshControl` of a list. */
  control?: ReactElement<RefreshControlProps>;
  /** The web has no pull gesture; render this button at the top of the list instead. */
  button?: ReactElement;
}

/** Pull-to-refresh for other scrollables, such as lists. */
export function usePullToRefresh(onRefresh?: () => unknown): PullToRefresh {
  const theme = useTheme();
  const [refreshing, setRefreshing] = useState(false);
  // The early returns come after both hooks, which must run in the same order on every render.
  if (!onRefresh) return {};
  // The button calls `onRefresh` directly, so `refreshing` stays false on the web.
  if (Platform.OS === 'web') return { button: <RefreshButton onPress={onRefresh} /> };

  const refresh = () => {
    // Handles success and failure alike, so a failed refresh also stops the spinner; its error
    // ends here unreported.
    const settle = () => setRefreshing(false);
    setRefreshing(true);
    // The async wrapper turns a plain return value into a promise and a synchronous throw into a
    // rejection, so `settle` runs in those cases too.
    void (async () => onRefresh())().then(settle, settle);
  };
  return {
    control: (
      <RefreshControl
        refreshing={refreshing}
        onRefresh={refresh}
        colors={[theme.primary]}
        tintColor={theme.primary}
        progressBackgroundColor={theme.surface}
      />
    ),
  };
}

function RefreshButton({ onPress }: { onPress: () => unknown }) {
  const { sub } = useTheme();
  return (
    <View style={styles.buttonRow}>
      <Touchable onPress={onPress} style={styles.button}>
        <Icon name="refresh" size={15} color={sub} />
        <Text variant="caption" tone="sub" weight="600">
          Refresh
        </Text>
      </Touchable>
    </View>
  );
}

/**
 * The button is 48 high in a row of 32, so it overhangs by 8 above and 8 below, and the content
 * moves down by only 36, margin included. `zIndex` keeps the lower overhang above the content that
 * follows, where it can still be pressed.
 */
const styles = StyleSheet.create({
  buttonRow: { alignItems: 'flex-end', height: 32, marginBottom: 4, zIndex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 48,
    marginTop: -8,
    paddingHorizontal: 10,
  },
});

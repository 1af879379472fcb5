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

interface PullProps extends ScrollViewProps {
  /** Asks for the content again; the mark turns until the promise it answers has settled. */
  onRefresh?: () => unknown;
  ref?: React.Ref<ScrollView>;
}

/** A page that scrolls, and that a person pulls down to load it again. */
export function RefreshScrollView({ onRefresh, children, ...rest }: PullProps) {
  const { control, button } = usePullToRefresh(onRefresh);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" refreshControl={control} {...rest}>
      {button}
      {children}
    </ScrollView>
  );
}

interface PullParts {
  /** For the `refreshControl` of a list. */
  control?: ReactElement<RefreshControlProps>;
  /** For the top of the list: the browser has no pulling, but a small button. */
  button?: ReactElement;
}

/** The same for a list of another kind. */
export function usePullToRefresh(onRefresh?: () => unknown): PullParts {
  const theme = useTheme();
  const [refreshing, setRefreshing] = useState(false);
  if (!onRefresh) return {};
  if (Platform.OS === 'web') return { button: <RefreshButton onPress={onRefresh} /> };

  const refresh = () => {
    const end = () => setRefreshing(false);
    setRefreshing(true);
    void (async () => onRefresh())().then(end, end);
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
    <View style={styles.top}>
      <Touchable onPress={onPress} style={styles.button}>
        <Icon name="refresh" size={15} color={sub} />
        <Text style={[styles.label, { color: sub }]}>Refresh</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  top: { alignItems: 'flex-end', height: 32, marginBottom: 4, zIndex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 48,
    marginTop: -8,
    paddingHorizontal: 10,
  },
  label: { fontSize: 12, fontWeight: '600' },
});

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
import { Touchable, type TouchableProps } from '../Touchable';
import { View } from '../View';

interface RefreshScrollViewProps extends ScrollViewProps {
  /** The spinner shows until the returned promise settles. */
  onRefresh?: () => unknown;
  /** Shows the spinner without a pull. */
  refreshing?: boolean;
  ref?: React.Ref<ScrollView>;
}

/** A `ScrollView` with pull-to-refresh. */
export function RefreshScrollView({
  onRefresh,
  refreshing,
  children,
  ...rest
}: RefreshScrollViewProps) {
  const { control, button } = usePullToRefresh(onRefresh, refreshing);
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
export function usePullToRefresh(onRefresh?: () => unknown, refreshing = false): PullToRefresh {
  const theme = useTheme();
  const [pulled, setPulled] = useState(false);
  if (!onRefresh) return {};
  if (Platform.OS === 'web') {
    return { button: <RefreshButton loading={refreshing} onPress={onRefresh} /> };
  }

  const refresh = () => {
    const settle = () => setPulled(false);
    setPulled(true);
    void (async () => onRefresh())().then(settle, settle);
  };
  return {
    control: (
      <RefreshControl
        refreshing={pulled || refreshing}
        onRefresh={refresh}
        colors={[theme.primary]}
        tintColor={theme.primary}
        progressBackgroundColor={theme.surface}
      />
    ),
  };
}

function RefreshButton(touchable: Pick<TouchableProps, 'loading' | 'onPress'>) {
  const { sub } = useTheme();
  return (
    <View style={styles.buttonRow}>
      <Touchable {...touchable} style={styles.button}>
        <Icon name="refresh" size={15} color={sub} />
        <Text variant="caption" tone="sub" weight="600">
          Refresh
        </Text>
      </Touchable>
    </View>
  );
}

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

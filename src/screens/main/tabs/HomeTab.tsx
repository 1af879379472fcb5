/*
 * Shows the home tab's placeholder with a header button that switches to the account tab. The
 * switch comes from the surrounding tab context, so the route itself isn't handled here.
 */
import { StyleSheet } from 'react-native';

import { topInset } from '@/theme/insets';
import { IconButton } from '@/ui/buttons/IconButton';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { ComingSoonTab } from './ComingSoonTab';

/** Links to the account tab, which doesn't always fit in the dock. */
export function HomeTab({ tabKey }: MainTabProps) {
  const switchTab = useTabSwitch();
  const header = (
    <View style={styles.header}>
      <IconButton icon="person" label="Your account" onPress={() => switchTab('account')} />
    </View>
  );
  return <ComingSoonTab tabKey={tabKey} header={header} />;
}

/**
 * Created once when the module loads, so the top inset is read then and not on each render.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'flex-end', paddingTop: topInset(10), paddingHorizontal: 8 },
});

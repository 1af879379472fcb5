import { StyleSheet } from 'react-native';

import { topInset } from '@/theme/insets';
import { IconButton } from '@/ui/buttons/IconButton';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { LaterTab } from './LaterTab';

/** The dock doesn't always have room for the account, so home leads there too. */
export function HomeTab({ tabKey }: MainTabProps) {
  const switchTab = useTabSwitch();
  const header = (
    <View style={styles.header}>
      <IconButton icon="person" label="Your account" onPress={() => switchTab('account')} />
    </View>
  );
  return <LaterTab tabKey={tabKey} header={header} />;
}

const styles = StyleSheet.create({
  header: { alignItems: 'flex-end', paddingTop: topInset(10), paddingHorizontal: 8 },
});

import { StyleSheet } from 'react-native';

import type { IconName } from '@/ui/Icon';
import { IconTile } from '@/ui/layout/IconTile';

/** The icon at the start of a row. */
export function IconDisc({ icon, tint }: { icon: IconName; tint?: string }) {
  return <IconTile name={icon} size={34} color={tint} tileStyle={styles.disc} />;
}

const styles = StyleSheet.create({ disc: { marginRight: 3 } });

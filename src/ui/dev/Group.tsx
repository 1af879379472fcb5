import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { SectionTitle } from '../layout/Card';
import { Text } from '../Text';
import { View } from '../View';

/** One block in all its states. Groups stand side by side where the window has room. */
export function Group({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.group}>
      <SectionTitle title={title} />
      {children}
    </View>
  );
}

/** Names one state of it. */
export function State({ name, children }: { name: string; children: ReactNode }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.state}>
      <Text style={styles.name}>{name}</Text>
      {children}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    group: { flexGrow: 1, flexBasis: 320, minWidth: 0, gap: 14 },
    state: { gap: 6 },
    name: { color: t.sub, fontSize: 12, lineHeight: 17 },
  });

/*
 * Mounts a page that draws the same list with either of two sets of text and view components, and
 * times it on request. The bench calls the global `draw` with a kit's name; that sets the state of
 * `Blocks`, which mounts `List` with the kit. Until the first call no list is shown.
 */
import { registerRootComponent } from 'expo';
import { useEffect, useState, type ComponentType, type ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { StyleSheet, Text as PlainText, View as PlainView, type StyleProp } from 'react-native';

import { DisplayPrefsProvider } from '@/ui/displayPrefs';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

type Block = ComponentType<{ style?: StyleProp<object>; children?: ReactNode }>;
interface Kit {
  Text: Block;
  View: Block;
}

const KITS: Record<string, Kit> = {
  ours: { Text, View },
  plain: { Text: PlainText, View: PlainView },
};
/**
 * Each row holds two views and three texts, so 400 × 5 = 2,000.
 */
const ROWS = 400;

/** 2,000 texts and views, as a list of pieces has them. */
function List({ kit: { Text, View } }: { kit: Kit }) {
  return Array.from({ length: ROWS }, (_, at) => (
    <View key={at} style={[styles.row, at % 2 > 0 && styles.odd]}>
      <View style={styles.photo} />
      <Text style={styles.title}>Ring</Text>
      <Text style={styles.detail}>18 kt gold</Text>
      <Text style={[styles.detail, { color: at % 3 ? '#333333' : '#B45309' }]}>{`No. ${at}`}</Text>
    </View>
  ));
}

/** `draw('ours')` answers how many milliseconds the list took from nothing to its layout. */
function Blocks() {
  const [kit, setKit] = useState<Kit>();
  useEffect(() => {
    const draw = (name: string) => {
      // Takes the previous list away before the clock starts; otherwise a second call with the
      // same kit would find nothing to change.
      flushSync(() => setKit(undefined));
      const start = performance.now();
      flushSync(() => setKit(KITS[name]));
      // Reading a box makes the browser lay out the new list at once, so that layout counts in the
      // time.
      document.body.getBoundingClientRect();
      return performance.now() - start;
    };
    Object.assign(globalThis, { draw });
  }, []);
  return <DisplayPrefsProvider>{kit && <List kit={kit} />}</DisplayPrefsProvider>;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, padding: 8, borderRadius: 12 },
  odd: { backgroundColor: '#F5F5F5' },
  photo: { width: 24, height: 24, borderRadius: 6, backgroundColor: '#DDDDDD' },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '700' },
  detail: { fontSize: 12.5 },
});

registerRootComponent(Blocks);

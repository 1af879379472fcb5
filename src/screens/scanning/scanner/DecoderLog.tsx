/*
 * Renders the scanner's log as a small scrolling panel over the camera, one monospaced line per
 * entry, in the order it is given. Values are kept out of translation because they are raw decoder
 * output.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { OVERLAY_FILL } from './OverlayButton';
import type { LogEntry } from './types';

/** Shows why a tag isn't accepted. */
export function DecoderLog({ entries }: { entries: LogEntry[] }) {
  return (
    <View style={styles.panel}>
      <Text variant="overline" style={styles.heading}>
        WHAT THE DECODER READ
      </Text>
      <ScrollView tabIndex={0}>
        {entries.map(({ id, at, type, len, verdict, value }) => (
          <Text key={id} translate={false} style={styles.line}>
            {[new Date(at).toLocaleTimeString(), type, len, verdict, value].join(' · ')}
          </Text>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The height cap makes a long log scroll instead of taking over the controls' space; `flexShrink`
 * lets the panel give way further.
 */
const styles = StyleSheet.create({
  panel: {
    flexShrink: 1,
    gap: 6,
    maxHeight: 170,
    padding: 12,
    borderRadius: 14,
    backgroundColor: OVERLAY_FILL,
  },
  heading: { color: '#B4B4BC' },
  line: {
    marginBottom: 3,
    color: '#FFFFFF',
    fontFamily: 'monospace',
    fontSize: 11,
    lineHeight: 15,
  },
});

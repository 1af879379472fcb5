import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { LABEL_SIZE, type LabelFit } from './useLabelFit';

interface DockLabelProps {
  text: string;
  color: string;
  bold?: boolean;
  /** False for a brand's name. */
  translate?: boolean;
  fit: LabelFit;
}

/** A line that is never wrapped: it is laid out at its full length, and drawn at the size that fits. */
export function DockLabel({ text, color, bold = false, translate, fit }: DockLabelProps) {
  return (
    <View style={styles.line}>
      <Text
        numberOfLines={1}
        translate={translate}
        onLayout={({ nativeEvent }) => fit.measured(text, nativeEvent.layout.width, bold)}
        style={[
          styles.text,
          bold && styles.bold,
          { color, maxWidth: fit.most, transform: [{ scale: fit.scale }] },
        ]}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // Wider than any place in the dock, and out of the way of the neighbours' touches.
  line: { width: 600, alignItems: 'center', pointerEvents: 'none' },
  text: { fontSize: LABEL_SIZE, lineHeight: 15, fontWeight: '500' },
  bold: { fontWeight: '700' },
});

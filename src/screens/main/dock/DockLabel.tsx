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

/** Never wraps: it is laid out at full width, then scaled down to fit. */
export function DockLabel({ text, color, bold = false, translate, fit }: DockLabelProps) {
  return (
    <View style={styles.line}>
      <Text
        numberOfLines={1}
        wrapLarge={false}
        translate={translate}
        onLayout={({ nativeEvent }) => fit.onMeasure(text, nativeEvent.layout.width, bold)}
        style={[
          styles.text,
          bold && styles.bold,
          { color, maxWidth: fit.maxWidth, transform: [{ scale: fit.scale }] },
        ]}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // Wider than any dock slot, so it must not catch its neighbours' touches.
  line: { width: 600, alignItems: 'center', pointerEvents: 'none' },
  text: { fontSize: LABEL_SIZE, lineHeight: 15, fontWeight: '500' },
  bold: { fontWeight: '700' },
});

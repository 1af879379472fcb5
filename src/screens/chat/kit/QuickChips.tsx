import { ScrollView, StyleSheet } from 'react-native';

import { Chip } from '@/ui/forms/Chip';

interface QuickChipsProps {
  texts: readonly string[];
  disabled?: boolean;
  onPick: (text: string) => unknown;
}

/** Ready-made questions in a row that scrolls sideways. */
export function QuickChips({ texts, disabled, onPick }: QuickChipsProps) {
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {texts.map((text) => (
        <Chip key={text} label={text} disabled={disabled} onPress={() => void onPick(text)} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 8, paddingHorizontal: 12, paddingTop: 8, paddingBottom: 2 },
});

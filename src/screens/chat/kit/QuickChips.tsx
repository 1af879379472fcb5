/*
 * Lays out one chip for each text and passes the text of a pressed chip to `onPick`.
 */
import { StyleSheet } from 'react-native';

import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { View } from '@/ui/View';

interface QuickChipsProps {
  /**
   * Each text is also its chip's React key, so the texts must differ.
   */
  texts: readonly string[];
  disabled?: boolean;
  /**
   * The result is dropped, so an async handler must deal with its own errors.
   */
  onPick: (text: string) => unknown;
}

/** Ready-made questions in a row that scrolls sideways. */
export function QuickChips({ texts, disabled, onPick }: QuickChipsProps) {
  return (
    <View style={styles.strip}>
      <ChipRow inset={12}>
        {texts.map((text) => (
          <Chip key={text} label={text} disabled={disabled} onPress={() => void onPick(text)} />
        ))}
      </ChipRow>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { paddingTop: 8, paddingBottom: 2 },
});

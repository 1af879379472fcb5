import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import type { PickerProps } from './types';
import { getVoiceLang, setVoiceLang, VOICE_LANGUAGES } from './voiceLanguage';

export function VoiceLanguagePicker({ visible, onClose }: PickerProps) {
  const theme = useTheme();
  const [current, setCurrent] = useState('');
  useEffect(() => {
    if (visible) void getVoiceLang().then(setCurrent);
  }, [visible]);

  const select = (code: string) => {
    setCurrent(code);
    void setVoiceLang(code).then(onClose);
  };
  return (
    <Dialog visible={visible} title="VOICE LANGUAGE" onClose={onClose} onBackdropPress={onClose}>
      <Text variant="small" tone="sub">
        Used for voice typing and voice-note transcripts. Notes are transcribed in the language you
        speak.
      </Text>
      <ScrollView nestedScrollEnabled accessibilityRole="radiogroup" style={styles.list}>
        {VOICE_LANGUAGES.map(({ code, label }) => {
          const selected = code === current;
          return (
            <Touchable
              key={code}
              accessibilityRole="radio"
              accessibilityState={{ checked: selected }}
              onPress={() => select(code)}
              style={styles.row}
            >
              <Icon name="mic-outline" size={18} color={selected ? theme.primary : theme.faint} />
              <Text
                variant="body"
                tone={selected ? 'primary' : 'ink'}
                weight={selected ? '900' : '500'}
                translate={!code}
                style={styles.label}
              >
                {label}
              </Text>
              {selected ? <Icon name="checkmark" size={20} color={theme.primary} /> : null}
            </Touchable>
          );
        })}
      </ScrollView>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  list: { maxHeight: 360 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  // Arabic would otherwise align to the right, away from its icon.
  label: { flex: 1, textAlign: 'left' },
});

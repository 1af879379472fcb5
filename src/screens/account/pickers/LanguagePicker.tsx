import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { LANGS } from '@/i18n/languages';
import { useTheme } from '@/theme/current';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PickerRow } from './PickerRow';
import type { PickerProps } from './types';

export function LanguagePicker({ visible, onClose }: PickerProps) {
  const { lang, setLanguage } = useLanguage();
  const theme = useTheme();
  const select = (code: string) => {
    void setLanguage(code);
    onClose();
  };
  return (
    <Dialog
      visible={visible}
      title="Language"
      width={380}
      onClose={onClose}
      onBackdropPress={onClose}
    >
      <View accessibilityRole="radiogroup">
        {LANGS.map(({ code, native, name }) => (
          <PickerRow
            key={code}
            badge={code.toUpperCase()}
            label={native}
            sub={name}
            selected={code === lang}
            theme={theme}
            onPress={() => select(code)}
          />
        ))}
      </View>
      <Text variant="caption" tone="faint" style={styles.note}>
        Navigation & key labels switch instantly. More screens are being localised.
      </Text>
    </Dialog>
  );
}

const styles = StyleSheet.create({ note: { textAlign: 'center' } });

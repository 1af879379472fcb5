import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { Ornament } from '@/ui/layout/Ornament';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { sectionsOf } from './legalText';

export interface LegalDialogProps {
  visible: boolean;
  title: string;
  text: string;
  theme: AppTheme;
  onAgree: () => void;
  onClose: () => void;
}

export function LegalDialog({ visible, title, text, theme, onAgree, onClose }: LegalDialogProps) {
  const styles = stylesFor(theme, makeStyles);
  return (
    <Dialog
      visible={visible}
      title={title}
      width={440}
      theme={theme}
      onClose={onClose}
      footer={
        <GlowButton
          still
          theme={theme}
          title="I Agree & Continue"
          icon="checkmark-circle"
          onPress={onAgree}
        />
      }
    >
      {/* With the focus in here, the arrow keys scroll the text. */}
      <View tabIndex={0} style={styles.page}>
        <Ornament color={theme.gold} line={22} />
        {sectionsOf(text).map((section, at) => (
          <View key={at}>
            {section.title ? (
              <Text role="heading" aria-level={2} translate={false} style={styles.title}>
                {section.title}
              </Text>
            ) : null}
            <Text translate={false} style={styles.text}>
              {section.text}
            </Text>
          </View>
        ))}
      </View>
    </Dialog>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    page: { gap: 14, outlineWidth: 0 },
    title: { marginBottom: 2, color: t.ink, fontSize: 14, lineHeight: 21, fontWeight: '700' },
    text: { color: t.sub, fontSize: 13.5, lineHeight: 21 },
  });

/*
 * Shows one legal text in a dialog with an agree button in its footer. sectionsOf cuts the plain
 * string into blocks, and a block with a title gets a heading above its text. The dialog holds no
 * state: the caller controls visibility and acts on both callbacks.
 */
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
  /**
   * Plain text whose blocks are parted by blank lines; "3. Sharing" with a paragraph on the next
   * line becomes a heading and its body.
   */
  text: string;
  theme: AppTheme;
  /**
   * Agreeing does not call onClose as well, so the caller has to hide the dialog itself.
   */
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
          noGlow
          theme={theme}
          title="I Agree & Continue"
          icon="checkmark-circle"
          onPress={onAgree}
        />
      }
    >
      {/* Focusable, so that the arrow keys scroll the text. */}
      <View tabIndex={0} style={styles.content}>
        <Ornament color={theme.primary} line={22} />
        {sectionsOf(text).map((section, index) => (
          <View key={index}>
            {section.title ? (
              <Text
                role="heading"
                aria-level={2}
                variant="body"
                weight="700"
                translate={false}
                style={styles.title}
              >
                {section.title}
              </Text>
            ) : null}
            <Text variant="body" translate={false} style={styles.text}>
              {section.text}
            </Text>
          </View>
        ))}
      </View>
    </Dialog>
  );
}

/**
 * The zero outline width hides the focus ring that the focusable content view would otherwise show
 * on the web.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: 14, outlineWidth: 0 },
    title: { marginBottom: 2, color: t.ink },
    text: { color: t.sub },
  });

import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { Backdrop } from './Backdrop';
import { Modal } from './Modal';
import { IconButton } from '../buttons/IconButton';
import { FormLock } from '../forms/FormLock';
import { TypedInputs, useCloseUnlessTyped } from '../forms/typedInputs';
import { Icon, type IconName } from '../Icon';
import { KeyboardAvoidingView } from '../KeyboardAvoidingView';
import { HStack } from '../layout/HStack';
import { useSafePadding } from '../layout/insets';
import { Text } from '../Text';
import { View } from '../View';

interface DialogProps {
  visible: boolean;
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** Called by the close button and the back key. */
  onClose: () => void;
  /** Without it, or once something has been typed, tapping the backdrop closes nothing. */
  onBackdropPress?: () => void;
  /** False hides the close button, for a dialog with its own dismiss button. */
  closable?: boolean;
  /** Accessibility label of the close button. */
  closeLabel?: string;
  /** The user can't close it or change its content, for instance while it is saving. */
  locked?: boolean;
  children?: ReactNode;
  /** Pinned below the content. */
  footer?: ReactNode;
  width?: number;
  theme?: AppTheme;
  /** Applies to the content container. */
  style?: StyleProp<ViewStyle>;
}

/** A centred modal card over a dimmed backdrop. */
export function Dialog({
  visible,
  title,
  subtitle,
  icon,
  onClose,
  onBackdropPress,
  closable = true,
  closeLabel = 'Close',
  locked = false,
  children,
  footer,
  width = 420,
  theme,
  style,
}: DialogProps) {
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const styles = stylesFor(t, makeStyles);
  const padding = useSafePadding(20);
  const { typedInputs, closeUnlessTyped } = useCloseUnlessTyped(() => onBackdropPress?.());
  return (
    <Modal
      transparent
      animationType="fade"
      visible={visible}
      label={title}
      onRequestClose={() => void (locked || onClose())}
    >
      <TypedInputs value={typedInputs}>
        <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
          {onBackdropPress && !locked ? <Backdrop onPress={closeUnlessTyped} /> : null}
          <View style={[styles.frame, padding]}>
            <View style={[styles.card, { maxWidth: width }]}>
              <HStack style={styles.header}>
                {icon ? (
                  <View style={styles.badge}>
                    <Icon name={icon} size={18} color={t.primary} />
                  </View>
                ) : null}
                <View style={styles.titles}>
                  <Text accessibilityRole="header" style={styles.title}>
                    {title}
                  </Text>
                  {subtitle ? (
                    <Text variant="small" style={styles.subtitle}>
                      {subtitle}
                    </Text>
                  ) : null}
                </View>
                {closable ? (
                  <IconButton
                    icon="close"
                    label={closeLabel}
                    color={t.ink}
                    disabled={locked}
                    onPress={onClose}
                  />
                ) : null}
              </HStack>
              <ScrollView
                keyboardShouldPersistTaps="handled"
                style={styles.scroll}
                contentContainerStyle={[styles.content, style]}
              >
                <FormLock busy={locked}>{children}</FormLock>
              </ScrollView>
              {footer ? <View style={styles.footer}>{footer}</View> : null}
            </View>
          </View>
        </KeyboardAvoidingView>
      </TypedInputs>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    backdrop: { flex: 1, backgroundColor: t.overlay },
    frame: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
    card: {
      width: '100%',
      flexShrink: 1,
      borderRadius: 22,
      backgroundColor: t.card,
      boxShadow: '0 18px 50px rgba(0,0,0,0.28)',
    },
    header: {
      gap: 12,
      minHeight: 64,
      paddingTop: 10,
      paddingLeft: 20,
      paddingRight: 8,
    },
    badge: {
      width: 38,
      height: 38,
      borderRadius: 19,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: t.goldSoft,
    },
    // The margin keeps a two-line title off the card's edge.
    titles: { flex: 1, marginVertical: 6 },
    title: { ...headingFont(t), color: t.ink, fontSize: 19, lineHeight: 25 },
    subtitle: { color: t.sub, marginTop: 2 },
    scroll: { flexGrow: 0, flexShrink: 1 },
    content: { gap: 14, paddingHorizontal: 20, paddingTop: 4, paddingBottom: 22 },
    footer: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  });

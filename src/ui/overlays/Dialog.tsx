import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { Backdrop } from './Backdrop';
import { IconButton } from '../buttons/IconButton';
import { Icon, type IconName } from '../Icon';
import { Modal } from './Modal';
import { Text } from '../Text';
import { View } from '../View';

interface DialogProps {
  visible: boolean;
  title: string;
  icon?: IconName;
  /** Asked for by the cross and the back key. */
  onClose: () => void;
  /** Asked for by a touch beside the card; without it, such a touch does nothing. */
  onBackdropPress?: () => void;
  /** False for a notice that is left by its own button. */
  closable?: boolean;
  /** What the cross is called for those who can't see it. */
  closeLabel?: string;
  children?: ReactNode;
  /** Stays in sight below the content. */
  footer?: ReactNode;
  width?: number;
  theme?: AppTheme;
  /** Of the content. */
  style?: StyleProp<ViewStyle>;
}

/** A card over the dimmed page, for something short that comes first. */
export function Dialog({
  visible,
  title,
  icon,
  onClose,
  onBackdropPress,
  closable = true,
  closeLabel = 'Close',
  children,
  footer,
  width = 420,
  theme,
  style,
}: DialogProps) {
  const current = useTheme();
  const t = theme ?? current;
  const styles = stylesFor(t, makeStyles);
  return (
    <Modal
      transparent
      animationType="fade"
      visible={visible}
      label={title}
      onRequestClose={onClose}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.shade}>
        {onBackdropPress ? <Backdrop onPress={onBackdropPress} /> : null}
        <View style={[styles.card, { maxWidth: width }]}>
          <View style={styles.head}>
            {icon ? (
              <View style={styles.badge}>
                <Icon name={icon} size={18} color={t.primary} />
              </View>
            ) : null}
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
            {closable ? (
              <IconButton icon="close" label={closeLabel} color={t.ink} onPress={onClose} />
            ) : null}
          </View>
          <ScrollView
            keyboardShouldPersistTaps="handled"
            style={styles.scroll}
            contentContainerStyle={[styles.content, style]}
          >
            {children}
          </ScrollView>
          {footer ? <View style={styles.footer}>{footer}</View> : null}
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    shade: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: 20,
      backgroundColor: t.overlay,
    },
    card: {
      width: '100%',
      flexShrink: 1,
      borderRadius: 22,
      backgroundColor: t.card,
      boxShadow: '0 18px 50px rgba(0,0,0,0.28)',
    },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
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
    title: {
      ...headingFont(t),
      flex: 1,
      // Keeps a title of two lines off the card's edge.
      marginVertical: 6,
      color: t.ink,
      fontSize: 19,
      lineHeight: 25,
    },
    scroll: { flexGrow: 0, flexShrink: 1 },
    content: { gap: 14, paddingHorizontal: 20, paddingTop: 4, paddingBottom: 22 },
    footer: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  });

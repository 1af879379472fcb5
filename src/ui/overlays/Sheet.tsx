import { useState, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { Animated } from '../Animated';
import { Backdrop } from './Backdrop';
import { Modal } from './Modal';
import { IconButton } from '../buttons/IconButton';
import { useCornerShape } from '../displayPrefs';
import { useBottomInset } from '../layout/insets';
import { Text } from '../Text';
import { useSlide } from './useSlide';
import { View } from '../View';

interface SheetProps {
  visible: boolean;
  /** Asked for by the close button, the back key, Escape, a drag or a touch beside the sheet. */
  onClose: () => void;
  title: string;
  subtitle?: string;
  children?: ReactNode;
  /** Stays in sight below the content, such as the button that applies a filter. */
  footer?: ReactNode;
  /** How much of the window's height it takes at most. */
  maxHeightRatio?: number;
  /** False for content that scrolls by itself, such as a long list. */
  scroll?: boolean;
  /** For a page that doesn't follow the app's look. */
  theme?: AppTheme;
  /** Of the content. */
  style?: StyleProp<ViewStyle>;
}

/** A sheet that slides up from the bottom, over the page. */
export function Sheet(props: SheetProps) {
  const { visible } = props;
  // A closed sheet costs its page nothing.
  const [drawn, setDrawn] = useState(visible);
  if (visible && !drawn) setDrawn(true);
  return drawn && <OpenSheet {...props} onGone={() => setDrawn(false)} />;
}

function OpenSheet({
  onGone,
  visible,
  onClose,
  title,
  subtitle,
  children,
  footer,
  maxHeightRatio = 0.88,
  scroll = true,
  theme,
  style,
}: SheetProps & { onGone: () => void }) {
  const current = useTheme();
  const look = theme ?? current;
  const styles = stylesFor(look, makeStyles);
  const window = useWindowDimensions();
  const bottom = useBottomInset(16);
  const slide = useSlide(visible, onClose, onGone);

  const content = [styles.content, { paddingBottom: footer ? 14 : bottom }, style];
  return (
    <Modal transparent visible label={title} onRequestClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <Animated.View
          onLayout={(event) => slide.measure(event.nativeEvent.layout.height)}
          style={[
            useCornerShape(styles.sheet),
            {
              maxHeight: window.height * maxHeightRatio,
              transform: [{ translateY: slide.offset }],
            },
          ]}
        >
          <View {...slide.drag} style={styles.head}>
            <View style={styles.handle} />
            <View style={styles.titles}>
              <Text accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
              {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
            </View>
            <IconButton icon="close" label="Close" color={look.ink} onPress={onClose} />
          </View>
          {scroll ? (
            <ScrollView
              keyboardShouldPersistTaps="handled"
              style={styles.scroll}
              contentContainerStyle={content}
            >
              {children}
            </ScrollView>
          ) : (
            <View style={[styles.scroll, content]}>{children}</View>
          )}
          {footer ? <View style={[styles.footer, { paddingBottom: bottom }]}>{footer}</View> : null}
        </Animated.View>
        <Animated.View aria-hidden style={[styles.shade, { opacity: slide.shade }]}>
          <Backdrop onPress={onClose} />
        </Animated.View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    window: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
    shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.35)' },
    sheet: {
      zIndex: 1,
      width: '100%',
      maxWidth: 640,
      flexShrink: 1,
      borderTopLeftRadius: 22,
      borderTopRightRadius: 22,
      backgroundColor: t.surface,
      boxShadow: '0 -6px 24px rgba(0,0,0,0.18)',
    },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingTop: 14,
      userSelect: 'none',
      paddingBottom: 6,
      paddingLeft: 20,
      paddingRight: 8,
    },
    handle: {
      position: 'absolute',
      top: 8,
      left: '50%',
      width: 40,
      height: 4,
      marginLeft: -20,
      borderRadius: 2,
      backgroundColor: t.line,
    },
    titles: { flex: 1 },
    title: { ...headingFont(t), color: t.ink, fontSize: 18, lineHeight: 24 },
    subtitle: { color: t.sub, fontSize: 13, lineHeight: 18, marginTop: 2 },
    scroll: { flexGrow: 0, flexShrink: 1 },
    content: { paddingHorizontal: 20, paddingTop: 6 },
    footer: {
      paddingHorizontal: 20,
      paddingTop: 12,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
    },
  });

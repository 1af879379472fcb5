import { useState, type ReactNode } from 'react';
import {
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { Backdrop } from './Backdrop';
import { Modal } from './Modal';
import { useSlide } from './useSlide';
import { Animated } from '../Animated';
import { IconButton } from '../buttons/IconButton';
import { useCornerShape } from '../displayPrefs';
import { FormLock } from '../forms/FormLock';
import { TypedInputs, useCloseUnlessTyped } from '../forms/typedInputs';
import { KeyboardAvoidingView } from '../KeyboardAvoidingView';
import { HStack } from '../layout/HStack';
import { useBottomInset, useSidePadding, useTopInset } from '../layout/insets';
import { useIsFocused } from '../navigation/nav';
import { Text } from '../Text';
import { View } from '../View';

interface SheetProps {
  visible: boolean;
  /**
   * Called by the close button, the back key and Escape, and while nothing has been typed also by a
   * downward drag or a backdrop tap.
   */
  onClose: () => void;
  /** Replaces closing. */
  onBackdropPress?: () => void;
  /** Typed text is kept outside the sheet, so a drag or a backdrop tap may always close it. */
  keepsText?: boolean;
  title: string;
  subtitle?: string;
  /** Shown below the titles, such as a form's status. */
  note?: ReactNode;
  /** False when they are a name. */
  translateTitles?: boolean;
  /** An element in the header, before the close button. */
  action?: ReactNode;
  /** Replaces the titles and the close button. */
  header?: ReactNode;
  /** The close button's accessibility label. */
  closeLabel?: string;
  /** The user can't close it or change its content, for instance while it is sending. */
  locked?: boolean;
  children?: ReactNode;
  /** Pinned below the content, such as an "Apply" button. */
  footer?: ReactNode;
  /** Maximum height as a fraction of the window's. */
  maxHeightRatio?: number;
  /** Takes the maximum height however short the content is. */
  fullHeight?: boolean;
  /** False when the content has its own scrolling, such as a list. */
  scroll?: boolean;
  /** Overrides the app theme. */
  theme?: AppTheme;
  /** Applies to the content container. */
  style?: StyleProp<ViewStyle>;
}

/** A modal bottom sheet. */
export function Sheet(props: SheetProps) {
  const { visible } = props;
  // Stays mounted through the exit animation, then renders nothing.
  const [mounted, setMounted] = useState(visible);
  const focused = useIsFocused();
  if (visible && !mounted) setMounted(true);
  // Covering the screen interrupts the exit animation, which would then never report its end.
  if (!visible && !focused && mounted) setMounted(false);
  return mounted && <SheetContent {...props} onClosed={() => setMounted(false)} />;
}

function SheetContent({
  onClosed,
  visible,
  onClose: close,
  onBackdropPress,
  keepsText,
  locked = false,
  title,
  subtitle,
  note,
  translateTitles,
  action,
  header,
  closeLabel = 'Close',
  children,
  footer,
  maxHeightRatio = 0.88,
  fullHeight,
  scroll = true,
  theme,
  style,
}: SheetProps & { onClosed: () => void }) {
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const styles = stylesFor(t, makeStyles);
  const window = useWindowDimensions();
  const bottom = useBottomInset(8) + 8;
  const sides = useSidePadding();
  // Android's keyboard doesn't shrink the window, so it could push a tall sheet under the status bar.
  const top = { paddingTop: useTopInset() };
  const onClose = () => void (locked || close());
  const { typedInputs, closeUnlessTyped } = useCloseUnlessTyped(onClose, keepsText);
  const slide = useSlide(visible, closeUnlessTyped, onClosed);

  const contentStyle = [styles.content, { paddingBottom: footer ? 14 : bottom }, style];
  const content = <FormLock busy={locked}>{children}</FormLock>;
  return (
    <Modal transparent visible label={title} onRequestClose={onClose}>
      <TypedInputs value={typedInputs}>
        <KeyboardAvoidingView
          behavior="padding"
          // A second tap on "Send" must not arrive while the sheet slides out.
          pointerEvents={visible ? 'auto' : 'none'}
          style={[styles.container, sides, top]}
        >
          <Animated.View
            onLayout={(event) => slide.measure(event.nativeEvent.layout.height)}
            style={[
              useCornerShape(styles.sheet),
              fullHeight && styles.fullHeight,
              {
                maxHeight: window.height * maxHeightRatio,
                transform: [{ translateY: slide.offset }],
              },
            ]}
          >
            <HStack {...slide.panHandlers} style={styles.header}>
              <View style={styles.handle} />
              {header ?? (
                <>
                  <View style={styles.titles}>
                    <Text
                      accessibilityRole="header"
                      translate={translateTitles}
                      style={styles.title}
                    >
                      {title}
                    </Text>
                    {subtitle ? (
                      <Text variant="small" translate={translateTitles} style={styles.subtitle}>
                        {subtitle}
                      </Text>
                    ) : null}
                    {note}
                  </View>
                  {action}
                  <IconButton
                    icon="close"
                    label={closeLabel}
                    color={t.ink}
                    disabled={locked}
                    onPress={onClose}
                  />
                </>
              )}
            </HStack>
            {scroll ? (
              <ScrollView
                keyboardShouldPersistTaps="handled"
                style={styles.scroll}
                contentContainerStyle={contentStyle}
              >
                {content}
              </ScrollView>
            ) : (
              <View style={[styles.scroll, contentStyle]}>{content}</View>
            )}
            {footer ? (
              <View style={[styles.footer, { paddingBottom: bottom }]}>{footer}</View>
            ) : null}
          </Animated.View>
          <Animated.View aria-hidden style={[styles.backdrop, { opacity: slide.backdropOpacity }]}>
            <Backdrop onPress={onBackdropPress ?? closeUnlessTyped} />
          </Animated.View>
        </KeyboardAvoidingView>
      </TypedInputs>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    container: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
    backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.35)' },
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
    fullHeight: { flexGrow: 1 },
    header: {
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
    // The margin keeps large text clear of the handle.
    titles: { flex: 1, marginTop: 4 },
    title: { ...headingFont(t), color: t.ink, fontSize: 18, lineHeight: 24 },
    subtitle: { color: t.sub, marginTop: 2 },
    scroll: { flexGrow: 0, flexShrink: 1 },
    content: { paddingHorizontal: 20, paddingTop: 6 },
    footer: {
      paddingHorizontal: 20,
      paddingTop: 12,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
    },
  });

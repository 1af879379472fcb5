import type { ReactNode, Ref } from 'react';
import { StyleSheet, type ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { AppBg } from './AppBg';
import { useBottomPadding } from './insets';
import { RefreshScrollView } from './RefreshScrollView';
import { ScreenHeader, type ScreenHeaderProps } from './ScreenHeader';
import { ON_DRAG } from '../keyboard';
import { KeyboardAvoidingView } from '../KeyboardAvoidingView';
import { View } from '../View';

/** Maximum content width; on a tablet the content is centred. */
export const SCREEN_WIDTH = 820;
export const SCREEN_MARGIN = 16;

interface ScreenProps extends ScreenHeaderProps {
  children?: ReactNode;
  /** Replaces the default header; null hides it. */
  header?: ReactNode;
  /** Pinned below the content, such as a submit button. */
  footer?: ReactNode;
  /** False when the content has its own scrolling, such as a list. */
  scroll?: boolean;
  scrollRef?: Ref<ScrollView>;
  /** Dragging the content hides the keyboard. */
  dismissKeyboardOnDrag?: boolean;
  /** Enables pull-to-refresh. */
  onRefresh?: () => unknown;
  /** Maximum content width; forms read better narrower. */
  width?: number;
  /** Applies to the content container. */
  style?: StyleProp<ViewStyle>;
}

/** The standard screen layout: background, header, and content clear of insets and the keyboard. */
export function Screen({
  children,
  header,
  footer,
  scroll = true,
  scrollRef,
  dismissKeyboardOnDrag = false,
  onRefresh,
  width = SCREEN_WIDTH,
  style,
  ...headerProps
}: ScreenProps) {
  const bottom = useBottomPadding();
  const column = [styles.column, { maxWidth: width }];
  return (
    <View style={styles.fill}>
      <AppBg />
      {header === undefined ? <ScreenHeader tabsWidth={SCREEN_WIDTH} {...headerProps} /> : header}
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        {scroll ? (
          <RefreshScrollView
            ref={scrollRef}
            keyboardDismissMode={dismissKeyboardOnDrag ? ON_DRAG : 'none'}
            onRefresh={onRefresh}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[
              column,
              styles.content,
              { paddingBottom: footer ? 24 : bottom + 32 },
              style,
            ]}
          >
            {children}
          </RefreshScrollView>
        ) : (
          <View style={[styles.fill, column, style]}>{children}</View>
        )}
        {footer ? (
          <View style={[column, styles.footer, { paddingBottom: bottom + 12 }]}>{footer}</View>
        ) : null}
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', alignSelf: 'center' },
  content: { flexGrow: 1, paddingHorizontal: SCREEN_MARGIN, paddingTop: 8 },
  footer: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 12 },
});

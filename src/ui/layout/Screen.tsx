import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { AppBg } from './AppBg';
import { useBottomPadding } from './insets';
import { RefreshScrollView } from './RefreshScrollView';
import { ScreenHeader, type ScreenHeaderProps } from './ScreenHeader';
import { View } from '../View';

/** Pages are laid out for a phone; on a tablet they stay this wide, in the middle. */
export const SCREEN_WIDTH = 820;
export const SCREEN_MARGIN = 16;

interface ScreenProps extends ScreenHeaderProps {
  children?: ReactNode;
  /** In place of the title bar; null for a page without one. */
  header?: ReactNode;
  /** Stays in sight below the content, such as the button that sends a form. */
  footer?: ReactNode;
  /** False for a page whose content scrolls by itself, such as a long list. */
  scroll?: boolean;
  /** Pulling the page down asks for its content again. */
  onRefresh?: () => unknown;
  /** The widest that the content gets; a form reads better narrower. */
  width?: number;
  /** Of the content, such as a `gap` between its blocks. */
  style?: StyleProp<ViewStyle>;
}

/** A whole page: its ground, its title bar, and content that keeps clear of the phone's edges. */
export function Screen({
  children,
  header,
  footer,
  scroll = true,
  onRefresh,
  width = SCREEN_WIDTH,
  style,
  ...titleBar
}: ScreenProps) {
  const bottom = useBottomPadding();
  const column = [styles.column, { maxWidth: width }];
  return (
    <View style={styles.page}>
      <AppBg />
      {header === undefined ? <ScreenHeader {...titleBar} /> : header}
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        {scroll ? (
          <RefreshScrollView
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
          <View style={[styles.page, column, style]}>{children}</View>
        )}
        {footer ? (
          <View style={[column, styles.footer, { paddingBottom: bottom + 12 }]}>{footer}</View>
        ) : null}
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', alignSelf: 'center' },
  content: { flexGrow: 1, paddingHorizontal: SCREEN_MARGIN, paddingTop: 8 },
  footer: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 12 },
});

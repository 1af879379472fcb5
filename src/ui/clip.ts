import { Platform, type ViewStyle } from 'react-native';

/**
 * Clips overflow. On the web, `overflow: hidden` still scrolls to reveal a focused element, and the
 * user can't scroll it back.
 */
export const clip = Platform.select<ViewStyle>({
  web: { overflow: 'clip' } as object,
  default: { overflow: 'hidden' },
});

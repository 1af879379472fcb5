import { Platform, type ViewStyle } from 'react-native';

/**
 * Cuts off what stands out. A browser still scrolls what is only hidden, to show what has got the
 * focus, and nobody could scroll it back.
 */
export const clip = Platform.select<ViewStyle>({
  web: { overflow: 'clip' } as object,
  default: { overflow: 'hidden' },
});

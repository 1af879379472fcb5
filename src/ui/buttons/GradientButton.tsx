/*
 * Two thin wrappers that fix the look of `ActionButton` and take their colours from the `theme`
 * prop or else the current theme.
 */
import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { ActionButton, type ActionButtonProps } from './ActionButton';

type Props = Omit<ActionButtonProps, 'variant' | 'color' | 'textColor'> & { theme?: AppTheme };

/** A form's primary button. */
export function GradientButton({ theme, ...rest }: Props) {
  const appTheme = useTheme();
  const { primary, onPrimary } = theme ?? appTheme;
  // `icon` precedes the spread, so a caller can replace the arrow; the colours follow it and can't
  // be overridden.
  return <ActionButton icon="arrow-forward" {...rest} color={primary} textColor={onPrimary} />;
}

/** A form's secondary button. */
export function OutlineButton({ theme, ...rest }: Props) {
  const appTheme = useTheme();
  const { primary } = theme ?? appTheme;
  return <ActionButton {...rest} variant="outline" color={primary} />;
}

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { ActionButton, type ActionButtonProps } from './ActionButton';

type Props = Omit<ActionButtonProps, 'variant' | 'color' | 'textColor'> & { theme?: AppTheme };

/** The one button of a form that carries on. */
export function GradientButton({ theme, ...rest }: Props) {
  const current = useTheme();
  const { gold, primary, onPrimary } = theme ?? current;
  return (
    <ActionButton icon="arrow-forward" {...rest} color={gold || primary} textColor={onPrimary} />
  );
}

/** The quieter button beside it. */
export function OutlineButton({ theme, ...rest }: Props) {
  const current = useTheme();
  const { gold, primary } = theme ?? current;
  return <ActionButton {...rest} variant="outline" color={gold || primary} />;
}

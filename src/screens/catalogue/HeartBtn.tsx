import { IconButton } from '@/ui/IconButton';

export interface HeartBtnProps {
  /** Across. */
  size?: number;
  /** Of the glyph. */
  icon?: number;
  on: boolean;
  onPress: () => unknown;
}

/** The round heart on a picture. */
export function HeartBtn({ size = 34, icon = 17, on, onPress }: HeartBtnProps) {
  return (
    <IconButton
      icon={on ? 'heart' : 'heart-outline'}
      label={on ? 'Remove from wishlist' : 'Save to wishlist'}
      look="round"
      size={size}
      iconSize={icon}
      selected={on}
      onPress={onPress}
    />
  );
}

/*
 * Draws the buttons that lie over the camera picture, and holds the dark fill that other overlay
 * parts share. Selection swaps that fill for the accent and picks a readable ink for it, while the
 * shape follows from whether there is a title.
 */
import { StyleSheet } from 'react-native';

import { readableOn } from '@/theme/readableOn';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

/** The background of everything that lies over the camera, dark in every theme. */
export const OVERLAY_FILL = '#18181B';
/**
 * In layout units; the corner radius is derived from it, so the circle stays round if it changes.
 */
const SIZE = 44;

interface OverlayButtonProps {
  icon?: IconName;
  title?: string;
  /** Accessibility label; defaults to the title. */
  label?: string;
  /** The fill while selected. */
  accent?: string;
  /**
   * Also announced to assistive technology, even when no accent is given to show it.
   */
  selected?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** A pill over the camera; a circle when it has only an icon. */
export function OverlayButton(props: OverlayButtonProps) {
  // A button with only an icon has no title to fall back on, so its caller should pass `label`.
  const { icon, title, label = title, accent, selected, disabled, onPress } = props;
  // Needs both `selected` and `accent`; with either one missing the button keeps the dark fill and
  // white ink.
  const fill = selected ? accent : undefined;
  const color = fill ? readableOn(fill) : '#FFFFFF';
  return (
    <Touchable
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      disabled={disabled}
      hitSlop={hitSlopFor(SIZE)}
      onPress={onPress}
      style={[
        styles.button,
        !!title && styles.pill,
        !!fill && { backgroundColor: fill, borderColor: fill },
        disabled && styles.disabled,
      ]}
    >
      {icon ? <Icon name={icon} size={title ? 17 : 21} color={color} /> : null}
      {title ? (
        <Text variant="label" weight="700" style={[styles.title, { color }]}>
          {title}
        </Text>
      ) : null}
    </Touchable>
  );
}

/**
 * The size is a minimum, so an icon alone gives a 44 by 44 circle with radius 22, while a title
 * widens the button and the same radius rounds its ends.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: SIZE,
    minHeight: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    backgroundColor: OVERLAY_FILL,
  },
  pill: { paddingHorizontal: 12 },
  title: { flexShrink: 1, textAlign: 'center' },
  disabled: { opacity: 0.5 },
});

/*
 * Lays out a card's checkbox, heart, chat and try-on buttons. Each button appears only if its
 * member of `PieceActions` is set, but the press goes through `handlers`, which finds the piece
 * shown at that moment. The heart stays in the top right column; chat and try-on follow it there
 * or, on a narrow card, move to a line of their own below the text.
 */
import { StyleSheet, type ViewStyle } from 'react-native';

import type { PieceRecord } from '@/net/piece';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { hitSlopFor, MIN_TOUCH_SIZE } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { CardHandlers } from './cardHandlers';
import { ROW_IMAGE_MARGIN } from './CardImage';
import { HeartBtn } from './HeartBtn';
import type { PieceActions } from '../actions/pieceActions';
import { useIsSaved } from '../actions/usePieceStatus';

interface CardControlsProps {
  it: PieceRecord;
  a: PieceActions;
  handlers: CardHandlers;
  isSelected: boolean;
  /**
   * Concerns the piece only; the button also needs `a.onTryOn`.
   */
  canTryOn: boolean;
  compact?: boolean;
  row?: boolean;
  /** Leaves only the heart on the image and moves the other buttons below the text. */
  narrow?: boolean;
}

/** The buttons over a card's image, or at the right end of a row. */
export function CardControls({
  it,
  a,
  handlers,
  isSelected,
  canTryOn,
  compact,
  row,
  narrow,
}: CardControlsProps) {
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  const size = compact ? 28 : 34;
  // Over the photo, the buttons get a fixed dark ink on a translucent white disc, whatever the
  // theme. In a row or below the text they lie on the card itself, so they take the theme's `sub`
  // colour and no disc.
  const onImage = !row && !narrow;
  const subtle = {
    size,
    ink: onImage ? INK : sub,
    background: onImage ? styles.frosted : undefined,
  };
  // Rendered in just one of two places below, depending on `narrow`.
  const others = (
    <>
      {a.onChat ? (
        <SubtleButton
          {...subtle}
          icon="chatbubble-ellipses-outline"
          label="Chat about this piece"
          onPress={handlers.chat}
        />
      ) : null}
      {a.onTryOn && canTryOn ? (
        <SubtleButton {...subtle} icon="happy-outline" label="Try on" onPress={handlers.tryOn} />
      ) : null}
    </>
  );
  return (
    <>
      {a.onSelect ? (
        <Touchable
          accessibilityRole="checkbox"
          accessibilityLabel="Select"
          accessibilityState={{ checked: isSelected }}
          hitSlop={SELECT_HIT_SLOP}
          onPress={handlers.select}
          style={[styles.checkbox, row && styles.rowCheckbox, isSelected && styles.checked]}
        >
          {isSelected ? <Icon name="checkmark" size={15} color="#ffffff" /> : null}
        </Touchable>
      ) : null}
      <View style={[styles.side, compact && styles.compactSide]}>
        {a.onSave ? <CardHeart it={it} a={a} size={size} onPress={handlers.save} /> : null}
        {narrow ? null : others}
      </View>
      {narrow ? (
        <HStack gap={MIN_TOUCH_SIZE - size} style={styles.belowText}>
          {others}
        </HStack>
      ) : null}
    </>
  );
}

interface CardHeartProps {
  it: PieceRecord;
  a: PieceActions;
  size: number;
  onPress: () => unknown;
}

/** A component of its own, so that a tap re-renders only the heart. */
function CardHeart({ it, a, size, onPress }: CardHeartProps) {
  // With the piece's id as its key, the heart is mounted anew when the card is recycled, so the
  // former piece's tap animation isn't carried over. The icon is half the button: 17 of 34, or 14
  // of 28 when compact.
  return (
    <HeartBtn key={it.id} size={size} icon={size / 2} on={useIsSaved(a, it)} onPress={onPress} />
  );
}

interface SubtleButtonProps {
  icon: IconName;
  label: string;
  size: number;
  ink: string;
  /**
   * Undefined for a button that isn't over the photo.
   */
  background?: ViewStyle;
  onPress: () => unknown;
}

/** An unobtrusive icon button. The gap below it belongs to its hit area. */
function SubtleButton({ icon, label, size, ink, background, onPress }: SubtleButtonProps) {
  // The touch area starts at the button's top edge and reaches `MIN_TOUCH_SIZE - size` below it,
  // which makes it `MIN_TOUCH_SIZE` high. The line below the text uses the same amount as its gap,
  // so neighbours there start `MIN_TOUCH_SIZE` apart.
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={{
        top: 0,
        bottom: MIN_TOUCH_SIZE - size,
        left: hitSlopFor(size),
        right: hitSlopFor(size),
      }}
      onPress={onPress}
      style={[styles.subtle, background, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <Icon name={icon} size={size / 2} color={ink} />
    </Touchable>
  );
}

const INK = '#4a4234';
/**
 * Extends the checkbox of 22 to 8 + 22 + 18 = 48 both ways. Up and left it reaches only 8, the
 * box's distance from the card's edges outside the row layout; the rest goes towards the photo.
 */
const SELECT_HIT_SLOP = { top: 8, left: 8, right: 18, bottom: 18 };

const makeStyles = (t: AppTheme) => {
  const accent = lightCardTheme(t).primary;
  return StyleSheet.create({
    side: { position: 'absolute', top: 8, right: 8, gap: 7 },
    compactSide: { top: 6, right: 6 },
    belowText: { paddingHorizontal: 4 },
    subtle: { alignItems: 'center', justifyContent: 'center' },
    frosted: { backgroundColor: 'rgba(255,255,255,0.58)' },
    checkbox: {
      position: 'absolute',
      top: 8,
      left: 8,
      width: 22,
      height: 22,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 7,
      borderWidth: 1,
      borderColor: 'rgba(30,24,14,0.38)',
      backgroundColor: 'rgba(255,255,255,0.86)',
    },
    rowCheckbox: { top: ROW_IMAGE_MARGIN + 6, left: ROW_IMAGE_MARGIN + 6 },
    checked: { borderColor: accent, backgroundColor: accent },
  });
};

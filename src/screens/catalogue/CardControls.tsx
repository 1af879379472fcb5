import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { hitSlopFor, MIN_TOUCH_SIZE } from '@/ui/a11y/touchTarget';
import { Icon } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { FRAME } from './CardPicture';
import type { Presses } from './cardPresses';
import { HeartBtn } from './HeartBtn';
import type { PieceRecord } from './piece';
import { useIsSaved } from './usePieceStatus';

interface CardControlsProps {
  it: PieceRecord;
  a: PieceActions;
  presses: Presses;
  isSelected: boolean;
  mayTry: boolean;
  compact?: boolean;
  row?: boolean;
}

/** What can be pressed on a card's picture, or at the right end of a row. */
export function CardControls({
  it,
  a,
  presses,
  isSelected,
  mayTry,
  compact,
  row,
}: CardControlsProps) {
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  const size = compact ? 28 : 34;
  // In a row they stand on the card itself.
  const ink = row ? sub : INK;
  const ground = row ? undefined : styles.frosted;
  return (
    <>
      {a.onSelect ? (
        <Touchable
          accessibilityRole="checkbox"
          accessibilityLabel="Select"
          accessibilityState={{ checked: isSelected }}
          hitSlop={SELECT_REACH}
          onPress={presses.select}
          style={[styles.box, row && styles.rowBox, isSelected && styles.checked]}
        >
          {isSelected ? <Icon name="checkmark" size={15} color="#ffffff" /> : null}
        </Touchable>
      ) : null}
      <View style={[styles.side, compact && styles.compactSide]}>
        {a.onSave ? <CardHeart it={it} a={a} size={size} onPress={presses.save} /> : null}
        {a.onChat ? (
          <Quiet label="Chat about this piece" size={size} ground={ground} onPress={presses.chat}>
            <Icon name="chatbubble-ellipses-outline" size={size / 2} color={ink} />
          </Quiet>
        ) : null}
        {a.onTryOn && mayTry ? (
          <Quiet label="Try on" size={size} ground={ground} onPress={presses.tryOn}>
            <Icon name="happy-outline" size={size / 2} color={ink} />
          </Quiet>
        ) : null}
      </View>
    </>
  );
}

interface CardHeartProps {
  it: PieceRecord;
  a: PieceActions;
  size: number;
  onPress: () => unknown;
}

/** Only the heart itself is drawn again when it is tapped. */
function CardHeart({ it, a, size, onPress }: CardHeartProps) {
  return (
    <HeartBtn size={size} icon={size / 2} on={useIsSaved(a, it)} of={it.id} onPress={onPress} />
  );
}

interface QuietProps {
  label: string;
  size: number;
  ground?: ViewStyle;
  onPress: () => unknown;
  children: ReactNode;
}

/**
 * Stands back behind the jewel: no more than a glyph, on a picture with frosted glass behind it.
 * The room between two of them belongs to the upper one.
 */
function Quiet({ label, size, ground, onPress, children }: QuietProps) {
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
      style={[styles.quiet, ground, { width: size, height: size, borderRadius: size / 2 }]}
    >
      {children}
    </Touchable>
  );
}

const INK = '#4a4234';
const SELECT_REACH = { top: 8, left: 8, right: 18, bottom: 18 };

const makeStyles = (t: AppTheme) => {
  const accent = lightCardTheme(t).primary;
  return StyleSheet.create({
    side: { position: 'absolute', top: 8, right: 8, gap: 7 },
    compactSide: { top: 6, right: 6 },
    quiet: { alignItems: 'center', justifyContent: 'center' },
    frosted: { backgroundColor: 'rgba(255,255,255,0.58)' },
    box: {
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
    rowBox: { top: FRAME + 6, left: FRAME + 6 },
    checked: { borderColor: accent, backgroundColor: accent },
  });
};

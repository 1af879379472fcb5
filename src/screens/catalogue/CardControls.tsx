import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { canTryOn } from '@/screens/product';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { paper } from '@/ui/paper';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { HeartBtn } from './HeartBtn';
import { useIsSaved } from './marks';
import type { PieceRecord } from './piece';

interface CardControlsProps {
  it: PieceRecord;
  a: PieceActions;
  isSelected: boolean;
  hasImage: boolean;
  compact?: boolean;
  /** The picture stands at the left, with room beside it. */
  row?: boolean;
}

/** What can be pressed on a card's picture. */
export function CardControls({ it, a, isSelected, hasImage, compact, row }: CardControlsProps) {
  const styles = useStyles(makeStyles);
  const across = compact ? 28 : 34;
  const mayTry = a.onTryOn && hasImage && canTryOn(it);
  return (
    <>
      {a.onSelect ? (
        <Touchable
          accessibilityRole="checkbox"
          accessibilityLabel="Select"
          accessibilityState={{ checked: isSelected }}
          hitSlop={SELECT_REACH}
          onPress={() => a.onSelect?.(it)}
          style={[styles.box, row && styles.rowBox, isSelected && styles.checked]}
        >
          {isSelected ? <Icon name="checkmark" size={15} color="#ffffff" /> : null}
        </Touchable>
      ) : null}
      <View style={[styles.side, compact && styles.compactSide]}>
        {a.onSave ? <CardHeart it={it} a={a} size={across} /> : null}
        {a.onChat ? (
          <Quiet label="Chat about this piece" size={across} onPress={() => a.onChat?.(it)}>
            <Icon name="chatbubble-ellipses-outline" size={across / 2} color={INK} />
          </Quiet>
        ) : null}
        {mayTry ? (
          <Quiet label="Try on" size={across} onPress={() => a.onTryOn?.(it)}>
            <Icon name="happy-outline" size={across / 2} color={INK} />
          </Quiet>
        ) : null}
      </View>
    </>
  );
}

/** Only the heart itself is drawn again when it is tapped. */
function CardHeart({ it, a, size }: { it: PieceRecord; a: PieceActions; size: number }) {
  const on = useIsSaved(a, it);
  return <HeartBtn size={size} icon={size / 2} on={on} of={it.id} onPress={() => a.onSave?.(it)} />;
}

interface QuietProps {
  label: string;
  size: number;
  onPress: () => void;
  children: ReactNode;
}

/** Stands back behind the jewel: no more than a glyph on frosted glass. */
function Quiet({ label, size, onPress, children }: QuietProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={3}
      onPress={onPress}
      style={[styles.quiet, { width: size, height: size, borderRadius: size / 2 }]}
    >
      {children}
    </Touchable>
  );
}

const INK = '#4a4234';
const SELECT_REACH = { top: 8, left: 8, right: 16, bottom: 16 };

const makeStyles = (t: AppTheme) => {
  const accent = paper(t).primary;
  return StyleSheet.create({
    quiet: {
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(255,255,255,0.58)',
    },
    side: { position: 'absolute', top: 8, right: 8, gap: 7 },
    compactSide: { top: 6, right: 6 },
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
    rowBox: { top: 16, left: 16 },
    checked: { borderColor: accent, backgroundColor: accent },
  });
};

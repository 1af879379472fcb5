import { StyleSheet } from 'react-native';

import { canTryOn } from '@/screens/product';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { paper } from '@/ui/paper';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { disc, HeartBtn } from './HeartBtn';
import { useIsSaved } from './marks';
import type { PieceRecord } from './piece';

interface CardControlsProps {
  it: PieceRecord;
  a: PieceActions;
  isSelected: boolean;
  hasImage: boolean;
  small?: boolean;
  /** Of the picture that they stand on. */
  size: number;
}

/** What can be pressed on a card's picture. */
export function CardControls({ it, a, isSelected, hasImage, small, size }: CardControlsProps) {
  const styles = useStyles(makeStyles);
  const across = small ? 28 : 34;
  const left = size - across - 8;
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
          style={[styles.box, isSelected && styles.checked]}
        >
          {isSelected ? <Icon name="checkmark" size={15} color="#ffffff" /> : null}
        </Touchable>
      ) : null}
      <View style={[styles.side, { left }]}>
        {a.onSave ? <CardHeart it={it} a={a} size={across} /> : null}
        {a.onChat ? (
          <Disc
            icon="chatbubble-ellipses-outline"
            label="Chat about this piece"
            size={across}
            onPress={() => a.onChat?.(it)}
          />
        ) : null}
        {mayTry ? (
          <Disc icon="happy-outline" label="Try on" size={across} onPress={() => a.onTryOn?.(it)} />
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

interface DiscProps {
  icon: IconName;
  label: string;
  size: number;
  onPress: () => void;
}

function Disc({ icon, label, size, onPress }: DiscProps) {
  const { primary } = paper(useTheme());
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={3}
      onPress={onPress}
      style={[disc.disc, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <Icon name={icon} size={size / 2} color={primary} />
    </Touchable>
  );
}

const SELECT_REACH = { top: 8, left: 8, right: 16, bottom: 16 };

const makeStyles = (t: AppTheme) => {
  const accent = paper(t).primary;
  return StyleSheet.create({
    side: { position: 'absolute', top: 8, gap: 7 },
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
    checked: { borderColor: accent, backgroundColor: accent },
  });
};

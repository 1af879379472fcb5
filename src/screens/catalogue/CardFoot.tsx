import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import type { Presses } from './cardPresses';
import { holdLine, type PieceHold } from './holds';

interface CardFootProps {
  a: PieceActions;
  presses: Presses;
  hasPrice: boolean;
  /** The customer's own hold on the piece. */
  hold: PieceHold | null;
  /** Held for another client. */
  isTaken: boolean;
  compact?: boolean;
  /** The width of the picture beside it, if there is one. */
  beside: number;
}

/** Asks for a price, holds the piece for a day, or lets it go. */
export function CardFoot({ a, presses, hasPrice, hold, isTaken, compact, beside }: CardFootProps) {
  const styles = useStyles(makeStyles);
  const { sub, primary } = useTheme();
  const asks = !hasPrice && a.onRequestPrice;
  const holds = !hold && !isTaken && a.onHold;
  if (!asks && !hold && !holds) return null;
  return (
    <View
      style={[
        styles.foot,
        compact && styles.compact,
        beside > 0 && [styles.row, { marginLeft: beside }],
      ]}
    >
      {asks ? (
        <Touchable
          hitSlop={ASK_REACH}
          onPress={presses.requestPrice}
          style={[styles.ask, compact && styles.compactAsk]}
        >
          <Text style={styles.askText}>Request price</Text>
          <Icon name="arrow-forward" size={13} color={primary} />
        </Touchable>
      ) : null}
      {hold ? <OwnHold hold={hold} onRelease={a.onRelease && presses.release} /> : null}
      {holds ? (
        <Touchable onPress={presses.hold} hitSlop={HIT} style={styles.hold}>
          <Icon name="time-outline" size={13} color={sub} />
          <Text style={styles.text}>Hold 24 h</Text>
        </Touchable>
      ) : null}
    </View>
  );
}

function OwnHold({ hold, onRelease }: { hold: PieceHold; onRelease?: () => unknown }) {
  const styles = useStyles(makeStyles);
  const { success } = useTheme();
  const { confirmed, text, left } = holdLine(hold);
  return (
    <Touchable
      accessibilityLabel={onRelease && `Release hold. ${text}${left}`}
      onPress={onRelease}
      hitSlop={HIT}
      style={styles.hold}
    >
      <Icon name={confirmed ? 'lock-closed-outline' : 'time-outline'} size={13} color={success} />
      <Text style={[styles.text, styles.own]}>
        <Text>{text}</Text>
        {left + (onRelease ? '   ' : '')}
        {onRelease ? <Text style={styles.release}>Release</Text> : null}
      </Text>
    </Touchable>
  );
}

const ASK_REACH = { top: 8, bottom: 2 };
const HIT = { top: 4, bottom: 6 };

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    foot: { marginTop: 'auto', paddingHorizontal: 12, paddingBottom: 6 },
    compact: { paddingHorizontal: 9 },
    row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, paddingRight: 12 },
    ask: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      minHeight: 38,
      marginTop: 2,
      marginBottom: 6,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 11,
      borderColor: alpha(t.primary, 0.55),
    },
    compactAsk: { minHeight: 32 },
    askText: { flexShrink: 1, color: t.primary, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
    hold: {
      maxWidth: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      minHeight: 38,
    },
    text: { flexShrink: 1, color: t.sub, fontSize: 12, lineHeight: 17, fontWeight: '600' },
    own: { color: t.success },
    release: { textDecorationLine: 'underline' },
  });

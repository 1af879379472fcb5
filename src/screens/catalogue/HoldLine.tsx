import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import type { PieceActions } from './actions';
import { holdLine, type PieceHold } from './holds';
import type { PieceRecord } from './piece';

interface HoldLineProps {
  it: PieceRecord;
  a: PieceActions;
  hold: PieceHold | null;
}

/** Offers to hold a piece for a day; tells of the customer's own hold, and gives it up. */
export function HoldLine({ it, a, hold }: HoldLineProps) {
  const { sub, success } = useTheme();
  const styles = useStyles(makeStyles);
  if (hold) {
    const { confirmed, text } = holdLine(hold);
    return (
      <Touchable
        accessibilityLabel={a.onRelease && 'Release hold'}
        onPress={a.onRelease && (() => a.onRelease?.(it))}
        hitSlop={HIT}
        style={styles.hold}
      >
        <Icon name={confirmed ? 'lock-closed-outline' : 'time-outline'} size={13} color={success} />
        <Text numberOfLines={1} style={[styles.text, styles.own]}>
          {text}
        </Text>
        {a.onRelease ? <Text style={[styles.text, styles.release]}>Release</Text> : null}
      </Touchable>
    );
  }
  if (!a.onHold || it.on_hold) return null;
  return (
    <Touchable onPress={() => a.onHold?.(it)} hitSlop={HIT} style={styles.hold}>
      <Icon name="time-outline" size={13} color={sub} />
      <Text numberOfLines={1} style={styles.text}>
        Hold 24 h
      </Text>
    </Touchable>
  );
}

const HIT = { top: 4, bottom: 8 };

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    hold: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 36 },
    text: { flexShrink: 1, color: t.sub, fontSize: 12, lineHeight: 17, fontWeight: '600' },
    own: { color: t.success },
    release: { flexShrink: 0, color: t.success, textDecorationLine: 'underline' },
  });

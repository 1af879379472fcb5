/*
 * Shows the actions below a card's text that depend on its price and hold: requesting a price,
 * placing a hold, or seeing and releasing one's own. A button needs both a fitting state and its
 * member of `PieceActions`, but the customer's own hold is shown even if it can't be released. The
 * own hold and the hold button exclude each other. With nothing to show, the footer renders null.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { CardHandlers } from './cardHandlers';
import { holdText, useTimeLeft, type PieceHold } from '../actions/holds';
import type { PieceActions } from '../actions/pieceActions';

interface CardFooterProps {
  a: PieceActions;
  handlers: CardHandlers;
  /**
   * False exactly when the card reads "Price on request".
   */
  hasPrice: boolean;
  /** The customer's own hold on the piece. */
  hold: PieceHold | null;
  /** The hold is being requested or released. */
  isHoldPending: boolean;
  /** Held for another client. */
  isTaken: boolean;
  compact?: boolean;
  /** The width of the image to its left in the row layout, else 0. */
  indent: number;
}

/** The "Request price", hold and release buttons. */
export function CardFooter({
  a,
  handlers,
  hasPrice,
  hold,
  isHoldPending,
  isTaken,
  compact,
  indent,
}: CardFooterProps) {
  const styles = useStyles(makeStyles);
  const { sub, primary } = useTheme();
  // This and `canHold` may be functions, not booleans. They are only tested for truth; the press
  // itself goes through `handlers`.
  const canRequestPrice = !hasPrice && a.onRequestPrice;
  // A hold by anyone rules out a new one. With `hold` null and `isTaken` true, neither the own
  // hold nor this button appears.
  const canHold = !hold && !isTaken && a.onHold;
  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (!canRequestPrice && !hold && !canHold) return null;
  return (
    <View
      style={[
        styles.footer,
        compact && styles.compact,
        indent > 0 && [styles.row, { marginLeft: indent }],
      ]}
    >
      {canRequestPrice ? (
        <Touchable
          accessibilityLabel="Request price"
          hitSlop={REQUEST_HIT_SLOP}
          onPress={handlers.requestPrice}
          style={[styles.request, compact && styles.compactRequest]}
        >
          <Text maxFontSizeMultiplier={1.15} style={styles.requestText}>
            Request price
          </Text>
          <Icon name="arrow-forward" size={13} color={primary} />
        </Touchable>
      ) : null}
      {hold ? (
        <OwnHold
          hold={hold}
          isPending={isHoldPending}
          onRelease={a.onRelease && handlers.release}
        />
      ) : null}
      {canHold ? (
        <Touchable
          // The button is recycled for other pieces, so its own loading state can't be used.
          noPressLoading
          loading={isHoldPending}
          accessibilityLabel="Hold 24 h"
          onPress={handlers.hold}
          hitSlop={HOLD_HIT_SLOP}
          style={styles.hold}
        >
          <Icon name="time-outline" size={13} color={sub} />
          <Text variant="caption" tone="sub" weight="600" style={styles.text}>
            Hold 24 h
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

interface OwnHoldProps {
  hold: PieceHold;
  isPending: boolean;
  /**
   * Undefined when `a.onRelease` is missing; the label, the hint and the word "Release" then go
   * too.
   */
  onRelease?: () => unknown;
}

/**
 * The whole line is the release button. Its label names the action, so the hold's status and
 * remaining time move to the hint for screen readers.
 */
function OwnHold({ hold, isPending, onRelease }: OwnHoldProps) {
  const styles = useStyles(makeStyles);
  const { success } = useTheme();
  const { confirmed, text } = holdText(hold);
  const remaining = useTimeLeft(hold);
  return (
    <Touchable
      noPressLoading
      loading={isPending}
      accessibilityLabel={onRelease && 'Release hold'}
      accessibilityHint={onRelease && text + remaining}
      onPress={onRelease}
      hitSlop={HOLD_HIT_SLOP}
      style={styles.hold}
    >
      <Icon name={confirmed ? 'lock-closed-outline' : 'time-outline'} size={13} color={success} />
      <Text variant="caption" tone="success" weight="600" style={styles.text}>
        <Text>{text}</Text>
        {remaining + (onRelease ? '   ' : '')}
        {onRelease ? <Text style={styles.release}>Release</Text> : null}
      </Text>
    </Touchable>
  );
}

/**
 * Extends the minimum height of 38 to 8 + 38 + 2 = 48. When the buttons are stacked, the margin of
 * 6 between them is shared without overlap: 2 belong to this button and 4 to the hold button.
 */
const REQUEST_HIT_SLOP = { top: 8, bottom: 2 };
/**
 * Also gives 4 + 38 + 6 = 48. The 6 below equals the footer's bottom padding.
 */
const HOLD_HIT_SLOP = { top: 4, bottom: 6 };

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    footer: { marginTop: 'auto', paddingHorizontal: 12, paddingBottom: 6 },
    compact: { paddingHorizontal: 9 },
    row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, paddingRight: 12 },
    request: {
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
    compactRequest: { minHeight: 32 },
    requestText: {
      textAlign: 'center',
      flexShrink: 1,
      color: t.primary,
      fontSize: 12.5,
      lineHeight: 18,
      fontWeight: '700',
    },
    hold: {
      maxWidth: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      minHeight: 38,
    },
    text: { flexShrink: 1 },
    release: { textDecorationLine: 'underline' },
  });

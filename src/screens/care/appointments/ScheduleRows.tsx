/*
 * Draws the lines of a day's schedule: an appointment that can be edited or deleted, and a free
 * slot that can be booked. Both kinds share the time column and the base row style, so they line
 * up when mixed in one list. The rows hold no state and pass each action on to the editor or to
 * the callback they are given.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { mix } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Appointment, AppointmentSlot } from './calendar';
import type { Editor } from './useEditor';
import { DELETE } from '../tints';

interface AppointmentRowProps {
  appointment: Appointment;
  /** Without it the row is a walk-in. */
  slot?: AppointmentSlot;
  /**
   * Receives the whole appointment on a press, not just its id, so it has every field at hand.
   */
  editor: Editor;
}

/**
 * `slot` alone decides the look: with it the row shows times and the booked colours, without it a
 * walking figure. The kind of the appointment is not checked, so the caller has to leave `slot`
 * out for walk-ins. For a booking outside the slots, the screen passes the appointment's own
 * times.
 */
export function AppointmentRow({ appointment, slot, editor }: AppointmentRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const { customer_name: name, customer_phone, notes } = appointment;
  // The phone number goes before the notes, and an empty one falls through to them. With neither,
  // the row shows a fixed word, and only that word is open to translation.
  const detail = customer_phone || notes;
  return (
    <HStack style={[styles.row, slot && styles.booked]}>
      {slot ? (
        <SlotTimes slot={slot} />
      ) : (
        <View style={styles.lead}>
          <View style={styles.tag}>
            <Icon name="walk" size={18} color={theme.primary} />
          </View>
        </View>
      )}
      <View style={styles.texts}>
        <Text variant="body" weight="700" numberOfLines={1} translate={false}>
          {name}
        </Text>
        <Text variant="caption" tone="sub" numberOfLines={1} translate={!detail}>
          {detail || (slot ? 'Booked' : 'Walk-in')}
        </Text>
      </View>
      <IconButton
        icon="pencil"
        label={`Edit appointment of ${name}`}
        size={44}
        iconSize={18}
        color={theme.primary}
        onPress={() => editor.editAppointment(appointment)}
      />
      <IconButton
        icon="trash-outline"
        label={`Delete appointment of ${name}`}
        size={44}
        iconSize={18}
        color={legible(DELETE, theme.card)}
        onPress={() => editor.deleteAppointment(appointment)}
      />
    </HStack>
  );
}

/**
 * The whole row is one button, unlike a booked row, where only the two icons respond. It knows
 * nothing of bookings; the caller's `onPress` already carries the slot's times.
 */
export function FreeSlotRow({ slot, onPress }: { slot: AppointmentSlot; onPress: () => void }) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={[styles.row, styles.free]}>
      <SlotTimes slot={slot} />
      <Text variant="small" tone="sub" style={styles.texts}>
        Free - tap to book
      </Text>
      <Icon name="add-circle-outline" size={22} color={theme.primary} />
    </Touchable>
  );
}

/**
 * Digits of equal width and a minimum column width keep the times of successive rows aligned.
 */
function SlotTimes({ slot }: { slot: AppointmentSlot }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.lead}>
      <Text variant="label" weight="700" translate={false} style={styles.time}>
        {slot.start}
      </Text>
      <Text variant="caption" tone="sub" translate={false} style={styles.time}>
        {slot.end}
      </Text>
    </View>
  );
}

/**
 * The right paddings put the last icons of both rows in one line. A booked row ends with a button
 * 44 wide, whose centre is 2 + 22 = 24 from the edge; a free row ends with an icon 22 wide, at 13
 * + 11 = 24. A change to one size needs a matching change to the other padding.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 58,
      paddingVertical: 6,
      paddingLeft: 12,
      paddingRight: 2,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    booked: {
      borderColor: mix(t.primary, t.card, 0.6),
      backgroundColor: mix(t.primary, t.card, 0.92),
    },
    free: { paddingRight: 13 },
    lead: { minWidth: 54, paddingRight: 10 },
    time: { fontVariant: ['tabular-nums'] },
    tag: {
      width: 36,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
      backgroundColor: t.fill,
    },
    texts: { flex: 1, minWidth: 0 },
  });

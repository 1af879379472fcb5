/*
 * Shows one day of a show's schedule and lets the user book, edit and delete. `useCalendar` holds
 * the selected show and day with the loaded appointments, and `daySchedule` sorts these into
 * slots, walk-ins and other bookings. Chips change the selection in the calendar, while rows and
 * buttons go through the editor. The editor's `sheet` then decides which sheet is open at the end
 * of the markup.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { facet } from '@/theme/depth';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { daySchedule, NEW_SHOW, type AppointmentDraft } from './calendar';
import { DayChips, DayField, ShowChips } from './CalendarChips';
import { Caption } from './Caption';
import { AppointmentRow, FreeSlotRow } from './ScheduleRows';
import { BookingSheet } from './sheets/BookingSheet';
import { ShowSheet } from './sheets/ShowSheet';
import { useCalendar } from './useCalendar';
import { useEditor } from './useEditor';

/**
 * Keeps no state of its own: what is selected lives in the calendar and what is being edited in
 * the editor, so a change in either redraws the sections from the same data.
 */
export function AppointmentsScreen() {
  const theme = useTheme();
  const leave = useBackOrMain();
  const calendar = useCalendar();
  // The editor is built on the calendar, so the calendar has to come first, and both must be the
  // same ones that the chips and rows receive.
  const editor = useEditor(calendar);
  const { day, error } = calendar;
  // Holds the draft being edited, as `appointment` or as `show`. The sheets use its `key`, so a
  // changed key makes React mount a new sheet instead of reusing the state of the old one.
  const { sheet } = editor;
  // Worked out on each render, also during a load or after an error. The slots come from the
  // show's hours alone, so they exist even when no appointments are known.
  const { slots, walkIns, unslotted, booked } = daySchedule(calendar.show, calendar.appointments);

  // Opens the sheet with a draft that has no id. The free slot 11:00 to 12:00 passes both times
  // along; a walk-in passes none, and spreading the missing `times` adds no fields. The day is the
  // selected one in either case.
  const create = (kind: string, times?: Pick<AppointmentDraft, 'start_time' | 'end_time'>) =>
    editor.open({ appointment: { kind, appt_date: day, ...times, customer_name: '' } });

  // The slots are held back during a load and after an error, because a slot whose booking is not
  // known would appear as free and invite a second booking. Walk-ins are listed regardless, as
  // they make no statement about free time. Slot rows are keyed by start time, which is unique
  // within a day's slots; the other bookings are keyed by id, because two of them may start at the
  // same time.
  return (
    <Screen
      style={styles.content}
      header={
        <>
          <ScreenHeader
            title="Appointments"
            subtitle="Shows · schedule · walk-ins"
            onBack={leave}
            right={
              <ActionButton
                title="Show"
                icon="add"
                onPress={() => editor.open({ show: NEW_SHOW })}
                style={styles.newShow}
              />
            }
          />
          <InlineError
            message={error}
            label="Retry appointments"
            action="Retry"
            onAction={calendar.retry}
            style={styles.banner}
          />
        </>
      }
    >
      <Caption>SHOW</Caption>
      <ShowChips calendar={calendar} onEdit={editor.editShow} />
      <Text variant="caption" tone="sub">
        Long-press a show to edit or remove it.
      </Text>
      <Caption>DAY</Caption>
      <DayChips calendar={calendar} />
      <DayField calendar={calendar} />

      <Touchable activeOpacity={0.85} onPress={() => create('walkin')} style={styles.walkIn}>
        <Gradient
          colors={facet(theme.primary)}
          start={{ x: 0, y: 0 }}
          end={{ x: 0.3, y: 1 }}
          style={styles.walkInFace}
        >
          <Icon name="walk" size={20} color={theme.onPrimary} />
          <Text variant="subheading" tone="onPrimary">
            Record walk-in
          </Text>
        </Gradient>
      </Touchable>
      {walkIns.length > 0 ? <Caption>{`WALK-INS · ${walkIns.length}`}</Caption> : null}
      {walkIns.map((one) => (
        <AppointmentRow key={one.id} appointment={one} editor={editor} />
      ))}

      <Caption>
        {calendar.loading || error ? 'SCHEDULE' : `SCHEDULE · ${booked}/${slots.length} booked`}
      </Caption>
      {calendar.loading ? (
        <GlowSpinner size="large" color={theme.primary} style={styles.spinner} />
      ) : error ? (
        <Text variant="small" tone="sub">
          Retry to check slot availability.
        </Text>
      ) : (
        <>
          {slots.map(({ booking, ...slot }) =>
            booking ? (
              <AppointmentRow key={slot.start} appointment={booking} slot={slot} editor={editor} />
            ) : (
              <FreeSlotRow
                key={slot.start}
                slot={slot}
                onPress={() => create('booking', { start_time: slot.start, end_time: slot.end })}
              />
            ),
          )}
          {unslotted.length > 0 ? (
            <Caption>{`OTHER BOOKINGS · ${unslotted.length}`}</Caption>
          ) : null}
          {unslotted.map((one) => (
            <AppointmentRow
              key={one.id}
              appointment={one}
              slot={{ start: one.start_time, end: one.end_time }}
              editor={editor}
            />
          ))}
        </>
      )}

      {sheet?.appointment ? (
        <BookingSheet key={sheet.key} initial={sheet.appointment} day={day} editor={editor} />
      ) : null}
      {sheet?.show ? <ShowSheet key={sheet.key} initial={sheet.show} editor={editor} /> : null}
    </Screen>
  );
}

/**
 * Nothing here depends on the theme, so the sheet is created once for the module. Themed colours
 * are passed in the markup instead.
 */
const styles = StyleSheet.create({
  content: { gap: 8, paddingTop: 0 },
  newShow: {
    minHeight: 44,
    marginRight: 8,
    gap: 2,
    paddingVertical: 0,
    paddingLeft: 8,
    paddingRight: 12,
  },
  banner: { marginHorizontal: SCREEN_MARGIN },
  walkIn: { marginTop: 8 },
  walkInFace: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 50,
    borderRadius: 14,
  },
  spinner: { alignSelf: 'center', marginTop: 24 },
});

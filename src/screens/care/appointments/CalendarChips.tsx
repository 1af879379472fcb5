/*
 * Draws the controls that choose a show and a day. They all read from one `Calendar` object and
 * report back through its `selectShow` and `selectDay`, so the chips and the date field stay in
 * step without knowing each other. The only local state is the text in the date field that is not
 * yet a day.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { formatDate, parseDay, toDay } from '@/lib/dates';
import { asNumber } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { DateField } from '@/ui/forms/DateField';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { showDays, type Show } from './calendar';
import type { Calendar } from './useCalendar';

/**
 * Offers the long press to assistive technology as a named action. It is the only action, so the
 * handler need not check which one was called.
 */
const EDIT = [{ name: 'longpress', label: 'Edit show' }];

/**
 * A tap selects a show and a long press edits it, without selecting it first.
 */
export function ShowChips({
  calendar,
  onEdit,
}: {
  calendar: Calendar;
  onEdit: (show: Show) => unknown;
}) {
  const styles = useStyles(makeStyles);
  return (
    <Rail>
      {calendar.shows.map((show) => {
        // Compares objects, not ids, so `calendar.show` has to be an element of `calendar.shows`;
        // a copy would leave no chip selected.
        const selected = show === calendar.show;
        // A field from the server that `Show` does not name. Zero gives no badge, and the ternary
        // keeps a bare 0 from being rendered outside a `Text`.
        const booked = asNumber(show.booked);
        return (
          <Touchable
            key={show.id}
            accessibilityState={{ selected }}
            onPress={() => calendar.selectShow(show.id)}
            onLongPress={() => onEdit(show)}
            accessibilityActions={EDIT}
            onAccessibilityAction={() => onEdit(show)}
            style={[styles.chip, styles.show, selected && styles.selected]}
          >
            <Text
              variant="label"
              weight="700"
              tone={selected ? 'onPrimary' : 'ink'}
              numberOfLines={1}
              translate={false}
              style={styles.name}
            >
              {show.name}
            </Text>
            {booked ? (
              <View style={[styles.badge, selected && styles.badgeSelected]}>
                <Text variant="caption" weight="700" tone={selected ? 'primary' : 'ink'}>
                  {booked}
                </Text>
              </View>
            ) : null}
          </Touchable>
        );
      })}
    </Rail>
  );
}

/**
 * Offers the days of the selected show. A show from 24 to 27 September gets four chips; one
 * without an end gets 14, and a longer one stops at 21. Without a start date the row begins today.
 */
export function DayChips({ calendar }: { calendar: Calendar }) {
  const styles = useStyles(makeStyles);
  // The key is the show's id, so choosing another show mounts a new rail and the scroll position
  // starts over.
  return (
    <Rail key={calendar.show?.id}>
      {showDays(calendar.show, parseDay(calendar.today) ?? new Date()).map((date) => {
        // Days are compared as "YYYY-MM-DD" text, since two `Date` objects for the same day are
        // never equal.
        const day = toDay(date);
        const selected = day === calendar.day;
        return (
          <Touchable
            key={day}
            accessibilityState={{ selected }}
            onPress={() => calendar.selectDay(day)}
            style={[styles.chip, styles.day, selected && styles.selected]}
          >
            <Text variant="caption" tone={selected ? 'onPrimary' : 'sub'}>
              {formatDate(date, 'EEE')}
            </Text>
            <Text
              variant="label"
              weight="700"
              tone={selected ? 'onPrimary' : 'ink'}
              translate={false}
            >
              {formatDate(date, 'd-MMM')}
            </Text>
          </Touchable>
        );
      })}
    </Rail>
  );
}

/** Selects any day, and shows the selected one when it has no chip. */
export function DayField({ calendar }: { calendar: Calendar }) {
  // Holds the text only while it is not a valid day; null means that the field follows the
  // calendar.
  const [typed, setTyped] = useState<string | null>(null);
  function change(text: string) {
    // Unfinished text stays in the field and leaves the calendar alone. Once it reads
    // "2025-03-05", that day is selected and `typed` is cleared, so a later tap on a chip shows in
    // the field too. Leaving the field drops unfinished text.
    const isDay = parseDay(text) !== null;
    if (isDay) calendar.selectDay(text);
    setTyped(isDay ? null : text);
  }
  return (
    <DateField
      label="Day"
      value={typed ?? calendar.day}
      onChangeText={change}
      onBlur={() => setTyped(null)}
    />
  );
}

/**
 * The negative margin cancels the screen's own, and the same amount returns as padding inside.
 * Chips therefore line up with the page at rest but scroll right to the screen's edge.
 */
function Rail({ children }: { children: ReactNode }) {
  const styles = useStyles(makeStyles);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
      contentContainerStyle={styles.chips}
    >
      {children}
    </ScrollView>
  );
}

/**
 * `chip` is the shared base, and `show` or `day` adds the shape. `selected` must come last in the
 * style arrays, or the base colours would win.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    rail: { flexGrow: 0, flexShrink: 0, marginHorizontal: -SCREEN_MARGIN },
    chips: { gap: 8, paddingHorizontal: SCREEN_MARGIN },
    chip: {
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      paddingHorizontal: 14,
      borderWidth: 1.2,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    show: { flexDirection: 'row', gap: 8, borderRadius: 22 },
    day: { minWidth: 72, paddingVertical: 8, borderRadius: 14 },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
    name: { maxWidth: 200 },
    badge: {
      alignItems: 'center',
      justifyContent: 'center',
      minWidth: 22,
      minHeight: 22,
      paddingHorizontal: 5,
      borderRadius: 11,
      backgroundColor: t.fill,
    },
    badgeSelected: { backgroundColor: t.onPrimary },
  });

/*
 * Shows a home card with today's appointments and the open tasks. `loadActivity` fetches both
 * lists, `activitySummary` turns them into the figures, and each part of the card leads to a
 * screen named in `ACTIVITY_KINDS` or in the markup. The figures depend on the `now` stored with
 * the data, so returning to the screen only has to replace that value to bring them up to date.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { formatDate } from '@/lib/dates';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { useLoad } from '@/ui/data/useLoad';
import { useToday } from '@/ui/data/useOnReturn';
import { Icon } from '@/ui/Icon';
import { Badge } from '@/ui/layout/Badge';
import { HStack } from '@/ui/layout/HStack';
import { DepthTile } from '@/ui/layout/MenuRow';
import { useNav, useOnRefocus } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { ACTIVITY_KINDS, activitySummary, loadActivity } from './activity';
import { DONE, LATE } from '../tints';

/**
 * All props are optional. The parent controls reloading through `refreshKey` and spacing through
 * `style`, which comes last in the card's style array and so wins over the card's own values.
 */
interface ActivityStripProps {
  /** Each change reloads the card. */
  refreshKey?: unknown;
  /** For its margins; the card has none. */
  style?: StyleProp<ViewStyle>;
  /** Shown until the first load has ended. */
  placeholder?: ReactNode;
}

/** Today's appointments and the open tasks; nothing for a user whom the server refuses both. */
export function ActivityStrip({ refreshKey, style, placeholder }: ActivityStripProps) {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const depth = useStyles(depthStyles);
  const today = useToday();
  // The day is a dependency, so the card loads again when `today` changes. A result counts as
  // failed only if neither request succeeded; with one success the card still shows what arrived.
  const { data, loading, setData } = useLoad(
    () => loadActivity({ date: today }),
    [refreshKey, today],
    undefined,
    { keepPrevious: true, isFailed: ({ answered }) => !answered },
  );
  // Moves `now` forward without a request: a reminder due at 11:01 that was loaded at 11:00
  // becomes due on a return at 11:05, and an appointment at 11:00 stops being the next one.
  useOnRefocus(() => setData((activity) => ({ ...activity, now: new Date() })));
  // This check has to come before the next one, which would otherwise hide the card during the
  // first load instead of showing the placeholder.
  if (!data && loading) return placeholder;
  if (!data?.answered) return null;

  // `total` can exceed the sum of the cells, because a reminder that is not yet due is in the
  // total but in no cell.
  const { total, cells, next } = activitySummary(data);
  return (
    <View style={[depth.card, styles.card, style]}>
      <HStack gap={8}>
        <View style={styles.dot} />
        <Text accessibilityRole="header" variant="subheading">
          My Activity
        </Text>
        <Badge text={String(total)} style={styles.total} />
        <Touchable hitSlop={8} onPress={() => nav?.navigate('Activity')} style={styles.open}>
          <Text variant="label" tone="onPrimary" weight="700">
            Open
          </Text>
          <Icon name="chevron-forward" size={14} color={theme.onPrimary} />
        </Touchable>
      </HStack>
      <HStack align="flex-start" style={styles.cells}>
        {cells.map(({ kind, count }) => {
          // Only due reminders reach `count`, so the late tint appears as soon as one is due and
          // not merely because reminders exist.
          const { many, icon, route } = ACTIVITY_KINDS[kind];
          return (
            <Touchable key={kind} onPress={() => nav?.navigate(route)} style={styles.cell}>
              <DepthTile icon={icon} tint={kind === 'reminder' && count > 0 ? LATE : undefined} />
              <Text variant="subheading" style={styles.count}>
                {count}
              </Text>
              <Text tone="sub" numberOfLines={2} maxFontSizeMultiplier={1} style={styles.label}>
                {many}
              </Text>
            </Touchable>
          );
        })}
      </HStack>
      {next?.at ? (
        <Touchable onPress={() => nav?.navigate('Appointments')} style={styles.next}>
          <Icon name="time-outline" size={16} color={theme.primary} />
          <Text variant="label" numberOfLines={1} translate={false} style={styles.nextText}>
            {`Next · ${formatDate(next.at, 'HH:mm')} — ${next.title}`}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * The automatic left margin of `open` takes up the free width and so pushes the button to the
 * right end of the heading row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: 14 },
    dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: DONE },
    total: { alignSelf: 'center' },
    open: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
      minHeight: 32,
      marginLeft: 'auto',
      paddingLeft: 14,
      paddingRight: 10,
      borderRadius: 16,
      backgroundColor: t.primary,
    },
    cells: { marginHorizontal: -8 },
    cell: { flexGrow: 1, flexShrink: 1, minWidth: '20%', alignItems: 'center' },
    count: { marginTop: 6 },
    label: { fontSize: 11, lineHeight: 15, textAlign: 'center' },
    next: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 44,
      paddingHorizontal: 12,
      borderRadius: 12,
      backgroundColor: t.fill,
    },
    nextText: { flex: 1 },
  });

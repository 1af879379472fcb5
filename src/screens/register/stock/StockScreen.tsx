/*
 * Shows the register's stock under three tabs, with totals in the subtitle and a count on each
 * tab. The summary is loaded once here and outlives a change of tab, while the list below is
 * mounted afresh for each one. The summary's error and reload function are handed to the list,
 * which is where the user sees a failure and can retry. Until the summary arrives, the tabs work
 * without counts.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { useLoad } from '@/ui/data/useLoad';
import { HStack } from '@/ui/layout/HStack';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { readSummary, TABS, type RegisterStockSummary } from './stock';
import { StockList } from './StockList';

/**
 * Without a summary, whether still loading or failed, the subtitle names the tabs instead of
 * showing zeros.
 */
const subtitleOf = (summary?: RegisterStockSummary) =>
  summary
    ? `${groupNumber(summary.totale)} pieces · ${groupNumber(summary.carati_disponibili)} ct available`
    : 'Sold · approval · available';

export function StockScreen(params: ScreenProps<'Stock'>) {
  const styles = useStyles(makeStyles);
  // The route's tab is just the starting value, and later changes of the params don't move the
  // selection. A missing tab becomes 'sold'. An unknown one is kept as it is: no pill is selected,
  // and `fetchStockPage` lists the sold pieces.
  const [tab, setTab] = useState(asText(params.tab) || 'sold');
  const summary = useLoad(() => api.hvStock(), [], readSummary);
  return (
    <Screen
      onBack={useBackOrMain()}
      title="Stock"
      subtitle={subtitleOf(summary.data)}
      scroll={false}
    >
      <HStack accessibilityRole="tablist" gap={8} align="stretch" style={styles.tabs}>
        {TABS.map(({ key, label, count }) => (
          <TabPill
            key={key}
            label={label}
            count={summary.data?.[count] ?? null}
            selected={key === tab}
            onPress={() => setTab(key)}
          />
        ))}
      </HStack>
      {/* The key gives each tab a fresh search text and year. */}
      <StockList key={tab} tab={tab} summaryError={summary.error} reloadSummary={summary.reload} />
    </Screen>
  );
}

interface TabPillProps {
  label: string;
  /**
   * Null hides the number, while 0 is shown as a real count.
   */
  count: number | null;
  selected: boolean;
  onPress: () => void;
}

/**
 * `selected` drives the colours and also the accessibility state, so that the choice is not
 * conveyed by colour alone.
 */
function TabPill({ label, count, selected, onPress }: TabPillProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityRole="tab"
      accessibilityState={{ selected }}
      onPress={onPress}
      style={[styles.pill, selected && styles.selected]}
    >
      <Text
        variant="label"
        weight="700"
        tone={selected ? 'onPrimary' : 'ink'}
        numberOfLines={1}
        wrapLarge
        maxFontSizeMultiplier={1.5}
      >
        {label}
      </Text>
      {count !== null && (
        <Text variant="caption" tone={selected ? 'onPrimary' : 'sub'} translate={false}>
          {groupNumber(count)}
        </Text>
      )}
    </Touchable>
  );
}

/**
 * Three pills at 26% take at least 78% of the width, which leaves 22% for the gaps and side
 * padding. From there they grow to fill the row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tabs: { paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
    pill: {
      flexGrow: 1,
      flexShrink: 1,
      minWidth: '26%',
      minHeight: 52,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 6,
      borderRadius: 16,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
  });

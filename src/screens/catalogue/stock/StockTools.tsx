/*
 * Draws the filter, sort, request and view buttons as one wrapping row over the pieces. One width
 * check decides the layout: in a roomy window the sort button sits in the row and stretches, while
 * in a narrow one the filter button stretches and the sort button moves to a full line at the end.
 * Both arrangements use the same sort element, and the small `Tool` component draws all the
 * buttons.
 */
import { use } from 'react';
import { StyleSheet, useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { activeFilterCount } from './filters';
import { sortInForce, STOCK_SORTS } from './query';
import type { Stock } from './useStock';

/** In narrower windows the sort has a line of its own. */
const ROOMY = 390;

export type StockView = 'grid' | 'list';

interface StockToolsProps {
  stock: Stock;
  view: StockView;
  onView: (view: StockView) => void;
  onFilters: () => void;
  onSort: () => void;
  /** Without it, the button for the quotation requests stands elsewhere. */
  onRequests?: () => void;
}

/** The row of buttons over the pieces. */
export function StockTools(props: StockToolsProps) {
  const { stock, view, onView, onFilters, onSort, onRequests } = props;
  const styles = useStyles(makeStyles);
  // Drives the number in the label and the lit look together, so both vanish at 0.
  const active = activeFilterCount(stock.filters, stock.allowed);
  const sort = sortInForce(stock.sort, stock.allowed);
  const other = view === 'grid' ? 'list' : 'grid';
  // The limit grows with the text scale, because larger text needs more room: at scale 1 a window
  // of 390 is still roomy, while at scale 1.2 the limit is 468 and the same window is narrow.
  const isNarrow = useWindowDimensions().width < ROOMY * use(DisplayPrefsContext).scale;
  // Built once and placed at one of two positions below. In a narrow window it must come last,
  // since its full width makes it wrap, and buttons after it would be pushed to a third line.
  const sortTool = (
    <Tool
      icon="swap-vertical"
      label="Sort"
      text={STOCK_SORTS.find(({ key }) => key === sort)?.label ?? 'Recommended'}
      style={isNarrow ? styles.line : styles.wide}
      onPress={onSort}
    />
  );
  return (
    <View style={styles.row}>
      <Tool
        icon="options-outline"
        text={active ? `Filters · ${active}` : 'Filters'}
        lit={active > 0}
        style={isNarrow && styles.wide}
        onPress={onFilters}
      />
      {isNarrow ? null : sortTool}
      {onRequests ? (
        <Tool icon="pricetags-outline" label="My quotation requests" onPress={onRequests} />
      ) : null}
      <Tool
        icon={`${other}-outline`}
        label={`Switch to ${other} view`}
        onPress={() => onView(other)}
      />
      {isNarrow ? sortTool : null}
    </View>
  );
}

interface ToolProps {
  icon: IconName;
  text?: string;
  label?: string;
  style?: StyleProp<ViewStyle>;
  lit?: boolean;
  onPress: () => void;
}

/**
 * The label names the button for screen readers and is joined with the text if there is one. The
 * passed style comes after the square one and before the lit one, so a caller can change the size
 * while the lit border and background still win.
 */
function Tool({ icon, text, label, style, lit, onPress }: ToolProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Taken from the styles rather than the theme so that the icon matches the lit text.
  const color = lit ? styles.litText.color : theme.ink;
  return (
    <Touchable
      accessibilityLabel={label && text ? `${label}: ${text}` : label}
      onPress={onPress}
      style={[styles.tool, !text && styles.square, style, lit && styles.lit]}
    >
      <Icon name={icon} size={18} color={color} />
      {text ? (
        <Text numberOfLines={2} style={[styles.text, { color }]}>
          {text}
        </Text>
      ) : null}
    </Touchable>
  );
}

/**
 * Square buttons are 48 wide to match the minimum height of 48. Two lines of text at 17 each take
 * 34, which fits that height at normal text size.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 10 },
    tool: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 7,
      minHeight: 48,
      paddingHorizontal: 13,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    square: { width: 48, paddingHorizontal: 0 },
    wide: { flex: 1, minWidth: 0 },
    line: { width: '100%' },
    lit: { borderColor: t.gold, backgroundColor: t.fill },
    litText: { color: legible(t.gold, t.card) },
    text: { flexShrink: 1, fontSize: 13.5, lineHeight: 17, fontWeight: '600' },
  });

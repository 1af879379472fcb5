import { use, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { activeFilterCount } from './filters';
import { effectiveSort, STOCK_SORTS } from './query';
import type { Stock } from './useStock';

/** Until the labels are measured, narrower windows give the sort button its own line. */
const ONE_LINE_MIN_WIDTH = 390;
const GAP = 8;
const BUTTON_SIZE = 48;
const ICON_SIZE = 18;
const ICON_GAP = 7;
const PADDING = 13;
/** A button's width without its label; 3 covers the borders and rounding. */
const BUTTON_CHROME = 2 * PADDING + ICON_SIZE + ICON_GAP + 3;

export type StockView = 'grid' | 'list';

interface StockToolbarProps {
  stock: Stock;
  view: StockView;
  onView: (view: StockView) => void;
  onFilters: () => void;
  onSort: () => void;
  /** Omitted when the screen header has the quotation requests button. */
  onRequests?: () => void;
}

/** The buttons above the list. The sort button moves to its own line if its label doesn't fit. */
export function StockToolbar(props: StockToolbarProps) {
  const { stock, view, onView, onFilters, onSort, onRequests } = props;
  const styles = useStyles(makeStyles);
  const active = activeFilterCount(stock.filters, stock.allowed);
  const sort = effectiveSort(stock.sort, stock.allowed);
  const other = view === 'grid' ? 'list' : 'grid';

  const width = useSafeWidth();
  const { scale } = use(DisplayPrefsContext);
  const [filtersTextWidth, setFiltersTextWidth] = useState(0);
  const [sortTextWidth, setSortTextWidth] = useState(0);
  const iconButtonsWidth = (onRequests ? 2 : 1) * (BUTTON_SIZE + GAP);
  const neededWidth = filtersTextWidth + sortTextWidth + 2 * BUTTON_CHROME + GAP + iconButtonsWidth;
  const isNarrow =
    filtersTextWidth && sortTextWidth
      ? neededWidth > Math.min(width, SCREEN_WIDTH) - 2 * SCREEN_MARGIN
      : width < ONE_LINE_MIN_WIDTH * scale;

  const sortButton = (
    <ToolButton
      key="sort"
      icon="swap-vertical"
      label="Sort"
      text={STOCK_SORTS.find(({ key }) => key === sort)?.label ?? 'Recommended'}
      style={isNarrow ? styles.line : styles.wide}
      onTextWidth={setSortTextWidth}
      onPress={onSort}
    />
  );
  return (
    <HStack wrap gap={GAP} align="stretch" style={styles.row}>
      <ToolButton
        icon="options-outline"
        text={active ? `Filters · ${active}` : 'Filters'}
        highlighted={active > 0}
        style={isNarrow && styles.wide}
        onTextWidth={setFiltersTextWidth}
        onPress={onFilters}
      />
      {isNarrow ? null : sortButton}
      {onRequests ? (
        <ToolButton icon="pricetags-outline" label="My quotation requests" onPress={onRequests} />
      ) : null}
      <ToolButton
        icon={`${other}-outline`}
        label={`Switch to ${other} view`}
        onPress={() => onView(other)}
      />
      {isNarrow ? sortButton : null}
    </HStack>
  );
}

interface ToolButtonProps {
  icon: IconName;
  text?: string;
  label?: string;
  style?: StyleProp<ViewStyle>;
  highlighted?: boolean;
  onTextWidth?: (width: number) => void;
  onPress: () => void;
}

function ToolButton({
  icon,
  text,
  label,
  style,
  highlighted,
  onTextWidth,
  onPress,
}: ToolButtonProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const color = highlighted ? styles.highlightedText.color : theme.ink;
  return (
    <Touchable
      accessibilityLabel={label && text ? `${label}: ${text}` : label}
      onPress={onPress}
      style={[styles.tool, !text && styles.square, style, highlighted && styles.highlighted]}
    >
      <Icon name={icon} size={ICON_SIZE} color={color} />
      {text ? (
        <Text
          variant="label"
          style={[styles.text, { color }]}
          onLayout={({ nativeEvent: { layout } }) => {
            // A hidden tab measures 0.
            if (layout.width) onTextWidth?.(layout.width);
          }}
        >
          {text}
        </Text>
      ) : null}
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { marginTop: 10 },
    tool: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: ICON_GAP,
      maxWidth: '100%',
      minHeight: BUTTON_SIZE,
      paddingHorizontal: PADDING,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    square: { width: BUTTON_SIZE, paddingHorizontal: 0 },
    // Grows but never shrinks, so that the label keeps its natural width.
    wide: { flexGrow: 1 },
    line: { width: '100%' },
    highlighted: { borderColor: t.primary, backgroundColor: t.fill },
    highlightedText: { color: legible(t.primary, t.card) },
    text: { flexShrink: 1 },
  });

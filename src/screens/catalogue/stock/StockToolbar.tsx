/*
 * Lays out the filter, sort, view and request buttons above the list, with the count below them.
 * It estimates from the available width, the text scale and the measured filter button whether
 * everything fits in one row, and places the icon buttons and the sort icon accordingly. The
 * constants at the top feed both that sum and the styles, so a size changed in one place must
 * still match the other.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { useTextScale } from '@/ui/displayPrefs';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable, type TouchableProps } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { activeFilterCount } from './filters';
import { effectiveSort, STOCK_SORTS } from './query';
import type { Stock } from './useStock';

/**
 * Used between the buttons and in the width sum below.
 */
const GAP = 6;
const BUTTON_HEIGHT = 48;
const ICON_BUTTON_WIDTH = 44;
const ICON_SIZE = 18;
/**
 * Together with the icon size this makes 23, the room needed to keep the sort icon.
 */
const ICON_GAP = 5;
/** The width of the sort button's longest word, without the icon, at the normal text size. */
const SORT_MIN_WIDTH = 108;
/** The filter button's assumed width until it is measured, at the normal text size. */
const FILTERS_WIDTH = 86;

export type StockView = 'grid' | 'list';

interface StockToolbarProps {
  stock: Stock;
  view: StockView;
  onView: (view: StockView) => void;
  onFilters: () => void;
  onSort: () => void;
  /** Omitted when the screen header has the quotation requests button. */
  onRequests?: () => void;
  /** The line below the buttons. */
  count: ReactNode;
}

/**
 * The buttons above the list. When space runs out, the sort button first loses its icon; then the
 * icon buttons move down beside the count.
 */
export function StockToolbar(props: StockToolbarProps) {
  const { stock, view, onView, onFilters, onSort, onRequests, count } = props;
  const styles = useStyles(makeStyles);
  // At 0 the button reads "Filters" and is not highlighted; at 3 it reads "Filters · 3".
  const active = activeFilterCount(stock.filters, stock.allowed);
  // The label follows the sort that results from the permissions, which need not be the stored
  // one. If its key is not listed, the button reads "Recommended".
  const sort = effectiveSort(stock.sort, stock.allowed);
  // The view button shows the view it switches to, not the current one.
  const other = view === 'grid' ? 'list' : 'grid';

  const width = Math.min(useSafeWidth(), SCREEN_WIDTH) - 2 * SCREEN_MARGIN;
  const scale = useTextScale();
  // The estimate serves the first render; `onLayout` then replaces it with the real width, which
  // also changes with the filter count.
  const [filtersWidth, setFiltersWidth] = useState(FILTERS_WIDTH * scale);
  // Each icon button brings its own gap: 2 * (44 + 6) = 100 with the requests button, 50 without.
  const iconButtonsWidth = (onRequests ? 2 : 1) * (ICON_BUTTON_WIDTH + GAP);
  // What is left when the sort button has its minimum width. At scale 1 with both icon buttons, a
  // width of 358 leaves 358 - 86 - 6 - 100 - 108 = 58.
  const spare = width - filtersWidth - GAP - iconButtonsWidth - SORT_MIN_WIDTH * scale;
  const fitsOneRow = spare >= 0;
  // If the icon buttons move down, their width is free again. A spare of 58 keeps the icon, 10
  // fits one row but drops it, and -10 breaks the row, which gives -10 + 100 = 90 and brings the
  // icon back.
  const hasSortIcon = spare + (fitsOneRow ? 0 : iconButtonsWidth) >= ICON_SIZE + ICON_GAP;

  const iconButtons = (
    <>
      {onRequests ? (
        <ToolButton icon="pricetags-outline" label="My quotation requests" onPress={onRequests} />
      ) : null}
      <ToolButton
        icon={`${other}-outline`}
        label={`Switch to ${other} view`}
        onPress={() => onView(other)}
      />
    </>
  );
  return (
    <View style={styles.toolbar}>
      <HStack wrap gap={GAP} align="stretch">
        <ToolButton
          icon="options-outline"
          text={active ? `Filters · ${active}` : 'Filters'}
          highlighted={active > 0}
          // While another screen covers this one, the width is 0.
          onLayout={({ nativeEvent: { layout } }) => layout.width && setFiltersWidth(layout.width)}
          onPress={onFilters}
        />
        <ToolButton
          icon={hasSortIcon ? 'swap-vertical' : undefined}
          label="Sort"
          text={STOCK_SORTS.find(({ key }) => key === sort)?.label ?? 'Recommended'}
          style={[styles.sort, { minWidth: SORT_MIN_WIDTH * scale }]}
          onPress={onSort}
        />
        {fitsOneRow ? iconButtons : null}
      </HStack>
      <HStack gap={GAP}>
        <View style={styles.count}>{count}</View>
        {fitsOneRow ? null : iconButtons}
      </HStack>
    </View>
  );
}

interface ToolButtonProps extends Pick<TouchableProps, 'style' | 'onLayout' | 'onPress'> {
  icon?: IconName;
  text?: string;
  label?: string;
  highlighted?: boolean;
}

/**
 * With both a label and a text, screen readers get the two joined, such as "Sort: Recommended". A
 * button without text takes the fixed icon width and needs a label, as the icon has no words.
 */
function ToolButton({ icon, text, label, style, highlighted, ...rest }: ToolButtonProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Read from the style sheet so that the icon and the text share one colour.
  const color = highlighted ? styles.highlightedText.color : theme.ink;
  return (
    <Touchable
      {...rest}
      accessibilityLabel={label && text ? `${label}: ${text}` : label}
      style={[styles.tool, !text && styles.iconOnly, style, highlighted && styles.highlighted]}
    >
      {icon ? <Icon name={icon} size={ICON_SIZE} color={color} /> : null}
      {text ? (
        <Text variant="label" style={[styles.text, { color }]}>
          {text}
        </Text>
      ) : null}
    </Touchable>
  );
}

/**
 * The sort button grows into the free width, and the count does the same in its line, which pushes
 * moved icon buttons to the far end.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    toolbar: { gap: 8, marginTop: 10 },
    tool: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: ICON_GAP,
      minHeight: BUTTON_HEIGHT,
      paddingHorizontal: 10,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    iconOnly: { width: ICON_BUTTON_WIDTH, paddingHorizontal: 0 },
    sort: { flex: 1, paddingHorizontal: 4 },
    count: { flex: 1 },
    highlighted: { borderColor: t.primary, backgroundColor: t.fill },
    highlightedText: { color: legible(t.primary, t.card) },
    text: { flexShrink: 1, textAlign: 'center' },
  });

/*
 * Offers a button that opens a sheet of years and shows the chosen one. The parent owns the year,
 * and this component keeps just whether the sheet is open. The empty string stands for no filter
 * throughout: in the prop, in the sheet's first option and in what `onChange` reports.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { SelectSheet } from '@/ui/forms/SelectSheet';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface YearFilterProps {
  years: string[];
  /** '' for all years. */
  year: string;
  /**
   * Receives the key of the picked option, so choosing 'All Years' passes '' and clears the
   * filter.
   */
  onChange: (year: string) => void;
}

export function YearFilter({ years, year, onChange }: YearFilterProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const [open, setOpen] = useState(false);
  // The same name serves as the text's tone and as a key of the theme for the icons, so it must
  // exist in both.
  const tone = year ? 'onPrimary' : 'ink';
  return (
    <>
      <Touchable onPress={() => setOpen(true)} style={[styles.button, !!year && styles.active]}>
        <Icon name="calendar-outline" size={16} color={theme[tone]} />
        <Text variant="label" weight="700" tone={tone}>
          {year || 'Year'}
        </Text>
        <Icon name="chevron-down" size={14} color={theme[tone]} />
      </Touchable>
      <SelectSheet
        visible={open}
        title="Filter by Year"
        options={[{ key: '', label: 'All Years' }, ...years.map((key) => ({ key, label: key }))]}
        value={year}
        onChange={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * `active` comes after `button` in the style list and overrides its border and background colours.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      paddingHorizontal: 10,
      borderRadius: 13,
      borderWidth: 1.3,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    active: { borderColor: t.primary, backgroundColor: t.primary },
  });

/*
 * Lists the HUB_ROWS that the 'exhibition' module offers, each drawn by EntryRow with a tint taken
 * from the theme's primary colour.
 */
import { darken } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { EntryRow, MenuScreen, useIsOffered } from './Menu';
import { HUB_ROWS } from './rows';

/** The menu of the trade-fair tools. */
export function ExhibitionHubScreen() {
  const { primary } = lightCardTheme(useTheme());
  const rows = HUB_ROWS.filter(useIsOffered('exhibition'));
  const shade = (amount: number) => darken(primary, amount);
  // The colours repeat after six rows, so the seventh is primary again. Positions count offered
  // rows, so hiding one shifts the tints below it.
  const tints = [primary, shade(0.42), shade(0.55), shade(0.18), '#1a1a1a', shade(0.3)];
  return (
    <MenuScreen title="Exhibition" subtitle="Counter · stock · documents" top={14}>
      {rows.map((entry, index) => (
        <EntryRow key={entry.key} entry={entry} tint={tints[index % tints.length]} />
      ))}
    </MenuScreen>
  );
}

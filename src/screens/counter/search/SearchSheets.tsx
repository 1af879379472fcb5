import { useStore } from '@/lib/store';
import { scanProfile, TagScanner } from '@/screens/scanning';
import { useTheme } from '@/theme/current';

import { FilterSheet } from './FilterSheet';
import { scanHandlers } from './scanLookup';
import { useCounter } from '../counter';

/** The filter sheet and the tag scanner, which the search row opens. */
export function SearchSheets() {
  const { gold } = useTheme();
  const counter = useCounter();
  const { sheets } = counter;
  const { filters, scanner } = useStore(sheets);
  const closeScanner = () => sheets.patch({ scanner: false });
  const { resolveScan, confirmScan, searchForCode } = scanHandlers(counter, closeScanner);
  return (
    <>
      <FilterSheet visible={filters} onClose={() => sheets.patch({ filters: false })} />
      <TagScanner
        visible={scanner}
        onClose={() => {
          closeScanner();
          // A scan's lookup has replaced the results of the typed search.
          counter.search.repeat();
        }}
        resolve={resolveScan}
        onConfirm={confirmScan}
        onUseCode={searchForCode}
        accent={gold}
        confirmLabel="Add to list"
        strict={scanProfile()}
      />
    </>
  );
}

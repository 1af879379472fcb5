import { useStore } from '@/lib/store';
import { scanProfile, TagScanner } from '@/screens/scanning';
import { useTheme } from '@/theme/current';

import { useCounter } from '../counter';
import { FilterSheet } from './FilterSheet';
import { scanHandlers } from './scanLookup';

/** What the search row opens. */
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
          // A lookup has put its own results in their place.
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

/*
 * Offers the sort orders that `sortsFor` returns for the given permissions and passes the other
 * props on to the select sheet unchanged.
 */
import { SelectSheet } from '@/ui/forms/SelectSheet';

import type { StockPermissions } from './filters';
import { sortsFor, type StockSort } from './query';

interface SortSheetProps {
  visible: boolean;
  allowed: StockPermissions;
  value: StockSort;
  onChange: (sort: StockSort) => void;
  onClose: () => void;
}

export function SortSheet({ allowed, ...props }: SortSheetProps) {
  return <SelectSheet title="Sort by" options={sortsFor(allowed)} {...props} />;
}

import { dockAiLabel } from '@/config/assistantName';
import { useShowPrice, type PieceActions } from '@/screens/catalogue';

import { HomeRail } from './HomeRail';
import type { Suggestions } from './rails';

interface BuyingSuggestionsProps extends Suggestions {
  a: PieceActions;
  pending: boolean;
}

/** What the customer is likely to buy next. The home tab's price switch doesn't apply here. */
export function BuyingSuggestions({ history, newArrivals, a, pending }: BuyingSuggestionsProps) {
  const rail = { icon: 'sparkles', a, pending, priceVisible: useShowPrice() } as const;
  return (
    <>
      <HomeRail title={`${dockAiLabel()} Suggestion`} items={history} {...rail} />
      <HomeRail title="New Arrivals in Your Style" items={newArrivals} {...rail} />
    </>
  );
}

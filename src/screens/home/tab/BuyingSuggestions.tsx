import { dockAiLabel } from '@/config/assistantName';
import { useShowPrice, type PieceActions } from '@/screens/catalogue';

import { HomeRail } from './HomeRail';
import type { Suggestions } from './rails';

interface BuyingSuggestionsProps extends Suggestions {
  a: PieceActions;
  pending: boolean;
}

/** What the customer is likely to buy next. The home tab's own price switch doesn't apply here. */
export function BuyingSuggestions({ history, newArrivals, ...props }: BuyingSuggestionsProps) {
  const rail = { ...props, priceVisible: useShowPrice() };
  return (
    <>
      <HomeRail title={`${dockAiLabel()} Suggestion`} icon="sparkles" items={history} {...rail} />
      <HomeRail title="New Arrivals in Your Style" icon="sparkles" items={newArrivals} {...rail} />
    </>
  );
}

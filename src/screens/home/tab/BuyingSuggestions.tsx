import { dockAiLabel } from '@/config/assistantName';
import type { PieceActions } from '@/screens/catalogue';

import { HomeRail } from './HomeRail';
import type { Suggestions } from './rails';

interface BuyingSuggestionsProps extends Suggestions {
  a: PieceActions;
  priceVisible: boolean;
  pending: boolean;
}

/** What the customer is likely to buy next. */
export function BuyingSuggestions({ history, newArrivals, ...rail }: BuyingSuggestionsProps) {
  return (
    <>
      <HomeRail title={`${dockAiLabel()} Suggestion`} icon="sparkles" items={history} {...rail} />
      <HomeRail title="New Arrivals in Your Style" icon="sparkles" items={newArrivals} {...rail} />
    </>
  );
}

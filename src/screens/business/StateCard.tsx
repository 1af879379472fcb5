import { FeedbackState } from '@/ui/FeedbackState';

import type { PageState } from './state';

export interface StateCardProps {
  state: PageState;
  /** Offers "Ask us to link it". */
  onRequest?: () => unknown;
  /** Offers "Try again". */
  onRetry?: () => unknown;
}

export function StateCard({ state, onRetry }: StateCardProps) {
  return <FeedbackState error title={state.title} message={state.message} onRetry={onRetry} />;
}

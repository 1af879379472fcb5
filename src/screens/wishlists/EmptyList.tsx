/*
 * Tells the user how to fill a wishlist without any pieces.
 */
import { FeedbackState } from '@/ui/feedback/FeedbackState';

export const EmptyList = () => (
  <FeedbackState
    icon="heart-outline"
    title="This wishlist is empty"
    message="Tap the heart on any piece to save it here."
  />
);

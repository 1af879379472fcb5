import { createStore } from '@/lib/store';

/** Set when "View" leads from a saved piece to the wishlist tab, which then shows the saved ones. */
export const opensSaved = createStore(false);

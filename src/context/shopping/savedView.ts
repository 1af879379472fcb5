import { createStore } from '@/lib/store';

/** Set by the toast's "View" link: the wishlist tab then opens on the saved pieces. */
export const opensSaved = createStore(false);

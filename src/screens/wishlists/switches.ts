/*
 * Turns the configuration's `wishlist` keys into one object of named controls, so that its users
 * need not know the keys.
 */
import { useConfig } from '@/context/app';
import { useCartEnabled } from '@/context/shopping/cart';
import { useShowPrice } from '@/screens/catalogue';

/** Which controls the configuration offers. */
export function useSwitches() {
  const { feat } = useConfig();
  // `cart` needs both this and its own key.
  const hasCart = useCartEnabled();
  const on = (key: string) => feat('wishlist', key);
  // `useShowPrice` is a hook, so nothing above may return early.
  return {
    prices: useShowPrice(on('wishlist_price')),
    summary: on('wishlist_summary_cards'),
    share: on('wishlist_share'),
    exportPdf: on('wishlist_export_pdf'),
    clear: on('wishlist_clear'),
    cart: hasCart && on('wishlist_move_to_cart'),
    bulk: on('wishlist_bulk_actions'),
    quotation: on('wishlist_quotation'),
    purchaseOrder: on('wishlist_po'),
    remarks: on('wishlist_remarks'),
    voiceNotes: on('wishlist_voice_notes'),
    attachments: on('wishlist_attachments'),
    remove: on('wishlist_remove_item'),
  };
}

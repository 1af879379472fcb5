import { useEffect, useEffectEvent, useState } from 'react';

import { mediaUrl } from '@/config/media';
import { getCart, useCartEnabled } from '@/context/shopping/cart';
import { useIsFocused, useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { showToast } from '@/ui/overlays/Toast';

import { orderAgainRequest, type OrderRecord } from '../order';

const OPEN_CART_MS = 700;

/** Puts an order's pieces into the cart or, without a cart, into a request to the showroom. */
export function useReorder(order: OrderRecord) {
  const nav = useNav();
  const switchTab = useTabSwitch();
  const hasCart = useCartEnabled();
  const isFocused = useIsFocused();
  const [added, setAdded] = useState(false);

  const openCart = useEffectEvent(() => {
    setAdded(false);
    if (isFocused) switchTab('cart');
  });
  useEffect(() => {
    if (!added) return;
    const timer = setTimeout(() => openCart(), OPEN_CART_MS);
    return () => clearTimeout(timer);
  }, [added]);

  function reorder() {
    if (!hasCart) return nav?.navigate('MyRequests', orderAgainRequest(order));
    for (const { id, name, price, qty, thumbnail } of order.lines) {
      getCart().add({ id, name, price, image: thumbnail && mediaUrl(thumbnail) }, qty || 1);
    }
    showToast('Items added to cart', { success: true, duration: 1700 });
    setAdded(true);
  }

  return { title: hasCart ? 'Reorder' : 'Order again', added, reorder };
}

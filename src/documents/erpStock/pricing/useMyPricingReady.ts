import { useEffect, useState } from 'react';

import { ensureMyPricing, getMyPricing, type MyPricing } from '@/net/erp/user';

/**
 * Loads the user's price rule; it is neutral until then. Pass it to the price functions, or the
 * compiler keeps the text that they returned first.
 */
export function useMyPricingReady(): MyPricing {
  const [pricing, setPricing] = useState(getMyPricing);
  useEffect(() => void ensureMyPricing().then(setPricing), []);
  return pricing;
}

import { useBizMenuOn } from '@/screens/business';

/**
 * Whether this customer's prices are the portal's. Private customers, whom it may serve too, have the
 * shop's, as on its cards.
 */
export const useHasTradePrices = useBizMenuOn;

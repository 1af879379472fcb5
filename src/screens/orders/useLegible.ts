import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

/** The status colours are made for light surfaces; this lightens one for a dark card. */
export function useLegible(): (colour: string) => string {
  const { dark, card } = useTheme();
  return (colour) => (dark ? legible(colour, card) : colour);
}

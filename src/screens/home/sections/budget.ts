import { asNumber } from '@/net/reading';

const UP_TO = /under|below|less|up to|sotto|fino/i;
const FROM = /over|above|more|from|oltre|sopra/i;

/** The shop's filter for a title such as "Under $500"; null when it names no plain prices. */
export function budgetOf(title: string) {
  const prices = (title.match(/\d[\d,.]*\w*/g) ?? []).map((text) => asNumber(text));
  const [first = 0, second = 0] = prices;
  if (!first || prices.length > 2) return null;
  if (prices.length === 2) return second > first ? { price_min: first, price_max: second } : null;
  return UP_TO.test(title) ? { price_max: first } : FROM.test(title) ? { price_min: first } : null;
}

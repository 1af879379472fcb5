import { dateText } from '@/lib/dates';
import { asFlag, asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';
import { groupNumber } from '@/theme/money';
import type { IconName } from '@/ui/Icon';

const ICONS = new Map<unknown, IconName>([
  ['earned', 'arrow-up-circle-outline'],
  ['redeemed', 'arrow-down-circle-outline'],
  ['expired', 'time-outline'],
  ['adjustment', 'options-outline'],
]);

const points = (value: unknown) => groupNumber(value, { indian: true });

export type PointsChange = ReturnType<typeof readChange>;

function readChange(value: unknown) {
  const row = asRecord(value);
  const isGain = asNumber(row.points_change) >= 0;
  return {
    icon: ICONS.get(row.change_type) ?? 'ellipse-outline',
    color: isGain ? '#16a34a' : '#b9542f',
    figure: `${isGain ? '+' : ''}${points(row.points_change)}`,
    text: asText(row.description) || asText(row.change_type),
    date: dateText(asText(row.created_at), 'dd MMM yyyy'),
  };
}

export type LoyaltyAccount = NonNullable<ReturnType<typeof readLoyalty>>;

/** Null when the programme doesn't run for this customer. */
export function readLoyalty(response: Fields) {
  if (!asFlag(response.enabled)) return null;
  const program = asRecord(response.program);
  const worth = asNumber(program.redeem_value_per_point);
  return {
    balance: points(response.balance),
    earned: points(response.earned),
    redeemed: points(response.redeemed),
    minimum: asText(program.min_redeem_points) || '0',
    worth: worth > 0 ? `1 point = ${worth} at checkout` : '',
    terms: asText(program.terms),
    history: asList(response.history, readChange),
  };
}

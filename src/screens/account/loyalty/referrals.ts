import { encodeComponent } from '@/lib/uri';
import { asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

type Money = (amount: number) => string;

export type ReferralInfo = ReturnType<typeof readReferrals>;
export type Referral = ReferralInfo['referrals'][number];
type Program = ReferralInfo['program'] | undefined;

const readProgram = (program: Fields) => ({
  isPercent: program.reward_type === 'percent' || program.reward_type === 'percentage',
  referee_reward: asNumber(program.referee_reward),
  referrer_reward: asNumber(program.referrer_reward),
  minOrder: asNumber(program.min_order_amount),
  terms: asText(program.terms),
});

export const readReferrals = (response: Fields) => ({
  code: asText(response.my_code),
  program: response.program ? readProgram(asRecord(response.program)) : null,
  referrals: asList(response.my_referrals, asRecord).map((row) => ({
    email: asText(row.referee_email),
    date: asText(row.created_at).slice(0, 10),
    reward: asNumber(row.reward_amount),
    status: asText(row.status),
  })),
});

function rewardLabel(program: Program, field: 'referee_reward' | 'referrer_reward', money: Money) {
  if (!program) return '';
  return program.isPercent ? `${program[field]}% off` : money(program[field]);
}

export function heroTexts(program: Program, storeName: string | undefined, money: Money) {
  const give = rewardLabel(program, 'referee_reward', money) || 'a reward';
  const get = rewardLabel(program, 'referrer_reward', money) || 'rewarded';
  const minimum = program && program.minOrder > 0 ? ` Min. order ${money(program.minOrder)}.` : '';
  return {
    title: `Give ${give}, get ${get}`,
    text: `Invite friends to ${storeName || 'our boutique'}.${minimum}`,
  };
}

export const invitation = (code: string, site: string) =>
  `Shop fine jewellery with me ✨ Use my code ${code} for a welcome reward on your first order.\n${site}?ref=${encodeComponent(code)}`;

/** Undefined for any other status, which takes the accent colour. */
export function statusColor(status: string) {
  if (/reward|complet|paid/i.test(status)) return '#16a34a';
  if (/order|purchas/i.test(status)) return '#1d4ed8';
  return /register/i.test(status) ? '#7c3aed' : undefined;
}

/*
 * Serves the points balance with its history, the referral programme and the instalment plans on
 * offer for an amount. The history is worked out from the customer's current points on each
 * request, and the earned and redeemed totals are summed from it, so these figures agree.
 * Referrals and plans come from the constant tables below, filtered by customer or by amount.
 */
import type { FastifyInstance } from 'fastify';

import { hoursAgo } from '../account/perUser';
import type { Customer } from '../data/people';
import { storefront } from '../router';
import type { ShopState } from '../state';

const REFERRAL_PROGRAM = {
  reward_type: 'amount',
  referee_reward: 50,
  referrer_reward: 75,
  min_order_amount: 1000,
  terms:
    "Rewards are credited once your friend's first order has been delivered. They can't be paid out or combined with other offers.",
};

/**
 * Each row holds an address, the age of the referral in days and its status. `as const` keeps the
 * rows as tuples, so they can be destructured with exact types.
 */
const FRIENDS = [
  ['nisha@kapadia.example', 3, 'Pending'],
  ['arjun@soni.example', 12, 'Registered'],
  ['meera@zaveri.example', 26, 'Ordered'],
  ['farah@merchant.example', 74, 'Rewarded'],
] as const;

/**
 * `from` is the smallest amount a plan accepts. A plan's position gives its `emi_id`, so
 * reordering the rows changes the ids.
 */
const PLANS = [
  { bank_name: 'Meridian Bank', tenure_months: 3, interest_rate: 0, fee: 0, from: 2500 },
  { bank_name: 'Meridian Bank', tenure_months: 6, interest_rate: 12, fee: 25, from: 2500 },
  { bank_name: 'Meridian Bank', tenure_months: 12, interest_rate: 13.5, fee: 25, from: 10_000 },
  { bank_name: 'Lotus Commercial Bank', tenure_months: 6, interest_rate: 0, fee: 60, from: 25_000 },
  {
    bank_name: 'Lotus Commercial Bank',
    tenure_months: 18,
    interest_rate: 14,
    fee: 60,
    from: 25_000,
  },
  { bank_name: 'Harbour Trust', tenure_months: 24, interest_rate: 11.75, fee: 120, from: 100_000 },
];

/**
 * Uses the annuity formula, which spreads interest so that each month's payment is equal. 30,000
 * over 6 months at 12% has a monthly rate of 0.01 and gives about 5,176.45.
 */
function instalment(amount: number, months: number, yearlyPercent: number) {
  const rate = yearlyPercent / 1200;
  // At a rate of zero the formula would divide zero by zero, so the amount is simply split.
  return rate ? (amount * rate) / (1 - (1 + rate) ** -months) : amount / months;
}

/** Changes that add up to the customer's balance, newest first. */
function pointsHistory(shop: ShopState, { points = 0 }: Customer) {
  const change = (
    days: number,
    change_type: string,
    points_change: number,
    description: string,
  ) => ({
    change_type,
    points_change,
    description,
    created_at: hoursAgo(shop, days * 24),
  });
  // The last four rows below add up to 940, so the first takes `points - 940`: a balance of 2,000
  // is 1060 - 500 + 100 - 60 + 1400. The threshold keeps that first row positive, and smaller
  // balances get a single row or none.
  if (points < 1000) return points ? [change(40, 'earned', points, 'Your first order')] : [];
  return [
    change(9, 'earned', points - 940, 'Bridal necklace set'),
    change(31, 'redeemed', -500, 'Applied to solitaire studs'),
    change(58, 'adjustment', 100, 'Anniversary bonus'),
    change(96, 'expired', -60, 'Unused for two years'),
    change(140, 'earned', 1400, 'Festive season order'),
  ];
}

/** Reward points, referrals and instalment plans. */
export function loyalty(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);

  own.get('/loyalty', ({ user }) => {
    const history = pointsHistory(shop, user);
    // Takes absolute values, so redeemed points are reported as a positive number. Adjustments and
    // expired points are in neither total, so earned minus redeemed need not equal the balance.
    const total = (type: string) =>
      history.reduce(
        (sum, row) => sum + (row.change_type === type ? Math.abs(row.points_change) : 0),
        0,
      );
    return {
      enabled: true,
      balance: user.points ?? 0,
      earned: total('earned'),
      redeemed: total('redeemed'),
      program: { redeem_value_per_point: 0.25, min_redeem_points: 500 },
      history,
    };
  });

  // Works without a signed-in user, who then gets no code and an empty list. Example friends
  // appear only for trade customers with points.
  open.get('/referrals', ({ user }) => ({
    program: REFERRAL_PROGRAM,
    my_code: user && `${user.firstname.toUpperCase() || 'GEM'}${user.id}`,
    my_referrals: (user?.points && user.trade ? FRIENDS : []).map(
      ([referee_email, days, status]) => ({
        referee_email,
        status,
        created_at: hoursAgo(shop, days * 24),
        reward_amount: status === 'Rewarded' ? REFERRAL_PROGRAM.referrer_reward : 0,
      }),
    ),
  }));

  open.get('/emi-options', ({ query }) => {
    const amount = Number(query.amount);
    const emi_options = PLANS.flatMap(({ from, fee, ...plan }, index) => {
      // Written as a negation so that a missing or malformed amount, which becomes NaN, gets no
      // plans; `amount < from` would let it through.
      if (!(amount >= from)) return [];
      const monthly = instalment(amount, plan.tenure_months, plan.interest_rate);
      // Multiplies the unrounded instalment, so rounding happens once: 5,176.45 a month for 6
      // months gives 31,059. The processing fee is not included.
      const total_payable = Math.round(monthly * plan.tenure_months);
      return {
        ...plan,
        emi_id: index + 1,
        no_cost: !plan.interest_rate,
        processing_fee: fee,
        monthly,
        total_payable,
      };
    });
    return { available: emi_options.length > 0, emi_options };
  });
}

import { expect, test } from 'vitest';

import { readBanks, typedAmount } from './emi';
import { heroTexts, invitation, readReferrals } from './referrals';

test.each([
  [undefined, 'Give a reward, get rewarded'],
  [
    { reward_type: 'percentage', referee_reward: '12.50', referrer_reward: 5 },
    'Give 12.5% off, get 5% off',
  ],
  [{ reward_type: 'amount', referee_reward: 500 }, 'Give ₹500, get ₹0'],
])('words the programme %j', (program, title) => {
  expect(heroTexts(readReferrals({ program }).program, '', (amount) => `₹${amount}`).title).toBe(
    title,
  );
});

test('the invitation encodes the code in its link only', () => {
  expect(invitation('A&B 1', 'https://house.example')).toMatch(
    /code A&B 1 .*\nhttps:\/\/house.example\?ref=A%26B%201$/,
  );
});

test('plans are grouped by bank in the order of appearance, and only when available', () => {
  const emi_options = ['B', 'A', 'B'].map((bank_name) => ({ bank_name }));
  const banks = readBanks({ available: true, emi_options });
  expect(banks.map(({ name, plans }) => [name, plans.length])).toEqual([
    ['B', 2],
    ['A', 1],
  ]);
  expect(readBanks({ emi_options })).toEqual([]);
});

test.each<[string, number | null, number?]>([
  ['', null],
  ['999.9', null],
  ['1000', 1000],
  ['1500.5', 1501],
  ['50.000', 50_000],
  ['1,250,000', 1_250_000],
  ['1.500,50', 1501],
  ['x', null],
  ['1,00,000', 1157.4074, 86.4],
  ['50,000', 578.7037, 86.4],
  ['600', 51_840, 1 / 86.4],
])('the typed amount "%s" counts as %j', (text, amount, factor = 1) => {
  expect(typedAmount(text, factor)).toBe(amount);
});

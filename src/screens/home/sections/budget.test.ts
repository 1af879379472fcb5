/*
 * Checks which titles yield a price filter, Indian digit grouping included, and which yield null
 * instead of a wrong amount.
 */
import { expect, test } from 'vitest';

import { budgetOf } from './budget';

test.each([
  ['Under $500', { price_max: 500 }],
  ['Fino a € 1,000', { price_max: 1000 }],
  ['Over ₹1,00,000', { price_min: 100000 }],
  ['$500 – $2,500', { price_min: 500, price_max: 2500 }],
  ['Under ₹50k', null],
  ['Under € 1.000,00', null],
  ['For a birthday', null],
])('the budget of %j', (title, budget) => expect(budgetOf(title)).toEqual(budget));

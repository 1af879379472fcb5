/*
 * Checks how configured tab keys become the two sides of the dock, written as "left | right", and
 * which name the assistant gets.
 */
import { describe, expect, it } from 'vitest';

import { dockAiLabel } from '@/config/assistantName';

import { dockSides } from './items';

/**
 * Labels are empty so that the dock's own apply; only "more" brings a custom one.
 */
const tabs = (keys: string) =>
  keys ? keys.split(' ').map((key) => ({ key, label: key === 'more' ? 'All else' : '' })) : [];

describe('the dock', () => {
  // "Shop" is dropped because keys match by exact case. An unknown key alone leaves both sides
  // empty, while no keys at all bring the default tabs.
  it.each([
    ['home shop orders wishlist', false, 'Home Collection | Orders Wishlist'],
    ['home shop orders wishlist', true, 'Home Collection | Orders'],
    ['home Shop more account', true, 'Home All else | Account'],
    ['home', true, 'Home | '],
    ['home shop orders wishlist account', false, 'Home Collection | Orders Wishlist'],
    ['blog', false, ' | '],
    ['', true, 'Home Collection | Orders'],
  ])('of "%s", with contact: %s', (keys, withContact, expected) => {
    const { left, right } = dockSides(tabs(keys), withContact);
    const names = [left, right].map((side) => side.map(({ label }) => label).join(' '));
    expect(names.join(' | ')).toBe(expected);
  });

  it('names the assistant after the firm', () => {
    expect(['qz', 'VELMORA', 'HLC', 'ACME'].map(dockAiLabel)).toEqual([
      'QUENZA AI',
      'RZ AI',
      'HALC AI',
      'Store AI',
    ]);
  });
});

/*
 * Checks that damaged responses are reduced to usable suggestions, that failed ones give null, and
 * that termOf prefers the term to the name.
 */
import { describe, expect, it } from 'vitest';

import { isEmptySet, normalizeSuggestions, termOf } from './suggestions';

describe('suggestions', () => {
  it('drops the malformed parts of a response', () => {
    const set = normalizeSuggestions({
      total: '-4',
      designs: [{ id: 7, design_code: 1234, item_code: 'IT-1', pieces: '3' }, null, ['x'], 'y'],
      categories: [{ name: 'Rings', count: 'many', group: 'categories', key: 12 }],
      terms: 'none',
    })!;
    expect(set.total).toBe(0);
    // Only the object survives out of four entries. Its numeric design code becomes '', whereas
    // the numeric key 12 below becomes '12', as codes must be strings and keys may be numbers.
    expect(set.designs).toEqual([
      expect.objectContaining({ id: 7, design_code: '', item_code: 'IT-1', pieces: 3 }),
    ]);
    expect(set.categories[0]).toMatchObject({ count: 0, group: 'categories', key: '12' });
    expect(set.terms).toEqual([]);
    expect(isEmptySet(set)).toBe(false);
  });

  it.each([undefined, null, [], 'text', { success: false }, { error: 'no' }, { _status: 502 }])(
    'returns null for %j',
    (response) => expect(normalizeSuggestions(response)).toBeNull(),
  );

  it('searches for the term, or else for the name', () => {
    const { gemstones } = normalizeSuggestions({
      gemstones: [{ name: 'Ruby' }, { name: 'Ruby', term: 'burma ruby' }],
    })!;
    expect(gemstones.map(termOf)).toEqual(['Ruby', 'burma ruby']);
  });
});

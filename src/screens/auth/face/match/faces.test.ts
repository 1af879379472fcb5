/*
 * Checks the matching rule with made-up faces that differ in one descriptor value, so 0.39 falls
 * under the limit of 0.4 and 0.41 over it.
 */
import { expect, it } from 'vitest';

import { readFaces, showSamePerson } from './faces';

/** A face whose description is at this distance from that of person 0. */
const face = (person: number, size = 0.4, score = 0.8, quarters = 0) => ({
  quarters,
  score,
  size,
  descriptor: [person, ...Array<number>(127).fill(0)],
});
const photo = (...faces: object[]) => readFaces(faces);

// In the sideways case each rotation has one candidate, and the score of 0.9 beats 0.5 despite the
// smaller size.
it.each([
  ['the same face', photo(face(0.39)), true],
  ['somebody alike', photo(face(0.41)), false],
  ['a bystander who shows more clearly', photo(face(0), face(1, 0.05, 0.99)), true],
  ['the person as the bystander', photo(face(1), face(0, 0.05, 0.99)), false],
  ['a photo on its side', photo(face(1, 0.5, 0.5), face(0, 0.4, 0.9, 1)), true],
  ['no face', photo(), false],
  ['an unreadable face', photo({ ...face(0), descriptor: [0] }, { descriptor: 'x' }), false],
])('%s', (_, other, isSame) => {
  expect(showSamePerson([photo(face(0)), other])).toBe(isSame);
});

import { describe, expect, it } from 'vitest';

import { nextRoute } from './nextRoute';
import { headingWords, readSlides } from './onboarding';

describe('where a launch goes', () => {
  const launch = {
    mode: 'storefront',
    wantsOnboarding: true,
    seenOnboarding: true,
    loginRequired: true,
    isAuthed: false,
  };
  it.each([
    ['a first launch', { seenOnboarding: false, isAuthed: true }, 'Onboarding'],
    [
      'one that the firm introduces to nobody',
      { seenOnboarding: false, wantsOnboarding: false },
      'Login',
    ],
    ['nobody signed in', {}, 'Login'],
    ['a known person', { isAuthed: true }, 'Main'],
    ['an open shop', { loginRequired: false }, 'Main'],
    ['the workplace', { mode: 'hrms' }, 'HrmPortal'],
  ])('%s', (_, change, route) => {
    expect(nextRoute({ ...launch, ...change })).toBe(route);
  });
});

it.each([
  ['  Welcome  to Velmora Trade', 'Velmora ', 'Trade'],
  ['welcome to', 'welcome ', 'to'],
  ['App', '', 'App'],
  ['', 'Q&V Customer ', 'Portal'],
])('the heading "%s"', (text, first, last) => {
  expect(headingWords(text)).toEqual({ first, last });
});

it('shows three slides at most, and ours where the server sends none', () => {
  expect(readSlides(Array(5).fill({ title: 'A', icon: 'x' }))).toHaveLength(3);
  expect(readSlides('none')[2]).toMatchObject({ icon: 'headset', title: 'Dedicated Support' });
  expect(readSlides([{}])).toEqual([{ icon: 'diamond-stone', title: '', subtitle: '' }]);
});

/*
 * Pins the launch rules and the text helpers with tables of cases, calling the plain functions
 * without rendering a screen.
 */
import { describe, expect, it } from 'vitest';

import { nextRoute, startPortal } from './nextRoute';
import { headingWords, readSlides } from './onboarding';

describe('nextRoute', () => {
  // A signed-out user who has seen the introduction; each row overrides only what it names.
  const launch = {
    mode: 'storefront',
    onboardingEnabled: true,
    seenOnboarding: true,
    loginRequired: true,
    isAuthed: false,
  };
  it.each([
    ['a first launch', { seenOnboarding: false, isAuthed: true }, 'Onboarding'],
    [
      'a first launch with onboarding disabled',
      { seenOnboarding: false, onboardingEnabled: false },
      'Login',
    ],
    ['signed out', {}, 'Login'],
    ['signed in', { isAuthed: true }, 'Main'],
    ['login not required', { loginRequired: false }, 'Main'],
    ['the workplace app', { mode: 'hrms' }, 'HrmPortal'],
  ])('%s', (_, change, route) => {
    expect(nextRoute({ ...launch, ...change })).toBe(route);
  });
});

// `erp=0` shows that only the value 1 counts. The fourth row shows the query beating the hostname,
// and the list's order beating the query's.
it.each([
  ['storefront', undefined, undefined],
  ['storefront', { hostname: 'shop.test', search: '?erp=0&dev=erp' }, undefined],
  ['storefront', { hostname: 'hrms.shop.test' }, 'HrmPortal'],
  ['storefront', { hostname: 'hrms.shop.test', search: '?rider=1&erp=1' }, 'ErpPortal'],
  ['onboarding', { search: '?erp=1' }, 'OnboardingPortal'],
])('starts the %s app at %j in the portal %s', (mode, page, portal) => {
  expect(startPortal(mode, page)).toBe(portal);
});

// "welcome to" stays whole, because the prefix is dropped only when whitespace follows it.
it.each([
  ['  Welcome  to Velmora Trade', 'Velmora ', 'Trade'],
  ['welcome to', 'welcome ', 'to'],
  ['App', '', 'App'],
  ['', 'Q&V Customer ', 'Portal'],
])('splits the heading "%s"', (text, first, last) => {
  expect(headingWords(text)).toEqual({ first, last });
});

it('shows three slides at most, and the defaults when the server sends none', () => {
  expect(readSlides(Array(5).fill({ title: 'A', icon: 'x' }))).toHaveLength(3);
  expect(readSlides('none')[2]).toMatchObject({ icon: 'headset', title: 'Dedicated Support' });
  // An empty record still counts as a slide, so the defaults stay out and only the icon is filled
  // in.
  expect(readSlides([{}])).toEqual([{ icon: 'diamond-stone', title: '', subtitle: '' }]);
});

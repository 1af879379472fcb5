/*
 * Checks two rules for access data: how presses cycle a screen's override, and how an edited group
 * is merged with a newer copy of it.
 */
import { expect, it } from 'vitest';

import { cycleOverride, isEnabled, readGroup, readUserScreens, withLatest } from './access';

it.each([
  [true, [true, true, false, true]],
  [false, [false, true, false, false]],
])('presses force a screen on, then off, then follow the group (%s) again', (from_group, shown) => {
  let record = readUserScreens(1, { groups: [{ screens: [{ key: 'Compare', from_group }] }] });
  const press = () => {
    // Taken before the press, so each result is the state that the press found. With the group on:
    // on, forced on, forced off, on again.
    const [screen] = record.sections[0]!.screens;
    record = cycleOverride(record, 'Compare');
    return isEnabled(screen!, false);
  };
  expect(shown.map(press)).toEqual(shown);
});

it('a group keeps what a colleague has changed since it was opened', () => {
  const opened = readGroup({ id: 1, name: 'Overseas', screens: ['Compare', 'Orders'] });
  // This edit drops Compare and adds Rewards. The colleague dropped Orders, added Main and renamed
  // the group, so Main and Rewards remain under the new name.
  const edited = { ...opened, screens: ['Orders', 'Rewards'] };
  const latest = readGroup({ id: 1, name: 'Abroad', screens: ['Compare', 'Main'] });
  expect(withLatest(edited, latest)).toMatchObject({
    name: 'Abroad',
    screens: ['Main', 'Rewards'],
  });
});

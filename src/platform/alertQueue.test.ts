import { expect, test } from 'vitest';

import { createAlertQueue, type Alert } from './alertQueue';
import type { AlertButton } from './types';

function phone() {
  const shown: { alert: Alert; choose: (button?: AlertButton) => void }[] = [];
  const queue = createAlertQueue((alert, choose) => shown.push({ alert, choose }));
  return { queue, shown, titles: () => shown.map(({ alert }) => alert.title) };
}

test('alerts wait their turn, also those that an answer brings up', () => {
  const { queue, shown, titles } = phone();
  queue.add('first', '', [{ text: 'OK', onPress: () => queue.add('third') }]);
  queue.add('second');
  expect(titles()).toEqual(['first']);
  shown[0]?.choose(shown[0].alert.buttons[0]);
  expect(titles()).toEqual(['first', 'second']);
  shown[1]?.choose();
  expect(titles()).toEqual(['first', 'second', 'third']);
});

test('a failing answer holds up nobody', () => {
  const { queue, shown, titles } = phone();
  const fail = () => {
    throw new Error('no');
  };
  queue.add('first', '', [{ text: 'OK', onPress: fail }]);
  queue.add('second');
  expect(() => shown[0]?.choose(shown[0].alert.buttons[0])).toThrow('no');
  expect(titles()).toEqual(['first', 'second']);
});

test('an alert that is shown again is answered once', () => {
  const { queue, shown, titles } = phone();
  const answers: string[] = [];
  queue.add('first', '', [{ text: 'OK', onPress: () => answers.push('OK') }]);
  queue.add('second');
  queue.showAgain();
  // The phone takes the first showing away, which looks like leaving it.
  shown[0]?.choose(shown[0].alert.leave);
  expect([titles(), answers]).toEqual([['first', 'first'], []]);
  shown[1]?.choose(shown[1].alert.leave);
  expect([titles(), answers]).toEqual([['first', 'first', 'second'], ['OK']]);
});

test.each<[string, AlertButton[], string | undefined]>([
  ['no button of its own', [], 'OK'],
  ['a cancel button', [{ text: 'Yes' }, { text: 'No', style: 'cancel' }], 'No'],
  ['a choice that has to be made', [{ text: 'Left' }, { text: 'Right' }], undefined],
])('how an alert is left with %s', (_, buttons, leave) => {
  const { queue, shown } = phone();
  queue.add('first', '', buttons);
  expect(shown[0]?.alert.leave?.text).toBe(leave);
});

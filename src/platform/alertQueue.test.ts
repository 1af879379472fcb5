/*
 * Runs the alert queue against a fake presenter that records each alert with its `choose`
 * callback, so a test plays the user by calling `choose` on a recorded entry. Titles are recorded
 * in the order of display, and a repeated title means the same alert was presented again.
 */
import { expect, test, vi } from 'vitest';

import { createAlertQueue, DOUBLE_TAP_MS, type Alert } from './alertQueue';
import type { AlertButton } from './types';

/**
 * Left out, `showsUnreadAgain` falls back to false, so the answers these tests give at once still
 * count.
 */
function setup(showsUnreadAgain?: boolean) {
  const shown: { alert: Alert; choose: (button?: AlertButton) => void }[] = [];
  const queue = createAlertQueue(
    (alert, choose) => shown.push({ alert, choose }),
    showsUnreadAgain,
  );
  return { queue, shown, titles: () => shown.map(({ alert }) => alert.title) };
}

test('alerts are queued, including those added by a button handler', () => {
  const { queue, shown, titles } = setup();
  queue.add('first', '', [{ text: 'OK', onPress: () => queue.add('third') }]);
  queue.add('second');
  expect(titles()).toEqual(['first']);
  // Answering shows 'second' before the handler runs, so 'third' joins a queue that isn't empty
  // and waits its turn.
  shown[0]?.choose(shown[0].alert.buttons[0]);
  expect(titles()).toEqual(['first', 'second']);
  shown[1]?.choose();
  expect(titles()).toEqual(['first', 'second', 'third']);
});

test('a throwing button handler does not block the queue', () => {
  const { queue, shown, titles } = setup();
  const fail = () => {
    throw new Error('no');
  };
  queue.add('first', '', [{ text: 'OK', onPress: fail }]);
  queue.add('second');
  // The error still reaches the caller, but by then the queue has already moved on to 'second'.
  expect(() => shown[0]?.choose(shown[0].alert.buttons[0])).toThrow('no');
  expect(titles()).toEqual(['first', 'second']);
});

test('an alert that is shown again resolves only once', () => {
  const { queue, shown, titles } = setup();
  const pressed: string[] = [];
  queue.add('first', '', [{ text: 'OK', onPress: () => pressed.push('OK') }]);
  queue.add('second');
  // Presents 'first' under a new id, which makes the earlier `choose` stale: calling it neither
  // presses OK nor advances the queue.
  queue.showAgain();
  // Android removes the first dialog, which is reported as a dismissal.
  shown[0]?.choose(shown[0].alert.dismissButton);
  expect([titles(), pressed]).toEqual([['first', 'first'], []]);
  shown[1]?.choose(shown[1].alert.dismissButton);
  expect([titles(), pressed]).toEqual([['first', 'first', 'second'], ['OK']]);
});

test('an alert that a double tap has closed unread is shown again', () => {
  vi.useFakeTimers();
  const { queue, shown, titles } = setup(true);
  const onPress = vi.fn();
  queue.add('Delete it?', '', [{ text: 'Delete', onPress }]);
  // The fake clock stands still, so this answer comes 0 ms after showing. Advancing it by exactly
  // `DOUBLE_TAP_MS` is enough for the next one, as the limit itself counts as read.
  shown[0]?.choose(shown[0].alert.buttons[0]);
  expect(titles()).toEqual(['Delete it?', 'Delete it?']);
  expect(onPress).not.toHaveBeenCalled();
  vi.advanceTimersByTime(DOUBLE_TAP_MS);
  shown[1]?.choose(shown[1].alert.buttons[0]);
  expect(onPress).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

test.each<[string, AlertButton[], string | undefined]>([
  ['no button of its own', [], 'OK'],
  ['a cancel button', [{ text: 'Yes' }, { text: 'No', style: 'cancel' }], 'No'],
  ['a choice that has to be made', [{ text: 'Left' }, { text: 'Right' }], undefined],
])('the dismiss button of an alert with %s', (_, buttons, dismissButton) => {
  const { queue, shown } = setup();
  queue.add('first', '', buttons);
  expect(shown[0]?.alert.dismissButton?.text).toBe(dismissButton);
});

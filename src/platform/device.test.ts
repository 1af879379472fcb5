import { beforeEach, expect, test, vi } from 'vitest';

import { showAlert } from './alerts';
import { isForeground } from './appState';
import { onBackKey } from './backKey';
import { confirm } from './confirm';
import { resetDevice } from './device';
import { canOpenLink, launchLink, onLink, openLink } from './links';
import {
  askPermission,
  cancelReminder,
  launchTap,
  onReceived,
  onTapped,
  permission,
  scheduledReminders,
  scheduleReminder,
} from './notifications';
import { shareFile, shareText } from './share';
import { keyValue } from './store';

const asked = (service: string) => __device.log.filter((call) => call.service === service);

beforeEach(() => {
  globalThis.__deviceStart = undefined;
  resetDevice();
});

test('keeps a record of what was asked, and answers once as planned', async () => {
  __device.answer('links', 'open', { error: 'no app for it' });
  expect([await openLink('tel:1'), await openLink('tel:2')]).toEqual([false, true]);
  __device.answer('links', 'can', false);
  expect([await canOpenLink('tel:3'), await canOpenLink('tel:3')]).toEqual([false, true]);
  expect(asked('links')).toEqual([
    { service: 'links', action: 'open', url: 'tel:1' },
    { service: 'links', action: 'open', url: 'tel:2' },
  ]);

  __device.answer('share', 'file', false);
  expect(await shareText('Ring 12')).toBe(true);
  expect(await shareFile({ uri: 'blob:1', name: 'a.pdf', mime: 'application/pdf' })).toBe(false);
  expect(asked('share')).toMatchObject([{ message: 'Ring 12' }, { name: 'a.pdf' }]);
});

test('starts as the page left it', async () => {
  globalThis.__deviceStart = {
    storage: { qv_lang: 'hi' },
    answers: [['notifications', 'permission', 'denied']],
    launch: { link: 'qv-customer://switch?t=1', notice: { screen: 'Product', id: 12 } },
  };
  resetDevice();
  expect(__device.read('qv_lang')).toBe('hi');
  expect(await keyValue.getItem('qv_lang')).toBe('hi');
  expect(await launchLink()).toBe('qv-customer://switch?t=1');
  expect(await launchTap()).toMatchObject({ data: { screen: 'Product', id: 12 } });
  expect(await askPermission()).toBe('denied');
});

test('things happen to the app', () => {
  const heard: unknown[] = [];
  const stop = [
    onLink((url) => heard.push(url)),
    onReceived(({ data }) => heard.push(data)),
    onTapped(({ data }) => heard.push(data)),
  ];
  __device.emit('links', 'url', { url: 'qv-customer://a' });
  __device.emit('notifications', 'received', { id: 1 });
  __device.emit('notifications', 'tapped', { id: 2 });
  stop.forEach((end) => end());
  __device.emit('links', 'url', { url: 'qv-customer://b' });
  expect(heard).toEqual(['qv-customer://a', { id: 1 }, { id: 2 }]);

  __device.emit('app', 'background');
  expect(isForeground()).toBe(false);
  __device.emit('app', 'foreground');
  expect(isForeground()).toBe(true);
});

test('the newest listener handles the back key', () => {
  const heard: string[] = [];
  const listen = (name: string, handles: boolean) =>
    onBackKey(() => Boolean(heard.push(name)) && handles);
  const stops = [listen('page', true), listen('sheet', true), listen('passes it on', false)];
  __device.emit('keys', 'back');
  stops[1]?.();
  __device.emit('keys', 'back');
  expect(heard).toEqual(['passes it on', 'sheet', 'passes it on', 'page']);
});

test('a permission stays as it was given until it is asked anew', async () => {
  expect(await permission()).toBe('undetermined');
  expect([await askPermission(), await permission()]).toEqual(['granted', 'granted']);
  __device.answer('notifications', 'permission', 'denied');
  expect(await permission()).toBe('undetermined');
  expect([await askPermission(), await askPermission(), await permission()]).toEqual([
    'denied',
    'denied',
    'denied',
  ]);
});

test('a reminder is listed, comes in when it is due, and not once it is cancelled', async () => {
  vi.useFakeTimers({ now: new Date('2030-01-01T09:00:00Z') });
  const heard: unknown[] = [];
  const stop = onReceived(({ data }) => heard.push(data));
  const at = new Date('2030-01-01T09:50:00Z');
  const id = await scheduleReminder({ title: 'Soon', body: 'At ten', at, data: { apptId: 7 } });
  const other = await scheduleReminder({ title: 'Never', body: '', at });
  const inYears = new Date('2035-01-01');
  await scheduleReminder({ title: 'Far away', body: '', at: inYears });
  expect(await scheduledReminders()).toMatchObject([
    { id, data: { apptId: 7 } },
    { id: other },
    {},
  ]);
  await cancelReminder(other);
  await vi.advanceTimersByTimeAsync(3_600_000);
  stop();
  vi.useRealTimers();

  expect(heard).toEqual([{ title: 'Soon', body: 'At ten', apptId: 7 }]);
  expect(await scheduledReminders()).toMatchObject([{ title: 'Far away' }]);
  expect(asked('notifications')[0]).toMatchObject({ title: 'Soon', at: at.toISOString() });
});

test('alerts are answered by the text of a button, and left by their cancel button', async () => {
  __device.answer('alerts', 'show', 'Delete');
  const ask = () => confirm('Delete?', 'For good.', { yes: 'Delete', destructive: true });
  expect([await ask(), await ask()]).toEqual([true, false]);
  showAlert('Saved');
  expect(asked('alerts').at(-1)).toMatchObject({ title: 'Saved', buttons: ['OK'] });
});

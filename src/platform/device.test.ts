import { beforeEach, expect, test, vi } from 'vitest';

import { showAlert } from './alerts';
import { isForeground } from './appState';
import { onBackKey } from './backKey';
import { confirm } from './confirm';
import { resetDevice } from './device';
import { launchLink, onLink, openLink, openWebLink } from './links';
import {
  requestPermission,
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

const callsTo = (service: string) => __device.log.filter((call) => call.service === service);

beforeEach(() => {
  globalThis.__deviceStart = undefined;
  resetDevice();
});

test.each([
  [' HTTPS://shop.test/App.apk', 'https://shop.test/App.apk', true],
  ['market://details?id=a', 'market://details?id=a', false],
  ['tel:+91123', 'tel:+91123', false],
  ['javascript:alert(1)//https://a', null, false],
  ['java\nscript:alert(1)', null, false],
  ['intent://scan#Intent;end', null, false],
  ['file:///data/data/app/db', null, false],
  ['content://contacts/1', null, false],
  ['data:text/html,x', null, false],
  ['//shop.test', null, false],
  ['', null, false],
])('the link %j opens as %s', async (url, opened, isWeb) => {
  expect(await openLink(url)).toBe(!!opened);
  expect(callsTo('links').map((call) => call.url)).toEqual(opened ? [opened] : []);
  expect(await openWebLink(url)).toBe(isWeb);
});

test('logs each call, and uses a queued reply once', async () => {
  __device.answer('links', 'open', { error: 'no app for it' });
  expect([await openLink('tel:1'), await openLink('tel:2')]).toEqual([false, true]);
  expect(callsTo('links')).toEqual([
    { service: 'links', action: 'open', url: 'tel:1' },
    { service: 'links', action: 'open', url: 'tel:2' },
  ]);

  __device.answer('share', 'file', false);
  expect(await shareText('Ring 12')).toBe(true);
  expect(await shareFile({ uri: 'blob:1', name: 'a.pdf', mime: 'application/pdf' })).toBe(false);
  expect(callsTo('share')).toMatchObject([{ message: 'Ring 12' }, { name: 'a.pdf' }]);
});

test('starts from __deviceStart', async () => {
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
  expect(await requestPermission()).toBe('denied');
});

test('emitted events reach their subscribers', () => {
  const received: unknown[] = [];
  const stop = [
    onLink((url) => received.push(url)),
    onReceived(({ data }) => received.push(data)),
    onTapped(({ data }) => received.push(data)),
  ];
  __device.emit('links', 'url', { url: 'qv-customer://a' });
  __device.emit('notifications', 'received', { id: 1 });
  __device.emit('notifications', 'tapped', { id: 2 });
  stop.forEach((unsubscribe) => unsubscribe());
  __device.emit('links', 'url', { url: 'qv-customer://b' });
  expect(received).toEqual(['qv-customer://a', { id: 1 }, { id: 2 }]);

  __device.emit('app', 'background');
  expect(isForeground()).toBe(false);
  __device.emit('app', 'foreground');
  expect(isForeground()).toBe(true);
});

test('the newest listener handles the back key', () => {
  const received: string[] = [];
  const listen = (name: string, handles: boolean) =>
    onBackKey(() => Boolean(received.push(name)) && handles);
  const stops = [listen('screen', true), listen('sheet', true), listen('passes it on', false)];
  __device.emit('keys', 'back');
  stops[1]?.();
  __device.emit('keys', 'back');
  expect(received).toEqual(['passes it on', 'sheet', 'passes it on', 'screen']);
});

test('a permission keeps its status until a new reply is queued', async () => {
  expect(await permission()).toBe('undetermined');
  expect([await requestPermission(), await permission()]).toEqual(['granted', 'granted']);
  __device.answer('notifications', 'permission', 'denied');
  expect(await permission()).toBe('undetermined');
  expect([await requestPermission(), await requestPermission(), await permission()]).toEqual([
    'denied',
    'denied',
    'denied',
  ]);
});

test('a reminder is listed and fires when due, unless cancelled', async () => {
  vi.useFakeTimers({ now: new Date('2030-01-01T09:00:00Z') });
  const received: unknown[] = [];
  const stop = onReceived(({ data }) => received.push(data));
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

  expect(received).toEqual([{ title: 'Soon', body: 'At ten', apptId: 7 }]);
  expect(await scheduledReminders()).toMatchObject([{ title: 'Far away' }]);
  expect(callsTo('notifications')[0]).toMatchObject({ title: 'Soon', at: at.toISOString() });
});

test('an alert presses the queued button, else its cancel button', async () => {
  __device.answer('alerts', 'show', 'Delete');
  const confirmDelete = () => confirm('Delete?', 'For good.', { yes: 'Delete', destructive: true });
  expect([await confirmDelete(), await confirmDelete()]).toEqual([true, false]);
  showAlert('Saved');
  expect(callsTo('alerts').at(-1)).toMatchObject({ title: 'Saved', buttons: ['OK'] });
});

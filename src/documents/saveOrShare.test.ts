import { beforeEach, expect, it } from 'vitest';

import { resetDevice } from '@/platform/device';

import { safeFileName, saveOrShare, type ShareOptions } from './saveOrShare';

type Answer = [service: string, action: string, reply: unknown];
const NO_FOLDER: Answer = ['files', 'folder', false];
const NO_VIEWER: Answer = ['files', 'open', { error: 'No activity' }];

beforeEach(resetDevice);

it.each<[ShareOptions, Answer[], string[], object]>([
  [{}, [], ['open'], { where: 'opened', filename: 'document.pdf' }],
  [{ askFolder: true, name: 'A/B' }, [], ['folder'], { where: 'saved', filename: 'A B.pdf' }],
  [{ askFolder: true }, [NO_FOLDER, NO_VIEWER], ['folder', 'open', 'file'], { where: 'shared' }],
  [
    { askFolder: true, preferShare: true, mimeType: 'text/csv' },
    [],
    ['file'],
    { filename: 'document.bin' },
  ],
  [{}, [NO_VIEWER, ['share', 'available', false]], ['open'], { ok: false, where: 'none' }],
  [
    { preferShare: true },
    [['share', 'file', { error: 'Busy' }]],
    ['file'],
    { ok: false, message: 'Could not open the share sheet: Busy' },
  ],
])('delivers with %j when the device answers %j', async (options, answers, calls, outcome) => {
  for (const answer of answers) __device.answer(...answer);
  expect(await saveOrShare('blob:file', options)).toMatchObject(outcome);
  expect(__device.log.map(({ action }) => action)).toEqual(calls);
});

it.each([
  ['a/b: \tc', 'a b c.pdf'],
  [' ? ', 'document.pdf'],
  ['50% off #2', '50% off #2.pdf'],
  ['x'.repeat(100), `${'x'.repeat(80)}.pdf`],
])('makes a file name of "%s"', (name, expected) => expect(safeFileName(name)).toBe(expected));

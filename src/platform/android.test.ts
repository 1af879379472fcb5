// The Android sides of the device services. Without the extension, an import gets the web shim.
import { AppState } from 'react-native';
import { expect, it, vi } from 'vitest';

/**
 * importActual passes over mocks of the module itself, while the Expo packages that it imports are
 * still replaced by the mocks below.
 */
const android = <Module>(name: string) => vi.importActual<Module>(`./${name}.ts`);

/**
 * Vitest lifts the vi.mock factories above the imports, so the state that they share with the
 * tests has to be created in vi.hoisted. What isn't picked out by name ends up in `native`, which
 * stands in for three Expo modules at once.
 */
const { rows, cached, player, audio, ...native } = vi.hoisted(() => ({
  rows: new Map<string, string>(),
  /** The cached files' URIs, with the time of their last change. */
  cached: new Map<string, number>(),
  player: { addListener: vi.fn(), play: vi.fn(), remove: vi.fn(), release: vi.fn() },
  audio: { requestRecordingPermissionsAsync: vi.fn(), stop: vi.fn() },
  launchImageLibraryAsync: vi.fn(),
  printAsync: vi.fn(),
  printToFileAsync: vi.fn(async () => ({ uri: 'file:///cache/Print/3f2a.pdf' })),
  shareAsync: vi.fn(),
}));

vi.mock('expo-audio', () => ({
  // Each call hands out the same player, so its mocks keep their calls from one test to the next.
  createAudioPlayer: () => player,
  requestRecordingPermissionsAsync: audio.requestRecordingPermissionsAsync,
  RecordingPresets: {},
  setAudioModeAsync: async () => {},
  AudioModule: {
    AudioRecorder: class {
      /**
       * The URI is set from the start, whether or not `stop` succeeds, so a URI alone doesn't
       * prove that a recording was finished.
       */
      uri = 'file:///cache/Audio/1.m4a';
      stop = audio.stop;
      prepareToRecordAsync() {}
      record() {}
      release() {}
    },
  },
}));
vi.mock('expo-image-picker', () => native);
vi.mock('expo-print', () => native);
vi.mock('expo-sharing', () => native);
// An in-memory file system over `cached`. One class serves as both Directory and File, because a
// path is nothing but its URI here.
vi.mock('expo-file-system', () => {
  class Path {
    uri: string;
    constructor(...parts: (string | Path)[]) {
      this.uri = parts.map((part) => (part instanceof Path ? part.uri : part)).join('/');
    }
    get name() {
      return this.uri.slice(this.uri.lastIndexOf('/') + 1);
    }
    get parentDirectory() {
      return new Path(this.uri.slice(0, this.uri.lastIndexOf('/')));
    }
    /**
     * Undefined for a directory, since `cached` has entries for files only.
     */
    get modificationTime() {
      return cached.get(this.uri);
    }
    /**
     * A directory exists as long as a cached file lies below it; there is no entry for an empty
     * one.
     */
    get exists() {
      return this.list().length > 0;
    }
    /**
     * Lists files at any depth, not just direct children. The slash after the URI keeps a folder
     * such as 'Camera2' out of the list for 'Camera'.
     */
    list() {
      return [...cached.keys()]
        .filter((uri) => uri.startsWith(`${this.uri}/`))
        .map((uri) => new Path(uri));
    }
    /**
     * Neither changes `cached`, so a test can check the path that a copy is given, but not the
     * copy itself.
     */
    create() {}
    copy() {}
    delete() {
      cached.delete(this.uri);
    }
  }
  return { Directory: Path, File: Path, Paths: { cache: new Path('file:///cache') } };
});
vi.mock('expo-sqlite/kv-store', () => {
  let isLocked = false;
  return {
    default: {
      // Fails while a bulk removal is running, and also for an empty name, which gives the tests a
      // write that fails at will.
      async setItem(name: string, value: string) {
        if (isLocked || !name) throw new Error('database is locked');
        rows.set(name, value);
      },
      async multiRemove(names: string[]) {
        isLocked = true;
        // Holds the lock until a later timer task, so that a write which doesn't wait for the
        // removal runs into it.
        await new Promise((resolve) => setTimeout(resolve));
        names.forEach((name) => rows.delete(name));
        isLocked = false;
      },
    },
  };
});

const alerts = () => __device.log.filter(({ service }) => service === 'alerts');

it('clears the photos and recordings of earlier runs', async () => {
  // The limit is exclusive: with 5, the times 1 and 4 in the media folders go and 5 stays. The PDF
  // is as old as the oldest photo, but stays because it lies outside those folders.
  const files = { 'Camera/old': 1, 'Audio/old': 4, 'Camera/new': 5, 'a.pdf': 1 };
  for (const [name, time] of Object.entries(files)) cached.set(`file:///cache/${name}`, time);
  const { deleteMediaBefore } = await android<typeof import('./files')>('files');
  await deleteMediaBefore(5);
  expect([...cached.keys()]).toEqual(['file:///cache/Camera/new', 'file:///cache/a.pdf']);
});

it('loses no write beside a bulk removal, nor after a failed write', async () => {
  const { keyValue } = await android<typeof import('./store')>('store');
  // All four calls start before any is awaited, so they overlap. The removal must come after the
  // first write, or 'cache' would remain in `rows`, and the failure of the third must not stop the
  // fourth.
  const results = await Promise.allSettled([
    keyValue.setItem('cache', '1'),
    keyValue.multiRemove(['cache']),
    keyValue.setItem('', 'fails'),
    keyValue.setItem('wishlist', '[7]'),
  ]);
  expect(results.map(({ status }) => status === 'fulfilled')).toEqual([true, true, false, true]);
  expect([...rows]).toEqual([['wishlist', '[7]']]);
});

// The first case calls the status listener that was added last, as if playback had ended; in the
// second, JSON.parse throws from within play().
it.each([
  ['ends', () => player.addListener.mock.lastCall?.[1]({ didJustFinish: true })],
  ['fails to start', () => JSON.parse('')],
])('releases the player of a sound that %s', async (_, play) => {
  const { playSound } = await android<typeof import('./sound')>('sound');
  // The player is shared by both cases, so without this the second would also count the release of
  // the first.
  player.release.mockClear();
  player.play.mockImplementation(play);
  await playSound(1);
  expect(player.release).toHaveBeenCalledOnce();
});

// The length in the header counts bytes: the first body has 12 of 4000, as '…' takes three in
// UTF-8, and the half image has 6 of 9. Without a length, a PDF is judged by its end marker. With
// a content encoding, the length is that of the packed data, so 3 bytes against 9 are no sign of a
// loss.
it.each([
  ['half a PDF', '%PDF-1.4 …', { 'content-length': '4000' }, false],
  ['half a PDF of unknown length', '%PDF-1.4 …', {}, false],
  ['a whole PDF of unknown length', '%PDF-1.4 … %%EOF\n', {}, true],
  ['half an image', 'ÿØÿ', { 'content-length': '9' }, false],
  ['a whole text', 'abc', { 'content-length': '3' }, true],
  ['a text that is still packed', 'abc', { 'content-length': '9', 'content-encoding': 'x' }, true],
])('a body that ends early is refused: %s', async (_, body, headers, isAccepted) => {
  const { readBody } = await android<typeof import('./files')>('files');
  const read = readBody(new Response(body, { headers }));
  // Turns the outcome into a boolean, so that one expectation covers both accepted and refused
  // bodies.
  expect(
    await read.then(
      () => true,
      () => false,
    ),
  ).toBe(isAccepted);
});

it('prints a label at its own size and in the same text size on every phone', async () => {
  const { openPrintDialog } = await android<typeof import('./print')>('print');
  await openPrintDialog({ html: '<p>', page: { width: 142, height: 71 } });
  const size = { width: 142, height: 71, textZoom: 100 };
  expect(native.printToFileAsync).toHaveBeenCalledWith(expect.objectContaining(size));
  // The URI is the one that the mocked printToFileAsync resolves with, so the dialog must get the
  // finished PDF. A page of 142 by 71 is wider than high, hence landscape.
  const file = { uri: 'file:///cache/Print/3f2a.pdf', orientation: 'landscape' };
  expect(native.printAsync).toHaveBeenCalledWith(file);
});

// A file whose name differs from the wanted one is shared from a folder named after the original,
// so that the receiver sees 'Bill 7.pdf'. One that already has the right name is shared from where
// it is.
it.each([
  ['Print/3f2a.pdf', 'Bill 7.pdf', 'shared/3f2a_pdf/Bill 7.pdf'],
  ['statement.csv', 'statement.csv', 'statement.csv'],
])('shares %s as %s', async (path, name, shared) => {
  const { openShareSheet } = await android<typeof import('./share')>('share');
  await openShareSheet({ uri: `file:///cache/${path}`, name, mime: 'application/pdf' });
  expect(native.shareAsync.mock.lastCall?.[0]).toBe(`file:///cache/${shared}`);
});

// Each row holds the asset's name and type, the options, and then the name and type to expect.
// Only the HEIC image changes its format.
it.each([
  ['a.heic', 'image/heic', { quality: 0.7, base64: true }, 'a.jpg', 'image/jpeg'],
  ['a.png', 'image/png', { quality: 0.7, base64: true }, 'a.png', 'image/png'],
  ['a.webp', 'image/webp', { quality: 1 }, 'a.webp', 'image/webp'],
])(
  'gives a picked image its own name, type and data: %s, %s, %j',
  async (fileName, mimeType, options, ...format) => {
    const { pickImage } = await android<typeof import('./imagePicker')>('imagePicker');
    // The asset carries different data in its URI and in `base64`, which shows the source of the
    // result: the URI for a PNG, the `base64` field for the others.
    native.launchImageLibraryAsync.mockResolvedValue({
      assets: [{ fileName, mimeType, uri: 'data:image/png;base64,UE5H', base64: 'SlBH' }],
    });
    const picked = await pickImage(options);
    expect([picked?.name, picked?.mime]).toEqual(format);
    expect(picked?.base64).toBe(mimeType === 'image/png' ? 'UE5H' : 'SlBH');
  },
);

it('returns every picked image, also from a picker that ignores the limit', async () => {
  const { pickImages } = await android<typeof import('./imagePicker')>('imagePicker');
  const asset = { fileName: 'a.jpg', mimeType: 'image/jpeg', uri: 'file:///a.jpg' };
  // One more than the limit of 6, and none may be dropped.
  native.launchImageLibraryAsync.mockResolvedValue({ assets: Array(7).fill(asset) });
  expect(await pickImages({ quality: 0.7, limit: 6 })).toHaveLength(7);
});

it('leads to the settings once Android no longer asks for a permission', async () => {
  const { requestMicrophonePermission } = await android<typeof import('./recorder')>('recorder');
  // Queues the answer to a single request, so each call below has to come before the request that
  // it is meant for.
  const refuse = (canAskAgain: boolean) =>
    audio.requestRecordingPermissionsAsync.mockResolvedValueOnce({ granted: false, canAskAgain });
  refuse(true);
  expect(await requestMicrophonePermission()).toBe(false);
  expect(alerts()).toEqual([]);
  refuse(false);
  expect(await requestMicrophonePermission()).toBe(false);
  // Matching an array also checks its length: the second refusal shows exactly one alert, and the
  // first has left none behind.
  expect(alerts()).toMatchObject([{ buttons: ['Not now', 'Open settings'] }]);
});

it('reports a recording that Android could not finish', async () => {
  const { startRecorder } = await android<typeof import('./recorder')>('recorder');
  const uri = 'file:///cache/Audio/1.m4a';
  audio.stop.mockResolvedValueOnce({ url: uri });
  expect(await (await startRecorder()).stop()).toMatchObject({ uri });
  // A result without a URL has to reject, although the recorder still has its URI.
  audio.stop.mockResolvedValueOnce({});
  await expect((await startRecorder()).stop()).rejects.toThrow(/could not be finished/);
});

it('lets Hermes forget the time zone before any listener learns that the app is back', async () => {
  // Has to come before the import, because the module adds its own listener while it loads.
  const subscribe = vi.spyOn(AppState, 'addEventListener');
  const { onForeground } = await android<typeof import('./appState')>('appState');

  // Hermes keeps the offsets of the 32 periods, of up to 19 days, that it used last.
  const period = (time: number) => Math.floor(time / (19 * 24 * 60 * 60_000));
  // Periods are numbered from 1970, so two times in the same 19 days share a number.
  const today = period(Date.now());
  let kept = [today];
  // Imitates that cache: a period that is read moves to the end of the list, and only the last 32
  // stay. Today's is gone once 32 others have been read.
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    const read = period(this.getTime());
    kept = [...kept.filter((other) => other !== read), read].slice(-32);
    return 0;
  });
  const keptOnReturn = vi.fn(() => kept.includes(today));
  onForeground(keptOnReturn);
  // Runs the listeners in the order in which they subscribed. Were the module's own not ahead of
  // `keptOnReturn`, today's period would still be in the list.
  for (const [, listener] of subscribe.mock.calls) listener('active');
  expect(keptOnReturn).toHaveReturnedWith(false);
});

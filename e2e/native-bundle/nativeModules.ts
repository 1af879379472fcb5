/** Mocks of the native modules that the app uses. */
import { fileModules, mockRecorder, type Files } from './files';
import { EventEmitter, NativeModule, SharedObject, SharedRef } from './sharedObjects';

/**
 * In density-independent pixels, unlike `window` below, which is in physical ones: 1080 / 2.75 ≈
 * 392 and 2200 / 2.75 = 800, the size of the safe area's `frame`. The top inset equals the status
 * bar's `HEIGHT`, so change these together.
 */
const insets = { top: 24, bottom: 16, left: 0, right: 0 };
const window = { width: 1080, height: 2200, scale: 2.75, fontScale: 1, densityDpi: 440 };
const Dimensions = { windowPhysicalPixels: window, screenPhysicalPixels: window };

/** What `getConstants()` returns, by module. */
const constants: Record<string, object> = {
  PlatformConstants: {
    Version: 34,
    Release: '14',
    reactNativeVersion: { major: 0, minor: 86, patch: 3 },
  },
  DeviceInfo: { Dimensions, isEdgeToEdge: true },
  SourceCode: { scriptURL: 'http://localhost/app.js' },
  I18nManager: { isRTL: false },
  StatusBarManager: { HEIGHT: 24 },
  AppState: { initialAppState: 'active' },
  RNCSafeAreaContext: {
    initialWindowMetrics: { insets, frame: { x: 0, y: 0, width: 392, height: 800 } },
  },
};

/**
 * Answers synchronously, before the native call returns, and uses only the first callback; an
 * error callback after it is ignored.
 */
const callsBackWith = (value: unknown) => (callback: (value: unknown) => void) => callback(value);

/**
 * Skips the first argument, the node, since every view gets the same box whatever its content.
 */
const callsBackWithBox =
  (...box: number[]) =>
  (_: unknown, callback: (...box: number[]) => void) =>
    callback(...box);

/** Animates nothing, but reports the end after the animation's duration. Loops never end. */
const animatedModule = {
  startAnimatingNode(
    ...[, , { frames, iterations }, end]: [
      unknown,
      unknown,
      { frames?: number[]; iterations?: number },
      (result: object) => void,
    ]
  ) {
    // With 30 `frames`, `end` runs after 30 * 16 = 480 ms; an animation without frames counts as
    // 12 of them, so 192 ms. With `iterations` at -1, `end` is never called.
    if (iterations !== -1) setTimeout(end, (frames?.length ?? 12) * 16, { finished: true });
  },
};

/** The methods whose results matter, by module. */
const methods: Record<string, object> = {
  PermissionsAndroid: { requestPermission: async () => 'granted' },
  NativeMicrotasksCxx: { queueMicrotask },
  NativeAnimatedModule: animatedModule,
  NativeAnimatedTurboModule: animatedModule,
  NativeDOMCxx: {
    linkRootNode: () => ({}),
    // Without a size, FlashList would take its rows for empty and load page after page.
    measureLayout: (
      ...[, , , onSuccess]: [unknown, unknown, unknown, (...box: number[]) => void]
    ) => onSuccess(0, 0, 392, 400),
    measure: callsBackWithBox(0, 0, 100, 50, 0, 0),
    measureInWindow: callsBackWithBox(0, 0, 100, 50),
  },
  Appearance: { getColorScheme: () => 'light' },
  AppState: { getCurrentAppState: callsBackWith({ app_state: 'active' }) },
  AccessibilityInfo: {
    isReduceMotionEnabled: callsBackWith(false),
    isTouchExplorationEnabled: callsBackWith(false),
  },
  IntentAndroid: { getInitialURL: async () => null, openURL: async () => true },
  ShareModule: { share: async () => ({ action: 'sharedAction' }) },
};

/**
 * What the app calls only for its effect, by module; `*` stands for all its methods. Whatever else
 * has no mock fails the test: the app might wait for its result, or catch the error of a missing one.
 */
const NO_OPS: Record<string, string> = {
  AccessibilityInfo: 'announceForAccessibility',
  Appearance: 'addListener removeListeners',
  BlobModule: 'addNetworkingHandler createFromParts',
  ExpoAudio: 'setAudioModeAsync',
  ExpoFontLoader: 'loadAsync',
  ExpoKeepAwake: 'activate deactivate',
  ExpoNotificationChannelManager: 'setNotificationChannelAsync',
  ExpoSQLite: 'ensureDatabasePathExistsAsync',
  ExpoSystemUI: 'setBackgroundColorAsync',
  NativeAnimatedModule: '*',
  NativeAnimatedTurboModule: '*',
  NativeDOMCxx: 'setNativeProps',
  // All flags are off.
  NativeReactNativeFeatureFlagsCxx: '*',
  RNGestureHandlerModule: '*',
  SoundManager: 'playTouchSound',
  StatusBarManager: '*',
  Vibration: '*',
  // Never connects, so the app polls.
  WebSocketModule: '*',
};

/**
 * Splitting the list makes this compare whole names, so a method that merely starts like a listed
 * one doesn't count. A module without an entry yields false.
 */
export const isNoOp = ({ module, method }: NativeCall) =>
  ['*', method].some((name) => NO_OPS[module]?.split(' ').includes(name));

/** Developer tools, and optional modules for which React Native has a fallback. */
const UNAVAILABLE =
  /^Ex|Performance|RedBox|LogBox|DevLoading|JSCHeap|Observer|DevTools|ExceptionsManager|Fantom|HeadlessJs|SegmentFetcher|IdleCallbacks|ViewTransition/;

/** A call of a native method that has no mock of its own. */
export interface NativeCall {
  module: string;
  method: string;
  args: unknown[];
}

/** Turns every method that `mock` lacks into a no-op that is logged and returns `result`. */
const withNoOps = (module: string, mock: object, calls: NativeCall[], result?: unknown) =>
  new Proxy(mock, {
    // `in` also finds inherited members, so what a mock gets from its class is used as it is and
    // not logged.
    get: (target, name) => {
      if (name in target) return Reflect.get(target, name, target);
      // These names are probed by the language or libraries rather than called as native methods.
      // If `then` were a function, awaiting a module would treat it as a promise and never finish.
      const isMethod =
        typeof name === 'string' &&
        !/^(then|toJSON|\$\$typeof|_.*|[a-z]*[mM]anifest.*)$/.test(name);
      if (!isMethod) return undefined;
      // Reading a method logs nothing; only calling it does. Every call returns the same `result`:
      // undefined for turbo modules, one resolved promise for Expo's.
      return (...args: unknown[]) => {
        calls.push({ module, method: name, args });
        return result;
      };
    },
  });

/** `own` are the mocks that belong to one app, by module. */
export function createTurboModuleProxy(calls: NativeCall[], own: Record<string, object>) {
  const modules = new Map<string, object>();
  return (name: string) => {
    // Comes before the mocks are looked up, so an entry in `own` can't bring back a name that
    // matches. Apart from `^Ex`, the alternatives match anywhere in the name.
    if (UNAVAILABLE.test(name)) return null;
    // Merged member by member: `own` wins over `methods`, and both can replace `getConstants`. An
    // app that mocks one method of a module keeps the shared mocks of its others.
    const mock = { getConstants: () => constants[name] ?? {}, ...methods[name], ...own[name] };
    // Only the first lookup's mock is kept, so later changes to `own` don't reach a module that
    // was already requested.
    if (!modules.has(name)) modules.set(name, withNoOps(name, mock, calls));
    return modules.get(name);
  };
}

class Player extends SharedObject {
  play() {}
  pause() {}
  remove() {}
}

class NativeResponse extends SharedObject {
  /**
   * A placeholder until `NativeRequest.start` replaces it. Until then the getters report status
   * 200 and the body reads as empty.
   */
  fetched = new Response();
  get status() {
    return this.fetched.status;
  }
  get ok() {
    return this.fetched.ok;
  }
  get _rawHeaders() {
    const headers: [string, string][] = [];
    this.fetched.headers.forEach((value, name) => headers.push([name, value]));
    return headers;
  }
  async text() {
    return (await this.#received()).toString();
  }
  /**
   * Copies the bytes because a small Buffer can be a slice of a larger shared pool, and its
   * `buffer` would then expose the whole pool instead of just the body.
   */
  async arrayBuffer() {
    return Uint8Array.from(await this.#received()).buffer;
  }
  /** As on Android, a connection that is lost halfway ends the body without an error. */
  async #received() {
    // The reader keeps its lock on the body, so `text` and `arrayBuffer` together can consume a
    // response only once.
    const chunks: Uint8Array[] = [];
    const reader = this.fetched.body?.getReader();
    // A failed read becomes undefined, which ends the loop below just as the regular end does,
    // where `value` is undefined. A response without a body gives no chunk at all, hence an empty
    // Buffer.
    const readChunk = () => reader?.read().catch(() => undefined);
    for (let chunk = await readChunk(); chunk?.value; chunk = await readChunk()) {
      chunks.push(chunk.value);
    }
    return Buffer.concat(chunks);
  }
}

/**
 * Writes its result into the response it was given rather than returning it, so the caller reads
 * status and body from that object once `start` has resolved.
 */
class NativeRequest extends SharedObject {
  #abort = new AbortController();
  constructor(private response: NativeResponse) {
    super();
  }
  /**
   * The signal covers the body, too. Before the headers arrive, `start` rejects; afterwards,
   * reading just stops and yields what has come so far. Cancelling before `start` makes its fetch
   * reject at once.
   */
  cancel() {
    this.#abort.abort();
  }
  async start(url: string, { method, headers }: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
    const { signal } = this.#abort;
    // Resolves as soon as the headers are there, while the body may still be arriving. If fetch
    // rejects, the placeholder response stays.
    this.response.fetched = await fetch(url, { method, headers, body, signal });
  }
}

/** Implements only the SQL statements that the key-value store runs. */
function mockSQLite(storage: Map<string, string>) {
  // `prepareAsync` sets `sql`, `runAsync` executes it against `storage` and queues the rows, and
  // the other methods take rows off that queue. A new run replaces whatever was left.
  class NativeStatement extends SharedObject {
    sql = '';
    #rows: unknown[][] = [];
    async runAsync(_: unknown, params: string[]) {
      // Parameters count by position, key first and then value, whatever they are called.
      // Statements with fewer of them get empty strings.
      const [key = '', value = ''] = Object.values(params);
      if (/^INSERT/.test(this.sql)) storage.set(key, value);
      if (/^DELETE/.test(this.sql)) storage.delete(key);
      const found = storage.get(key);
      // Each row is an array of its columns. With keys a and b stored, `SELECT key` queues [['a'],
      // ['b']]; `SELECT value` queues one row, or none for an unknown key. The schema version
      // always reads as 1.
      this.#rows = /^SELECT key/.test(this.sql)
        ? [...storage.keys()].map((name) => [name])
        : /^SELECT value/.test(this.sql) && found !== undefined
          ? [[found]]
          : /user_version/.test(this.sql)
            ? [[1]]
            : [];
      // The first row leaves the queue here, so `stepAsync` and `getAllAsync` deliver only the
      // rest: of the rows a, b and c, this returns a and they return b and c. Without rows it is
      // null.
      return { changes: 1, lastInsertRowId: 0, firstRowValues: this.#rows.shift() ?? null };
    }
    async stepAsync() {
      return this.#rows.shift() ?? null;
    }
    async getAllAsync() {
      return this.#rows.splice(0);
    }
    async getColumnNamesAsync() {
      // Takes the word after SELECT, so `SELECT value ...` gives ['value']. Anything else is taken
      // for the version query.
      return [/^SELECT (\w+)/.exec(this.sql)?.[1] ?? 'user_version'];
    }
    async resetAsync() {}
    async finalizeAsync() {}
  }
  class NativeDatabase extends SharedObject {
    async initAsync() {}
    async execAsync() {}
    async closeAsync() {}
    async prepareAsync(statement: NativeStatement, sql: string) {
      // The patterns above are anchored to the start, so leading whitespace of a multi-line
      // statement would keep them from matching.
      statement.sql = sql.trim();
    }
  }
  return { NativeStatement, NativeDatabase, defaultDatabaseDirectory: '/' };
}

const cancelledPick = async () => ({ canceled: true, assets: null });
const permission = (status: 'granted' | 'denied') => async () => ({
  status,
  granted: status === 'granted',
  canAskAgain: true,
  expires: 'never',
});
const granted = permission('granted');

/** The `expo` global, with Expo's native modules. */
export function createExpoGlobal(
  serverUrl: string,
  storage: Map<string, string>,
  files: Files,
  calls: NativeCall[],
  build: Record<string, unknown> = {},
) {
  // Starts empty with each global, whereas `storage` belongs to the caller, who can pass it on to
  // a later one to imitate a restart.
  const secrets = new Map<string, string>();
  // In the manifest, `build` is spread first, so it can add to `extra` but not replace `servers`,
  // which have to point to the test's server.
  const mocks: Record<string, object> = {
    ExponentConstants: {
      manifest: JSON.stringify({
        extra: {
          ...build,
          servers: { VELMORA_SERVER_ROOT: serverUrl, HALCYRA_SERVER_ROOT: serverUrl },
        },
      }),
    },
    ExpoApplication: {
      applicationId: build.packageId ?? 'com.orvanta.velmoracustomer',
      nativeApplicationVersion: '1.0.0',
    },
    ExpoDevice: { deviceName: 'Pixel 8', modelName: 'Pixel 8', osVersion: '14' },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoSQLite: mockSQLite(storage),
    ExpoSecureStore: {
      getValueWithKeyAsync: async (name: string) => secrets.get(name) ?? null,
      // The value comes before the name here, the reverse of `Map.set`.
      setValueWithKeyAsync: async (value: string, name: string) => void secrets.set(name, value),
      deleteValueWithKeyAsync: async (name: string) => void secrets.delete(name),
    },
    ExpoCryptoAES: { EncryptionKey: SharedObject, SealedData: SharedObject },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoNetwork: { getNetworkStateAsync: async () => ({ isConnected: true }) },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: granted,
      requestPermissionsAsync: granted,
    },
    ExpoNotificationScheduler: { getAllScheduledNotificationsAsync: async () => [] },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    NotificationsServerRegistrationModule: {
      getInstallationIdAsync: async () => 'installation',
      getRegistrationInfoAsync: async () => null,
    },
    ExpoPushTokenManager: { getDevicePushTokenAsync: async () => 'push-token' },
    ExpoImage: { Image: SharedRef },
    ExpoVideo: { VideoPlayer: Player, VideoThumbnail: SharedRef },
    ExpoAudio: {
      AudioPlayer: Player,
      AudioRecorder: mockRecorder(files),
      requestRecordingPermissionsAsync: granted,
    },
    ExpoLocalAuthentication: { hasHardwareAsync: async () => false },
    ExpoLocation: { getForegroundPermissionsAsync: permission('denied') },
    ExponentImagePicker: {
      launchImageLibraryAsync: cancelledPick,
      launchCameraAsync: cancelledPick,
    },
    ...fileModules(files),
  };
  const instances = new Map<string, object>();
  const modules = new Proxy<Record<string, NativeModule>>(
    {},
    {
      // Returning undefined marks a module as absent. For every other name there is a module, even
      // without a mock, whose methods are then logged no-ops.
      get(_, name) {
        if (
          typeof name !== 'string' ||
          /NativeModulesProxy|DevMenu|DevLauncher|ExpoGo|ExpoObserve|DomWebView/.test(name)
        )
          return;
        // Copies the mock onto a real `NativeModule`, so that it also has what that class
        // provides; a mock's member of the same name wins.
        const module = Object.assign(
          new NativeModule(),
          { __expo_module_name__: name },
          mocks[name],
        );
        // One instance per name, so state that the app leaves on a module is there at its next
        // access.
        if (!instances.has(name))
          instances.set(name, withNoOps(name, module, calls, Promise.resolve()));
        return instances.get(name);
      },
    },
  );
  return {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules,
    uuidv4: () => crypto.randomUUID(),
    getViewConfig: () => ({ validAttributes: { source: true }, directEventTypes: {} }),
  };
}

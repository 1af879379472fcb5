/** The native side of a phone, as far as the app needs one to start, to draw and to ask its servers. */

type Answers = Record<string, unknown>;

const insets = { top: 24, bottom: 16, left: 0, right: 0 };
/**
 * Physical pixels: divided by the scale of 2.75, they come to about 392 by 800, the size of the
 * safe area's frame below. Change them together.
 */
const window = { width: 1080, height: 2200, scale: 2.75, fontScale: 1, densityDpi: 440 };
const Dimensions = { windowPhysicalPixels: window, screenPhysicalPixels: window };

/** What the toolkit's modules know from the start. */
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
 * Makes a method that passes the value to its first argument at once, before it returns. An error
 * callback given after that one is never called.
 */
const tell = (value: unknown) => (callback: (value: unknown) => void) => callback(value);

/** Nothing moves, but it takes its time, and then says so; an endless turn never does. */
const animator = {
  startAnimatingNode(
    ...[, , { frames, iterations }, end]: [
      unknown,
      unknown,
      { frames?: number[]; iterations?: number },
      (how: object) => void,
    ]
  ) {
    // Counts 16 ms a frame: 30 frames end after 480 ms, and an animation that lists no frames ends
    // after 12 × 16 = 192 ms.
    if (iterations !== -1) setTimeout(end, (frames?.length ?? 12) * 16, { finished: true });
  },
};

/** What they answer; all else that they are asked is done without a word. */
const answers: Record<string, Answers> = {
  NativeMicrotasksCxx: { queueMicrotask },
  NativeAnimatedModule: animator,
  NativeAnimatedTurboModule: animator,
  NativeDOMCxx: { linkRootNode: () => ({}) },
  Appearance: { getColorScheme: () => 'light' },
  AppState: { getCurrentAppState: tell({ app_state: 'active' }) },
  AccessibilityInfo: {
    isReduceMotionEnabled: tell(false),
    isTouchExplorationEnabled: tell(false),
  },
  IntentAndroid: { getInitialURL: async () => null, openURL: async () => true },
  ShareModule: { share: async () => ({ action: 'sharedAction' }) },
};

/** Tools for developers, and what the toolkit does by itself where it is missing. */
const missing =
  /^Ex|Performance|RedBox|LogBox|DevLoading|JSCHeap|Observer|DevTools|ExceptionsManager|Fantom|HeadlessJs|SegmentFetcher|IdleCallbacks|ViewTransition/;

/** A module that does nothing when it is asked for more than it knows. */
const quiet = (known: object, answer?: unknown) =>
  new Proxy(known, {
    get: (target, name) => {
      // `in` also finds inherited members, so the listener methods of a `NativeModule` are reached
      // and not replaced by a silent function.
      if (name in target) return Reflect.get(target, name, target);
      const isAsked =
        typeof name === 'string' &&
        !/^(then|toJSON|\$\$typeof|_.*|[a-z]*[mM]anifest.*)$/.test(name);
      // Some names must stay undefined. With a `then` that does nothing, an `await` of the module
      // would never end, and a `toJSON` would change what `JSON.stringify` writes. Manifests are
      // read as data, so a function in their place would mislead.
      return isAsked ? () => answer : undefined;
    },
  });

/**
 * Returns a lookup with its own cache, so a name gives the same object each time it is asked for.
 * Tools matched by `missing` give null; any other unknown name gives a quiet module whose
 * constants are empty.
 */
export function toolkitModules() {
  const modules = new Map<string, object>();
  return (name: string) => {
    if (missing.test(name)) return null;
    const known = { getConstants: () => constants[name] ?? {}, ...answers[name] };
    if (!modules.has(name)) modules.set(name, quiet(known));
    return modules.get(name);
  };
}

class EventEmitter {
  heard = new Map<string, Set<unknown>>();
  addListener(event: string, listener: unknown) {
    const heard = this.heard.get(event) ?? new Set();
    // `Set.add` returns the set, so this stores a new set and an existing one alike. A listener
    // added twice is kept once, and the first `remove` drops it. No method of this class calls the
    // listeners.
    this.heard.set(event, heard.add(listener));
    return { remove: () => heard.delete(listener) };
  }
  removeListener() {}
  removeAllListeners() {}
}
class NativeModule extends EventEmitter {}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}
class Player extends SharedObject {
  play() {}
  pause() {}
  remove() {}
}

class NativeResponse extends SharedObject {
  /**
   * A placeholder until `start` replaces it; until then `status` is 200 and `ok` is true. The
   * getters read the field each time, so they follow the replacement.
   */
  answer = new Response();
  get status() {
    return this.answer.status;
  }
  get ok() {
    return this.answer.ok;
  }
  text() {
    return this.answer.text();
  }
}

class NativeRequest extends SharedObject {
  /**
   * An abort is final: a request cancelled before `start` fails as soon as it is started, and
   * can't be used again.
   */
  #abort = new AbortController();
  constructor(private response: NativeResponse) {
    super();
  }
  cancel() {
    this.#abort.abort();
  }
  async start(url: string, { method, headers }: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
    const { signal } = this.#abort;
    // Resolves once the status and headers are there; the body is read later, by `text`. If
    // `fetch` rejects, the error goes to the caller and the response keeps its former answer.
    this.response.answer = await fetch(url, { method, headers, body, signal });
  }
}

/** The few statements by which the key-value store keeps its texts. */
function database(kept: Map<string, string>) {
  class NativeStatement extends SharedObject {
    sql = '';
    #rows: unknown[][] = [];
    /**
     * Nothing parses the SQL: the first word or two, in capitals, decide what happens. Parameters
     * count by position, the key first and the value second, whatever their names are.
     */
    async runAsync(_: unknown, given: string[]) {
      const [key = '', value = ''] = Object.values(given);
      if (/^INSERT/.test(this.sql)) kept.set(key, value);
      if (/^DELETE/.test(this.sql)) kept.delete(key);
      // Looked up after the write or the deletion, so it reflects what this statement did.
      const found = kept.get(key);
      this.#rows = /^SELECT key/.test(this.sql)
        ? [...kept.keys()].map((name) => [name])
        : /^SELECT value/.test(this.sql) && found !== undefined
          ? [[found]]
          : /user_version/.test(this.sql)
            ? [[1]]
            : [];
      // Takes the first row out of the queue. With three keys kept, `SELECT key` returns one here
      // and leaves two for `stepAsync` or `getAllAsync`, so no row is delivered twice.
      return { changes: 1, lastInsertRowId: 0, firstRowValues: this.#rows.shift() ?? null };
    }
    async stepAsync() {
      return this.#rows.shift() ?? null;
    }
    async getAllAsync() {
      // Empties the queue as it returns it, so a second call gets no rows.
      return this.#rows.splice(0);
    }
    async getColumnNamesAsync() {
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
      // The caller creates the statement and this gives it its text. Trimming matters, since the
      // patterns in `runAsync` look at the very start.
      statement.sql = sql.trim();
    }
  }
  return { NativeStatement, NativeDatabase, defaultDatabaseDirectory: '/' };
}

const cancelledPick = async () => ({ canceled: true, assets: null });
const granted = async () => ({ status: 'granted', granted: true });

/** Expo's modules; `server` is the one that the build names. */
export function expo(server: string, kept: Map<string, string>) {
  // New for each call of `expo`, unlike `kept`, which belongs to the caller: what the app stores
  // there is still in that map afterwards.
  const secrets = new Map<string, string>();
  const known: Record<string, object> = {
    ExponentConstants: {
      manifest: JSON.stringify({ extra: { servers: { VELMORA_SERVER_ROOT: server } } }),
    },
    ExpoApplication: {
      applicationId: 'com.orvanta.velmoracustomer',
      nativeApplicationVersion: '1.0.0',
    },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoSQLite: database(kept),
    ExpoSecureStore: {
      getValueWithKeyAsync: async (name: string) => secrets.get(name) ?? null,
      // The native method takes the value before the name, the reverse of `Map.set`.
      setValueWithKeyAsync: async (value: string, name: string) => void secrets.set(name, value),
      deleteValueWithKeyAsync: async (name: string) => void secrets.delete(name),
    },
    ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => {} },
    ExpoAsset: { downloadAsync: async () => 'file:///asset' },
    ExpoNetwork: { getNetworkStateAsync: async () => ({ isConnected: true }) },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: granted,
      requestPermissionsAsync: granted,
    },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    ExpoPushTokenManager: { getDevicePushTokenAsync: async () => 'address' },
    ExpoImage: { Image: SharedRef },
    ExpoVideo: { VideoPlayer: Player, VideoThumbnail: SharedRef },
    ExpoAudio: { AudioPlayer: Player, AudioRecorder: SharedObject },
    ExponentImagePicker: {
      launchImageLibraryAsync: cancelledPick,
      launchCameraAsync: cancelledPick,
    },
    FileSystem: { FileSystemFile: SharedObject, FileSystemDirectory: SharedObject },
  };
  const made = new Map<string, object>();
  const modules = new Proxy(
    {},
    {
      get(_, name) {
        if (
          typeof name !== 'string' ||
          /NativeModulesProxy|DevMenu|DevLauncher|ExpoGo|DomWebView/.test(name)
        )
          return;
        // The known members are copied onto an emitter, so each module can take listeners. A name
        // that isn't in `known` gives a bare emitter, since `Object.assign` skips undefined.
        const module = Object.assign(new NativeModule(), known[name]);
        // Only the first object made for a name is kept, so later reads return the same module.
        // Methods it doesn't know return a resolved promise, which suits callers that await them
        // or chain `then`.
        if (!made.has(name)) made.set(name, quiet(module, Promise.resolve()));
        return made.get(name);
      },
    },
  );
  return {
    ...{ EventEmitter, NativeModule, SharedObject, SharedRef, modules },
    uuidv4: () => crypto.randomUUID(),
    getViewConfig: () => ({ validAttributes: { source: true }, directEventTypes: {} }),
  };
}

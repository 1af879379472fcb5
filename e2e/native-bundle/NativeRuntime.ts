/**
 * Runs an Android bundle in Node.js against a mocked native side. Nothing is laid out or painted,
 * but a JavaScript error that would crash the app on a phone is thrown here too.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { format } from 'node:util';
import vm from 'node:vm';

import { createFiles } from './files';
import { HERMES_LIMITS } from './hermes';
import { hasNativeMethod } from './nativeMethods';
import { createExpoGlobal, createTurboModuleProxy, isNoOp, type NativeCall } from './nativeModules';
import { mockNetworking } from './networking';
import { missingMocks } from './sharedObjects';
import { invalidProps } from './viewProps';

/** The path of the Android bundle in an output folder of `expo export`. */
export function bundlePath(outputDir: string) {
  const folder = `${outputDir}/_expo/static/js/android`;
  return `${folder}/${readdirSync(folder).find((name) => name.endsWith('.js'))}`;
}

const versionOf = (name: string): string =>
  JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')).version;

/** Worklets never run. This is source text because its results must belong to the app's realm. */
const WORKLETS_MOCK = `
  _WORKLETS_VERSION_CPP = '${versionOf('react-native-worklets')}';
  _REANIMATED_VERSION_CPP = '${versionOf('react-native-reanimated')}';
  __workletsModuleProxy = __reanimatedModuleProxy = new Proxy({}, {
    get: (_, name) => () => (name.endsWith('Sync') ? 0 : []),
  });
`;

interface Fiber {
  stateNode: { canonical?: { currentProps: Record<string, unknown> } } | null;
}

/** A node of Fabric's shadow tree. */
interface ShadowNode {
  viewName: string;
  tag: number;
  props: Record<string, unknown>;
  children: ShadowNode[];
  /** React's instance handle, the target of events. */
  handle: Fiber;
  /** Marks a host object, so that Reanimated doesn't try to copy it to the UI thread. */
  REANIMATED_MAGIC_KEY: true;
}
/** A JavaScript module that the native side calls, such as `AppRegistry`. */
type CallableModule = () => Record<string, Callback>;
type Callback = (...args: unknown[]) => void;
type DispatchEvent = (handle: unknown, type: string, event: object) => void;

interface NativeRuntimeOptions {
  serverUrl: string;
  /** The initial contents of the key-value store. By default, onboarding has been seen. */
  storage?: Record<string, string>;
  /** Build settings, such as those of another edition. */
  build?: Record<string, unknown>;
  /** An output folder of `expo export`. By default, the development bundle. */
  outputDir?: string;
  /** Extra globals, defined before the bundle runs. */
  globals?: PropertyDescriptorMap;
}

/** Lets the app render between two inputs, as it could with a real user. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 60));

const isHidden = ({ props }: ShadowNode) =>
  props.importantForAccessibility === 'no-hide-descendants';
/** A view and its descendants, without the screens that another one covers. */
function flatten(root: ShadowNode): ShadowNode[] {
  const views: ShadowNode[] = [];
  const visit = (view: ShadowNode) => {
    if (isHidden(view)) return;
    views.push(view);
    view.children.forEach(visit);
  };
  visit(root);
  return views;
}
const textsOf = (view: ShadowNode) =>
  flatten(view).flatMap(({ props }) => (typeof props.text === 'string' ? [props.text] : []));

export class NativeRuntime {
  /**
   * Console warnings and errors, exceptions in timers, unhandled rejections, invalid props and,
   * after `stop`, calls of native methods that Android doesn't have or that need a mock.
   */
  readonly errors: string[] = [];
  readonly nativeCalls: NativeCall[] = [];
  readonly files = createFiles();
  #checkedProps = new WeakSet<object>();
  #busy = new Set<number>();
  #onRejection: NodeJS.UnhandledRejectionListener;
  #expo: ReturnType<typeof createExpoGlobal>;
  #context: vm.Context;
  #root: ShadowNode[] = [];
  #dispatch: DispatchEvent = () => {};
  #measured = new Set<number>();
  #loaded = new Set<number>();
  #photos = new Map<number, { own: string; shown: string; key: unknown }>();
  #timers = new Set<NodeJS.Timeout>();
  #isStopped = false;
  #callableModules: Record<string, CallableModule> = {};

  constructor({
    serverUrl,
    storage = { qv_seen_onboarding: '1' },
    build,
    outputDir = 'dist/phone',
    globals = {},
  }: NativeRuntimeOptions) {
    const modules = createTurboModuleProxy(this.nativeCalls, {
      Networking: mockNetworking(this.files, (event, data) => this.#emit(event, data)),
    });
    this.#expo = createExpoGlobal(
      serverUrl,
      new Map(Object.entries(storage)),
      this.files,
      this.nativeCalls,
      build,
    );
    const context = vm.createContext({
      ...this.#hostGlobals(),
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, module: CallableModule) => {
        this.#callableModules[name] = module;
      },
      RN$LegacyInterop_UIManager_getConstants: () => ({}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      __nativeComponentRegistry__hasComponent: (name: string) => name !== 'DebuggingOverlay',
      __turboModuleProxy: modules,
      nativeModuleProxy: new Proxy({}, { get: (_, name) => modules(String(name)) ?? undefined }),
      nativeFabricUIManager: this.#fabricUIManager(),
      expo: this.#expo,
    });
    this.#context = context;
    Object.defineProperties(context, globals);
    vm.runInContext('globalThis.global = globalThis', context);
    vm.runInContext(HERMES_LIMITS, context);
    vm.runInContext(WORKLETS_MOCK, context);
    this.#onRejection = (reason) => this.#report(format('Unhandled rejection:', reason));
    process.on('unhandledRejection', this.#onRejection);
    vm.runInContext(readFileSync(bundlePath(outputDir), 'utf8'), context, { filename: 'app.js' });
    const launch = { rootTag: 1, initialProps: {}, fabric: true, concurrentRoot: true };
    this.#callableModules.AppRegistry?.().runApplication?.('main', launch);
  }

  /** The globals that Hermes and the native host provide. */
  #hostGlobals() {
    const logError = (...args: unknown[]) => void this.errors.push(format(...args));
    const noop = () => {};
    const trackTimer =
      (start: typeof setTimeout) =>
      (callback: Callback, ms?: number, ...args: unknown[]) => {
        const run = () => {
          try {
            if (!this.#isStopped) callback(...args);
          } catch (error) {
            logError(error);
          }
        };
        const id = start(run, ms);
        this.#timers.add(id);
        return id;
      };
    const schedule = trackTimer(setTimeout);
    return {
      console: {
        ...console,
        log: noop,
        info: noop,
        debug: noop,
        warn: logError,
        error: logError,
      },
      setTimeout: schedule,
      setInterval: trackTimer(setInterval as unknown as typeof setTimeout),
      setImmediate: (callback: Callback, ...args: unknown[]) => schedule(callback, 0, ...args),
      requestAnimationFrame: (callback: Callback) => schedule(callback, 16),
      clearTimeout,
      clearInterval,
      clearImmediate: clearTimeout,
      cancelAnimationFrame: clearTimeout,
      queueMicrotask,
      performance,
      TextEncoder,
      atob,
      btoa,
      HermesInternal: { hasPromise: () => true },
    };
  }

  #fabricUIManager() {
    const clone = (view: ShadowNode, children = view.children, props = {}): ShadowNode => ({
      ...view,
      children,
      props: { ...view.props, ...props },
    });
    return {
      createNode: (tag: number, viewName: string, _: number, props: object, handle: Fiber) =>
        ({
          viewName,
          tag,
          props: { ...props },
          children: [],
          handle,
          REANIMATED_MAGIC_KEY: true,
        }) satisfies ShadowNode,
      cloneNode: (view: ShadowNode) => clone(view),
      cloneNodeWithNewChildren: (view: ShadowNode, children: ShadowNode[] = []) =>
        clone(view, children),
      cloneNodeWithNewProps: (view: ShadowNode, props: object) => clone(view, view.children, props),
      cloneNodeWithNewChildrenAndProps: (view: ShadowNode, first: object, second?: object) =>
        Array.isArray(first)
          ? clone(view, first, second)
          : clone(view, (second as ShadowNode[]) ?? [], first),
      createChildSet: () => [],
      appendChild: (view: ShadowNode, child: ShadowNode) => void view.children.push(child),
      appendChildToSet: (set: ShadowNode[], child: ShadowNode) => void set.push(child),
      completeRoot: (_: number, set: ShadowNode[]) => {
        this.#root = set;
        setTimeout(() => {
          this.#showPhotos();
          this.#checkProps();
          this.#emitLayouts();
          this.#loadWebViews();
        });
      },
      registerEventHandler: (dispatch: DispatchEvent) => void (this.#dispatch = dispatch),
      measure: (_: ShadowNode, callback: (...box: number[]) => void) =>
        callback(0, 0, 100, 50, 0, 0),
      measureInWindow: (_: ShadowNode, callback: (...box: number[]) => void) =>
        callback(0, 0, 100, 50),
      getBoundingClientRect: () => [0, 0, 392, 700],
      unstable_DefaultEventPriority: 32,
      unstable_DiscreteEventPriority: 2,
      unstable_getCurrentEventPriority: () => 32,
      ...Object.fromEntries(
        ['setIsJSResponder', 'dispatchCommand', 'setNativeProps', 'sendAccessibilityEvent'].map(
          (name) => [name, () => {}],
        ),
      ),
    };
  }

  /** Sends an event of a native module. */
  #emit(event: string, data?: unknown) {
    if (!this.#isStopped) this.#callableModules.RCTDeviceEventEmitter?.().emit?.(event, data);
  }

  #report(error: string) {
    if (!this.errors.includes(error)) this.errors.push(error);
  }

  /** Checks React's props, not the shadow node's: an invalid colour never reaches those. */
  #checkProps() {
    for (const { viewName, tag, handle } of this.#root.flatMap(flatten)) {
      const props = handle.stateNode?.canonical?.currentProps;
      if (!props || this.#checkedProps.has(props)) continue;
      this.#checkedProps.add(props);
      for (const prop of invalidProps(props)) this.#report(`${viewName} has an invalid ${prop}`);

      const { busy } = (props.accessibilityState ?? {}) as { busy?: boolean };
      if (busy) this.#busy.add(tag);
      else if (busy === undefined && this.#busy.has(tag)) {
        this.#report(`"${String(props.accessibilityLabel)}" stays busy until it gets a \`false\``);
      }
    }
  }

  #showPhotos() {
    for (const { viewName, tag, handle } of this.#root.flatMap(flatten)) {
      if (!viewName.includes('ExpoImage')) continue;
      const { source, recyclingKey: key } = handle.stateNode?.canonical?.currentProps ?? {};
      const own = JSON.stringify(source ?? null);
      const last = this.#photos.get(tag);
      const isBlanked = !last || own === 'null' || (last.key && key && last.key !== key);
      this.#photos.set(tag, { own, key, shown: isBlanked ? own : last.shown });
    }
  }

  /** Sends `onLayout`, with a fixed size, to each new view. */
  #emitLayouts() {
    for (const view of this.#root.flatMap(flatten)) {
      if (!view.props.onLayout || this.#measured.has(view.tag)) continue;
      this.#measured.add(view.tag);
      const height = view.viewName.includes('Scroll') ? 760 : 120;
      this.#dispatch(view.handle, 'topLayout', { layout: { x: 0, y: 0, width: 392, height } });
    }
  }

  /** A web view runs no page, but reports that it has loaded one, which then called `pushState`. */
  #loadWebViews() {
    for (const { viewName, tag, handle } of this.#root.flatMap(flatten)) {
      if (viewName !== 'RNCWebView' || this.#loaded.has(tag)) continue;
      this.#loaded.add(tag);
      const emit = (type: string, loading: boolean) =>
        this.#dispatch(handle, type, { url: 'about:blank', loading });
      emit('topLoadingStart', true);
      emit('topLoadingFinish', false);
      emit('topLoadingStart', false);
    }
  }

  /** The texts of the top screen. */
  texts = () => this.#root.flatMap(textsOf);

  /** Whether the top screen has a native view of this name. */
  hasView = (viewName: string) =>
    this.#root.flatMap(flatten).some((view) => view.viewName.includes(viewName));

  /** The props that React gave the views of the top screen. */
  props = () =>
    this.#root
      .flatMap(flatten)
      .map(({ handle }) => handle.stateNode?.canonical?.currentProps ?? {});

  /**
   * The photos that image views of the top screen still show in place of their own. A recycled
   * view keeps the last photo until the new one has loaded, which here is never, unless its
   * recycling key changed too.
   */
  stalePhotos = () =>
    this.#root
      .flatMap(flatten)
      .flatMap(({ tag }) => this.#photos.get(tag) ?? [])
      .filter(({ shown, own }) => shown !== own)
      .map(({ shown }) => shown);

  /** Runs a script among the app's globals. */
  evaluate = (script: string): unknown => vm.runInContext(script, this.#context);

  tapNotification(data: object) {
    const request = { identifier: 'tapped', content: { dataString: JSON.stringify(data) } };
    this.#expo.modules.ExpoNotificationsEmitter?.emit('onDidReceiveNotificationResponse', {
      notification: { date: Date.now(), request },
    });
  }

  #find(description: string, matches: (view: ShadowNode) => boolean) {
    const found = this.#root.flatMap(flatten).filter(matches);
    // Take the innermost match: a whole screen can be pressable too.
    const view = found.find(
      (match) => !flatten(match).some((inner) => inner !== match && found.includes(inner)),
    );
    if (!view) throw new Error(`Found no "${description}" among: ${this.texts().join(' | ')}`);
    return view;
  }

  /** Presses the first element with this accessibility label or text. */
  async press(name: string) {
    const { tag, handle } = this.#find(
      name,
      (view) =>
        view.props.accessible === true &&
        (view.props.accessibilityLabel === name || textsOf(view).includes(name)),
    );
    // Without a layout, a press has no place.
    const touch = { identifier: 0, target: tag, pageX: 0, pageY: 0, timestamp: Date.now() };
    const event = { ...touch, changedTouches: [touch] };
    this.#dispatch(handle, 'topTouchStart', { ...event, touches: [touch] });
    await pause();
    this.#dispatch(handle, 'topTouchEnd', { ...event, touches: [] });
    await pause();
  }

  /** Android's keyboard, above the navigation bar; the window keeps its size. */
  showKeyboard(height: number) {
    this.#emit('keyboardDidShow', { endCoordinates: { height, screenY: 784 - height } });
  }

  startScreenReader() {
    this.#emit('touchExplorationDidChange', true);
  }

  receiveNotification(content: { title: string }) {
    const request = { identifier: 'received', content: { ...content, dataString: '{}' } };
    this.#expo.modules.ExpoNotificationsEmitter?.emit('onDidReceiveNotification', {
      date: Date.now(),
      request,
    });
  }

  async type(placeholder: string, text: string) {
    const field = this.#find(placeholder, ({ props }) => props.placeholder === placeholder);
    this.#dispatch(field.handle, 'topChange', { text, eventCount: 1 });
    await pause();
  }

  /** Android sends the back key to the top modal if there is one, otherwise to the app. */
  async back() {
    const dialog = this.#root
      .flatMap(flatten)
      .findLast(({ viewName }) => viewName.includes('ModalHost'));
    if (dialog) this.#dispatch(dialog.handle, 'topRequestClose', {});
    else this.#emit('hardwareBackPress');
    await pause();
  }

  stop() {
    this.#isStopped = true;
    for (const timer of this.#timers) clearTimeout(timer);
    process.off('unhandledRejection', this.#onRejection);
    for (const call of this.nativeCalls) {
      const name = `${call.module}.${call.method}()`;
      if (!hasNativeMethod(call.module, call.method)) this.#report(`Android has no ${name}`);
      else if (!isNoOp(call)) this.#report(`${name} has no mock`);
    }
    for (const { message } of missingMocks.splice(0)) this.#report(message);
  }
}

/**
 * A phone of cardboard: it runs the phone's own bundle in Node.js. Nothing is laid out or painted,
 * but whatever would bring the app down on a phone while it starts, draws or moves does so here.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { format } from 'node:util';
import vm from 'node:vm';

import { expo, toolkitModules } from './native';

const FOLDER = 'dist/phone/_expo/static/js/android';

const versionOf = (name: string): string =>
  JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')).version;

/** The other thread, on which nothing runs. Its answers have to be objects of the app's own world. */
const OTHER_THREAD = `
  _WORKLETS_VERSION_CPP = '${versionOf('react-native-worklets')}';
  _REANIMATED_VERSION_CPP = '${versionOf('react-native-reanimated')}';
  __workletsModuleProxy = __reanimatedModuleProxy = new Proxy({}, {
    get: (_, name) => () => (name.endsWith('Sync') ? 0 : []),
  });
`;

/** A view as the phone is told to draw it. */
interface Drawn {
  kind: string;
  tag: number;
  props: Record<string, unknown>;
  children: Drawn[];
  /** By which the toolkit knows it. */
  handle: unknown;
  /** The mark of what belongs to the phone itself, for code that takes it to the other thread. */
  REANIMATED_MAGIC_KEY: true;
}
/** A part of the toolkit that the phone itself calls. */
type Part = () => Record<string, Work>;
type Work = (...given: unknown[]) => void;
type Fire = (handle: unknown, type: string, event: object) => void;

/** A finger is slower than the app: by its next touch, the last one shows. */
const aMoment = () => new Promise((done) => setTimeout(done, 60));

const isHidden = ({ props }: Drawn) => props.importantForAccessibility === 'no-hide-descendants';
/** A view and all that is in it, but for what a page on top covers. */
const within = (view: Drawn): Drawn[] =>
  isHidden(view) ? [] : [view, ...view.children.flatMap(within)];
const textsOf = (view: Drawn) =>
  within(view).flatMap(({ props }) => (typeof props.text === 'string' ? [props.text] : []));

export class Phone {
  /** What the app complained of, as to a developer. */
  readonly complaints: string[] = [];
  #root: Drawn[] = [];
  #fire: Fire = () => {};
  #measured = new Set<number>();
  #timers = new Set<NodeJS.Timeout>();
  #isOff = false;
  #parts: Record<string, Part> = {};

  constructor(server: string, kept: Record<string, string> = { qv_seen_onboarding: '1' }) {
    const modules = toolkitModules();
    const world = vm.createContext({
      ...this.#engine(),
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, part: Part) => {
        this.#parts[name] = part;
      },
      RN$LegacyInterop_UIManager_getConstants: () => ({}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      __nativeComponentRegistry__hasComponent: (name: string) => name !== 'DebuggingOverlay',
      __turboModuleProxy: modules,
      nativeModuleProxy: new Proxy({}, { get: (_, name) => modules(String(name)) ?? undefined }),
      nativeFabricUIManager: this.#canvas(),
      expo: expo(server, new Map(Object.entries(kept))),
    });
    vm.runInContext('globalThis.global = globalThis', world);
    vm.runInContext(OTHER_THREAD, world);
    const [file] = readdirSync(FOLDER).filter((name) => name.endsWith('.js'));
    vm.runInContext(readFileSync(`${FOLDER}/${file}`, 'utf8'), world, { filename: 'app.js' });
    const launch = { rootTag: 1, initialProps: {}, fabric: true, concurrentRoot: true };
    this.#parts.AppRegistry?.().runApplication?.('main', launch);
  }

  /** What the phone's JavaScript engine has beside the language. */
  #engine() {
    const complain = (...words: unknown[]) => void this.complaints.push(format(...words));
    const silent = () => {};
    const timer =
      (start: typeof setTimeout) =>
      (work: Work, ms?: number, ...given: unknown[]) => {
        const run = () => {
          try {
            if (!this.#isOff) work(...given);
          } catch (error) {
            complain(error);
          }
        };
        const each = start(run, ms);
        this.#timers.add(each);
        return each;
      };
    const later = timer(setTimeout);
    return {
      console: {
        ...console,
        log: silent,
        info: silent,
        debug: silent,
        warn: complain,
        error: complain,
      },
      setTimeout: later,
      setInterval: timer(setInterval as unknown as typeof setTimeout),
      setImmediate: (work: Work, ...given: unknown[]) => later(work, 0, ...given),
      requestAnimationFrame: (work: Work) => later(work, 16),
      clearTimeout,
      clearInterval,
      clearImmediate: clearTimeout,
      cancelAnimationFrame: clearTimeout,
      queueMicrotask,
      performance,
      TextEncoder,
      HermesInternal: { hasPromise: () => true },
    };
  }

  /** What the toolkit calls to have its views drawn. */
  #canvas() {
    const again = (view: Drawn, children = view.children, props = {}): Drawn => ({
      ...view,
      children,
      props: { ...view.props, ...props },
    });
    return {
      createNode: (tag: number, kind: string, _: number, props: object, handle: unknown) =>
        ({
          kind,
          tag,
          props: { ...props },
          children: [],
          handle,
          REANIMATED_MAGIC_KEY: true,
        }) satisfies Drawn,
      cloneNode: (view: Drawn) => again(view),
      cloneNodeWithNewChildren: (view: Drawn, children: Drawn[] = []) => again(view, children),
      cloneNodeWithNewProps: (view: Drawn, props: object) => again(view, view.children, props),
      cloneNodeWithNewChildrenAndProps: (view: Drawn, one: object, other?: object) =>
        Array.isArray(one) ? again(view, one, other) : again(view, (other as Drawn[]) ?? [], one),
      createChildSet: () => [],
      appendChild: (view: Drawn, child: Drawn) => void view.children.push(child),
      appendChildToSet: (set: Drawn[], child: Drawn) => void set.push(child),
      completeRoot: (_: number, set: Drawn[]) => {
        this.#root = set;
        setTimeout(() => this.#measure());
      },
      registerEventHandler: (fire: Fire) => void (this.#fire = fire),
      measure: (_: Drawn, tell: (...box: number[]) => void) => tell(0, 0, 100, 50, 0, 0),
      measureInWindow: (_: Drawn, tell: (...box: number[]) => void) => tell(0, 0, 100, 50),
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

  /** Tells each new view a size, as the phone does once it has laid it out. */
  #measure() {
    for (const view of this.#root.flatMap(within)) {
      if (!view.props.onLayout || this.#measured.has(view.tag)) continue;
      this.#measured.add(view.tag);
      const height = view.kind.includes('Scroll') ? 760 : 120;
      this.#fire(view.handle, 'topLayout', { layout: { x: 0, y: 0, width: 392, height } });
    }
  }

  /** What can be read on the page on top. */
  texts = () => this.#root.flatMap(textsOf);

  /** Whether a view of this kind, of those that only the phone has, is on the page. */
  draws = (kind: string) => this.#root.flatMap(within).some((view) => view.kind.includes(kind));

  #find(what: string, isWanted: (view: Drawn) => boolean) {
    const found = this.#root.flatMap(within).filter(isWanted);
    // The innermost: a page can be pressed, too.
    const view = found.find(
      (each) => !within(each).some((in_) => in_ !== each && found.includes(in_)),
    );
    if (!view) throw new Error(`There is no "${what}" among: ${this.texts().join(' | ')}`);
    return view;
  }

  /** Presses what has this label or text. */
  async press(name: string) {
    const { tag, handle } = this.#find(
      name,
      (view) =>
        view.props.accessible === true &&
        (view.props.accessibilityLabel === name || textsOf(view).includes(name)),
    );
    const touch = { identifier: 0, target: tag, pageX: 5, pageY: 5, timestamp: Date.now() };
    const event = { ...touch, changedTouches: [touch] };
    this.#fire(handle, 'topTouchStart', { ...event, touches: [touch] });
    await aMoment();
    this.#fire(handle, 'topTouchEnd', { ...event, touches: [] });
    await aMoment();
  }

  async write(placeholder: string, text: string) {
    const field = this.#find(placeholder, ({ props }) => props.placeholder === placeholder);
    this.#fire(field.handle, 'topChange', { text, eventCount: 1 });
    await aMoment();
  }

  /** The phone tells a dialog of the back key, if there is one, and else the app. */
  async back() {
    const dialog = this.#root.flatMap(within).findLast(({ kind }) => kind.includes('ModalHost'));
    if (dialog) this.#fire(dialog.handle, 'topRequestClose', {});
    else this.#parts.RCTDeviceEventEmitter?.().emit?.('hardwareBackPress');
    await aMoment();
  }

  turnOff() {
    this.#isOff = true;
    for (const timer of this.#timers) clearTimeout(timer);
  }
}

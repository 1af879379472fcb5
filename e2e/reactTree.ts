/** Reads the React tree of the web build, for what the DOM doesn't show. */
import type { Page } from '@playwright/test';

interface Fiber {
  tag: number;
  child: Fiber | null;
  sibling: Fiber | null;
  return: Fiber | null;
  memoizedProps: { value?: unknown; message?: { id?: number } } | null;
  memoizedState: object | null;
}

interface Inspector {
  fibers: () => Fiber[];
  bubbleRenders: number;
}
type Inspected = typeof globalThis & { inspector: Inspector };

/** Call before the app is opened. */
export const inspectReact = (page: Page) =>
  page.addInitScript(() => {
    let root: { current: Fiber } | undefined;
    const fibers = () => {
      const all = root ? [root.current] : [];
      for (const fiber of all) {
        for (let child = fiber.child; child; child = child.sibling) all.push(child);
      }
      return all;
    };
    const inspector = { fibers, bubbleRenders: 0 };
    // Each render builds a new list of hooks; a component that was skipped keeps its old one.
    const seen = new WeakSet<object>();
    const onCommitFiberRoot = (_: number, committed: typeof root) => {
      root = committed;
      for (const { memoizedProps, memoizedState } of fibers()) {
        if (!memoizedProps?.message?.id || !memoizedState || seen.has(memoizedState)) continue;
        seen.add(memoizedState);
        inspector.bubbleRenders++;
      }
    };
    const hook = { supportsFiber: true, inject: () => 1, onCommitFiberRoot };
    Object.assign(globalThis, { inspector, __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
  });

/** How often components with a chat `message` have rendered so far. */
export const bubbleRenders = (page: Page) =>
  page.evaluate(() => (globalThis as Inspected).inspector.bubbleRenders);

/** Calls the main screen's `AssistantOpenContext`, which lies directly inside its tab switch. */
export const openAssistant = (page: Page) =>
  page.evaluate(() => {
    const PROVIDER = 10;
    const providesFunction = (fiber: Fiber | null) =>
      fiber?.tag === PROVIDER && typeof fiber.memoizedProps?.value === 'function';
    const provider = (globalThis as Inspected).inspector
      .fibers()
      .find((fiber) => providesFunction(fiber) && providesFunction(fiber.return));
    (provider?.memoizedProps?.value as () => void)();
  });

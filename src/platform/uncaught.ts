/** What nobody caught: errors and promise rejections that reached the runtime. */
export interface Uncaught {
  error: unknown;
  kind: 'fatal' | 'error' | 'rejection';
}

type Handler = (error: unknown, fatal?: boolean) => void;

interface Runtime {
  ErrorUtils?: {
    getGlobalHandler?(): Handler | undefined;
    setGlobalHandler(handler: Handler): void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: boolean;
      onUnhandled(id: number, reason: unknown): void;
      onHandled(id: number): void;
    }): void;
  };
}

export function onUncaught(listener: (what: Uncaught) => void): void {
  const { ErrorUtils, HermesInternal } = globalThis as Runtime;
  const before = ErrorUtils?.getGlobalHandler?.();
  ErrorUtils?.setGlobalHandler((error, fatal) => {
    listener({ error, kind: fatal ? 'fatal' : 'error' });
    before?.(error, fatal);
  });
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled(_id, error) {
      // This takes the place of the toolkit's own tracker, which shows them while developing.
      if (__DEV__) console.warn('Unhandled promise rejection', error);
      listener({ error, kind: 'rejection' });
    },
    onHandled() {},
  });
}

/** An uncaught error or unhandled promise rejection. */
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

/**
 * Hooks whichever of the two globals the runtime has and skips the other. Nothing unhooks a
 * listener, so a second call wraps the first one's handler and errors then reach both listeners.
 */
export function onUncaught(listener: (event: Uncaught) => void): void {
  const { ErrorUtils, HermesInternal } = globalThis as Runtime;
  // Read before the new handler is set; afterwards the getter would return our own handler, which
  // would call itself without end.
  const previous = ErrorUtils?.getGlobalHandler?.();
  ErrorUtils?.setGlobalHandler((error, fatal) => {
    listener({ error, kind: fatal ? 'fatal' : 'error' });
    previous?.(error, fatal);
  });
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled(_id, error) {
      // This replaces React Native's own tracker, which logs rejections in development.
      if (__DEV__) console.warn('Unhandled promise rejection', error);
      listener({ error, kind: 'rejection' });
    },
    // A rejection that is handled late has already been reported, and that report stands.
    onHandled() {},
  });
}

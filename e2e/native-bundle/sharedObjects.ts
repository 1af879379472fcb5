/** The base classes of Expo's native modules and of the objects that they return. */
import { isNativeMethod } from './nativeMethods';

export class EventEmitter {
  listeners = new Map<string, Set<(data: unknown) => void>>();
  addListener(event: string, listener: (data: unknown) => void) {
    const listeners = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, listeners.add(listener));
    return { remove: () => listeners.delete(listener) };
  }
  emit(event: string, data: unknown) {
    for (const listener of this.listeners.get(event) ?? []) listener(data);
  }
  removeListener() {}
  removeAllListeners() {}
}
export class NativeModule extends EventEmitter {}
export class SharedObject extends EventEmitter {
  release() {}
}
export class SharedRef extends SharedObject {}

/** Calls of methods that Android has but the mock lacks, in case the app catches the errors. */
export const missingMocks: Error[] = [];

/** The end of each object's prototype chain. */
const missingMethods = new Proxy(
  {},
  {
    get: (target, name, receiver) => {
      if (name in target || !isNativeMethod(String(name))) return Reflect.get(target, name);
      return () => {
        const error = new Error(`${receiver.constructor.name}.${String(name)}() has no mock`);
        missingMocks.push(error);
        throw error;
      };
    },
  },
);
Object.setPrototypeOf(EventEmitter.prototype, missingMethods);

/** Those who want to hear of a change, in the order in which they asked. */
export function createEmitter<Args extends unknown[]>() {
  const listeners = new Set<(...args: Args) => void>();
  return {
    subscribe(listener: (...args: Args) => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** One that fails doesn't keep the news from the others. */
    emit(...args: Args): void {
      for (const listener of [...listeners]) {
        try {
          listener(...args);
        } catch (error) {
          console.warn('A listener to the look failed', error);
        }
      }
    },
  };
}

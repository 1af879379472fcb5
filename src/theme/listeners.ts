/** Those who want to hear of a change, in the order in which they asked. */
export function createListeners<Args extends unknown[]>() {
  const listeners = new Set<(...args: Args) => void>();
  return {
    add(listener: (...args: Args) => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** One that fails doesn't keep the news from the others. */
    tell(...args: Args): void {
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

import { vi } from 'vitest';

/** Repeats a check until it passes. `vi.waitFor` alone gives up after a second, too soon on a busy machine. */
export const eventually = (check: () => unknown) =>
  vi.waitFor(check, { timeout: 20_000, interval: 10 });

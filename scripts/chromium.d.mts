import type { LaunchOptions } from '@playwright/test';

/**
 * Lets TypeScript callers pass the result to Playwright's launch with checked types.
 */
export function launchOptions(): LaunchOptions;

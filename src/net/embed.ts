/**
 * Whether the app runs inside a page of the firm's staff site and takes its session from there.
 * This build never does.
 */
export const IS_EMBED: boolean = false;

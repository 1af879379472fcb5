/**
 * The web build can run inside a page of the firm's staff site and take its session from there.
 * This build doesn't.
 */
export const IS_EMBED: boolean = false;

export interface EmbedContext {
  parentOrigin: string;
  erpOrigin: string | null;
  local: boolean;
}

export const getEmbedContext = (): EmbedContext | null => null;

export const waitEmbedToken = async (
  _ms?: number,
  _options?: { signal?: AbortSignal },
): Promise<string | null> => null;

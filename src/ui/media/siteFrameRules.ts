export interface SiteFrameProps {
  /** A page of the firm's own site. */
  url: string;
  /** The accessibility label. */
  title: string;
  /** Receives messages posted by this origin; those of other origins are ignored. */
  onMessage?: (text: string) => void;
}

export const originOf = (url: string) => /^https?:\/\/[^/?#\\]+/i.exec(url)?.[0].toLowerCase();

/** Links that open in the browser, mail app or dialler; other schemes are blocked. */
export const isExternalLink = (url: string) => /^(https?|mailto|tel):/i.test(url);

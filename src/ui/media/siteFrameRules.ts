export interface SiteFrameProps {
  /** A page of the firm's own site. */
  url: string;
  /** What the frame shows, for those who can't see it. */
  title: string;
  /** A text that a page of this site sent; one of another site is never heard. */
  onMessage?: (text: string) => void;
}

export const originOf = (url: string) => /^https?:\/\/[^/?#\\]+/i.exec(url)?.[0].toLowerCase();

/** Links that leave the frame for the browser, the mail or the phone; others open nowhere. */
export const isOutward = (url: string) => /^(https?|mailto|tel):/i.test(url);

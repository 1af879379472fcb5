export interface MyAccessState {
  allowed: string[] | null;
  disabled: string[];
  isAdmin: boolean;
  /** Whether trade prices may be shown; null when the response has no price field. */
  price: boolean | null;
  can: (key?: string) => boolean;
  refresh: () => Promise<void>;
}

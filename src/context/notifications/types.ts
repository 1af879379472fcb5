import type { Fields } from '@/net/reading';

/** What a push notification carries: a route or an alias in `screen`, and the route's params. */
export type PushPayload = Fields;

export interface NotifyItem {
  id: number;
  title: string;
  body: string;
  screen: string;
  data: PushPayload;
}

/** The conditions under which each screen is opened. */
import type { RouteName, RouteParams } from '@/ui/navigation/routeTypes';

import type { Screen } from './table';
import type { Override } from '../../sample/server';

export interface Trial {
  name: string;
  /** The row's `text`, its `offline` text, or only that nothing breaks. */
  expects: 'content' | 'failure' | 'anything';
  /** What happens to every response. */
  override?: Override;
  /** Also checks the screen's accessibility and its back key. */
  thorough?: true;
  /** In place of the row's params; null skips the screen. */
  params?: (screen: Screen) => object | null;
}

type ParamName = {
  [N in RouteName]: string extends keyof RouteParams[N] ? never : keyof RouteParams[N];
}[RouteName];

/** A param that is missing here fails `tsc`. */
const everyParam = (v: unknown): Record<ParamName, unknown> => ({
  id: v,
  type: v,
  kind: v,
  tab: v,
  title: v,
  q: v,
  query: v,
  url: v,
  fileUri: v,
  slug: v,
  item: v,
  items: v,
  doc: v,
  draft: v,
  context: v,
  category: v,
  category_name: v,
  po: v,
  amount: v,
  number: v,
  note: v,
  source: v,
  subject: v,
  role: v,
  opener: v,
  ai: v,
  saved: v,
  offlineDraft: v,
  initial: v,
  initialParams: v,
  body: v,
  _tabReq: v,
});

const rubbish = (kind: string, value: unknown): Trial => ({
  name: `${kind} for params`,
  expects: 'anything',
  params({ name, route, params }) {
    if (route !== 'Main') return params ? everyParam(value) : null;
    // Of the tabs, only the shop reads params.
    return name.startsWith('Main-shop') ? { ...everyParam(value), ...params } : null;
  },
});

const RECORD = { ...everyParam({}), id: 1, name: {}, price: {}, items: [null, { name: {} }] };

/** Each list runs in a new app, so that no failure is hidden by data loaded earlier. */
export const TRIALS: Record<string, Trial[]> = {
  'good responses and rubbish params': [
    { name: 'good responses', expects: 'content', thorough: true },
    rubbish('nulls', null),
    rubbish('records', RECORD),
    rubbish('lists', [null, RECORD]),
    // Every object inherits a "constructor", so this finds look-ups in plain records.
    rubbish('words', 'constructor'),
  ],
  'failing and malformed responses': [
    { name: 'server gone', expects: 'failure', override: { drop: true }, thorough: true },
    {
      name: 'a gateway’s error',
      expects: 'failure',
      override: { status: 500, body: '{"message":"Server Error"}' },
    },
    { name: 'not JSON', expects: 'failure', override: { body: 'Bad Gateway' } },
    { name: 'a list for the response', expects: 'failure', override: { garble: 'list' } },
    { name: 'lists for records', expects: 'anything', override: { garble: 'swapped' } },
    { name: 'nulls for values', expects: 'anything', override: { garble: 'nulls' } },
    { name: 'objects for values', expects: 'anything', override: { garble: 'objects' } },
  ],
};

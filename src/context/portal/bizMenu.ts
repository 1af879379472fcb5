/** Who is a trade customer: the one rule for the tabs, the account menu and the hearts. */
import { useStore } from '@/lib/store';

import { configValue } from '../config/configuration';
import { session } from '../session/session';

/** A signed-in user is a trade customer unless the firm's config says otherwise. */
export const bizMenuOn = (feat: (module: string, key: string) => boolean, isAuthed: boolean) =>
  isAuthed && feat('account', 'business_portal') !== false;

export const useBizMenuOn = () =>
  bizMenuOn(useStore(configValue).feat, useStore(session).user !== null);

/** The same outside a component. */
export const isBizMenuOn = () => bizMenuOn(configValue.get().feat, session.get().user !== null);

import { useConfig, useSession } from '@/context/app';
import { configValue } from '@/context/config/configuration';
import { session } from '@/context/session/session';

/** A signed-in user is a trade customer unless the firm's config says otherwise. */
export const bizMenuOn = (feat: (module: string, key: string) => boolean, isAuthed: boolean) =>
  isAuthed && feat('account', 'business_portal') !== false;

export function useBizMenuOn(): boolean {
  const { feat } = useConfig();
  const { isAuthed } = useSession();
  return bizMenuOn(feat, isAuthed);
}

/** The same outside a component. */
export const isBizMenuOn = () => bizMenuOn(configValue.get().feat, session.get().user !== null);

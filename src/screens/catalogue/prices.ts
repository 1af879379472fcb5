import { useMyAccess } from '@/context/access/access';
import { useSession } from '@/context/app';

export const useIsAdminUser = (): boolean => useSession().isAdmin;

/** Whether prices may be shown; `own` is the page's own switch. */
export function useShowPrice(own = true): boolean {
  const isAdmin = useIsAdminUser();
  const { price } = useMyAccess();
  return isAdmin || (price !== false && own !== false);
}

import { useMyAccess } from '@/context/access/access';
import { useSession } from '@/context/app';

const useIsAdminUser = (): boolean => useSession().isAdmin;

/** Whether prices may be shown; `fallback` is the screen's own price switch. */
export function useShowPrice(fallback = true): boolean {
  const isAdmin = useIsAdminUser();
  const { price } = useMyAccess();
  return isAdmin || (price !== false && fallback !== false);
}

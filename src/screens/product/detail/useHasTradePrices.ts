import { useSession } from '@/context/app';
import { useBizContext } from '@/screens/business';

/** Whether the portal prices the pieces for this customer. Others see the shop's prices. */
export function useHasTradePrices(): boolean {
  const { isAuthed } = useSession();
  const [context] = useBizContext();
  return isAuthed && !context?.closed;
}

import { useSession } from '@/context/app';
import { useNav } from '@/ui/navigation/nav';

export function useSignOut() {
  const { logout } = useSession();
  const nav = useNav();
  return async () => {
    await logout();
    nav?.reset('Login');
  };
}

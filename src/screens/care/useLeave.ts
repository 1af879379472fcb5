import { useNav } from '@/ui/navigation/nav';

/** Goes back, or to the main screen when nothing lies below. */
export function useLeave() {
  const nav = useNav();
  return () => (nav?.canGoBack ? nav.goBack() : nav?.reset('Main'));
}

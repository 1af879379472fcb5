import { useNav } from './nav';

/** Goes back, or to the main screen when nothing lies below. */
export function useBackOrMain() {
  const nav = useNav();
  return () => (nav?.canGoBack ? nav.goBack() : nav?.reset('Main'));
}

/*
 * Makes placeholder pages titled after their route.
 */
import { ComesLater } from '@/ui/ComesLater';
import { Screen } from '@/ui/Screen';

/** "MyRequests" is the page "My requests". */
const titleOf = (route: string) =>
  route
    .replace(/^Biz(?=[A-Z])/, '')
    .replace(/(?<=[a-z])[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

/**
 * Each call creates a new component type, so calling it during render would remount the page.
 * "BizOrderList" becomes "Order list".
 */
export const laterPage = (route: string) =>
  function LaterPage() {
    return (
      <Screen title={titleOf(route)}>
        <ComesLater title={titleOf(route)} />
      </Screen>
    );
  };

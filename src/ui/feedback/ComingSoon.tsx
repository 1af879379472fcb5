/*
 * Fills in for unbuilt screens with a titled placeholder, either used directly or made from a
 * route name.
 */
import type { ReactNode } from 'react';

import { FeedbackState } from './FeedbackState';
import type { IconName } from '../Icon';
import { Screen } from '../layout/Screen';

interface ComingSoonProps {
  title: string;
  icon?: IconName;
  children?: ReactNode;
}

/** Placeholder for a screen that isn't built yet. */
export function ComingSoon({ title, icon = 'diamond-outline', children }: ComingSoonProps) {
  return (
    <FeedbackState
      icon={icon}
      title={title}
      message="This page comes with a later version of the app."
    >
      {children}
    </FeedbackState>
  );
}

/** "MyRequests" becomes "My requests". */
const titleOf = (route: string) =>
  route
    .replace(/^Biz(?=[A-Z])/, '')
    .replace(/(?<=[a-z])[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

/**
 * Each call creates a new component type, so call it once per route, outside rendering; otherwise
 * React would remount the screen every time. "BizStockList" is titled "Stock list".
 */
export const comingSoonScreen = (route: string) =>
  function ComingSoonScreen() {
    return (
      <Screen title={titleOf(route)}>
        <ComingSoon title={titleOf(route)} />
      </Screen>
    );
  };

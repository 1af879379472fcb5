import type { ReactNode } from 'react';

import { FeedbackState } from './FeedbackState';
import type { IconName } from './Icon';

interface ComesLaterProps {
  title: string;
  icon?: IconName;
  children?: ReactNode;
}

/** Stands where a page will be that this version doesn't have yet. */
export function ComesLater({ title, icon = 'diamond-outline', children }: ComesLaterProps) {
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

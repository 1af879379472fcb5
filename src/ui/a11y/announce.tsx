import { Children, isValidElement, use, useEffect, useRef, type ReactNode } from 'react';
import { AccessibilityInfo, Platform, type TextProps } from 'react-native';

import type { Dictionary } from '@/i18n/languages';
import { translatePhrase } from '@/i18n/phrases';

import { DisplayPrefsContext } from '../displayPrefs';
import { useIsFocused } from '../navigation/nav';

/** Announcements that wait while the microphone records, because it would pick them up. */
let postponed: string[] | null = null;

/** For a text that mounts together with its live region, which Android doesn't announce. */
export function announce(text: string) {
  if (Platform.OS === 'web' || !text) return;
  if (postponed) postponed.push(text);
  else AccessibilityInfo.announceForAccessibility(text);
}

/** Call it when a recording starts, and the returned function when it ends. */
export function postponeAnnouncements() {
  const texts: string[] = (postponed = []);
  return () => {
    postponed = null;
    texts.splice(0).forEach(announce);
  };
}

/** Whether a text needs an `Announcement`: on Android, only views can be live regions. */
export function isLiveText(props: TextProps) {
  if (Platform.OS === 'web') return false;
  const live = props['aria-live'] ?? props.accessibilityLiveRegion ?? 'off';
  return live !== 'off' || (props.role ?? props.accessibilityRole) === 'alert';
}

/** Announces its text, and each change of it, once no other screen covers it. */
export function Announcement(props: SpokenProps) {
  const { dictionary } = use(DisplayPrefsContext);
  const text = spoken(props, dictionary);
  const isFocused = useIsFocused();
  const announced = useRef('');
  useEffect(() => {
    if (!isFocused || text === announced.current) return;
    announced.current = text;
    announce(text);
  }, [isFocused, text]);
  return null;
}

interface SpokenProps {
  translate?: boolean;
  children?: ReactNode;
}

/** The text that `Text` shows; it translates whole strings only. */
function spoken({ translate = true, children }: SpokenProps, dictionary: Dictionary): string {
  if (typeof children === 'string') {
    return translate ? translatePhrase(children, dictionary) : children;
  }
  return Children.toArray(children)
    .map((child) =>
      isValidElement<SpokenProps>(child) ? spoken(child.props, dictionary) : String(child),
    )
    .join('');
}

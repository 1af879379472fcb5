/*
 * Calls the component as a plain function and invokes the handlers found in the returned element's
 * props, so nothing is rendered. Navigation requests and posted messages are both judged by their
 * origin.
 */
import type { ReactElement } from 'react';
import { expect, it, vi } from 'vitest';

import type { SiteFrameProps } from './siteFrameRules';

/**
 * Vitest moves `vi.mock` above the imports, so the spy its factory uses must be hoisted as well.
 */
const openLink = vi.hoisted(() => vi.fn());
vi.mock('react-native-webview', () => ({ default: 'webview' }));
vi.mock('@/platform/links', () => ({ openLink }));

interface FrameProps {
  onShouldStartLoadWithRequest: (request: { url: string }) => boolean;
  onMessage: (event: { nativeEvent: { url: string; data: string } }) => void;
}

it('keeps the WebView on its origin, and accepts messages from that origin only', async () => {
  // With the path in a variable, TypeScript doesn't resolve the module, so the cast has to supply
  // its type.
  const nativePath = './SiteFrame.tsx';
  const { SiteFrame } = (await import(nativePath)) as {
    SiteFrame: (props: SiteFrameProps) => ReactElement<FrameProps>;
  };
  const onMessage = vi.fn();
  const frame = SiteFrame({
    url: 'https://site.test/tryon?id=1',
    title: 'Try on',
    onMessage,
  }).props;

  // The first two merely begin with the site's text; their origins run on to the next slash and so
  // differ.
  const others = [
    'https://site.test.evil.test/',
    'https://site.test@evil.test/',
    'tel:+9122555',
    'intent://scan#Intent;end',
    'javascript:alert(1)',
    'file:///etc/hosts',
  ];
  // Origins are compared in lower case, so the capitals in the host don't matter.
  expect(frame.onShouldStartLoadWithRequest({ url: 'https://SITE.test/next' })).toBe(true);
  expect(others.filter((url) => frame.onShouldStartLoadWithRequest({ url }))).toEqual([]);
  // Web and `tel:` links are passed on, while the last three schemes are dropped. Comparing all
  // calls also shows that the allowed page wasn't opened outside.
  expect(openLink.mock.calls.flat()).toEqual(others.slice(0, 3));

  frame.onMessage({ nativeEvent: { url: 'https://evil.test/', data: 'close' } });
  expect(onMessage).not.toHaveBeenCalled();
  frame.onMessage({ nativeEvent: { url: 'https://site.test/tryon?id=1', data: 'close' } });
  expect(onMessage).toHaveBeenCalledWith('close');
});

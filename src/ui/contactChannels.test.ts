/*
 * Checks which link each kind of contact button leads to, and which buttons are dropped. Each case
 * goes through the whole reader, so the scheme check applies to the generated links as well.
 */
import { describe, expect, it } from 'vitest';

import { readContacts } from './contactChannels';

/**
 * Undefined when the reader drops the button.
 */
const linkOf = (button: unknown) => readContacts({ success: true, buttons: [button] })[0]?.link;

describe('a contact channel', () => {
  // Handles and numbers are escaped for the place they take: "#" in a dial code becomes %23, and
  // "?" in an Instagram handle can't start a query. A full link with an accepted scheme is kept as
  // it is.
  it.each([
    [{ channel: 'WhatsApp', value: '+91 (22) 5550-0140' }, 'https://wa.me/+912255500140'],
    [{ type: 'call', value: '+91 22 5550' }, 'tel:+91%2022%205550'],
    [{ channel: 'call', value: '*#06#' }, 'tel:*%2306%23'],
    [{ channel: 'email', value: 'care@house.example' }, 'mailto:care@house.example'],
    [{ channel: 'line', value: '@house' }, 'https://line.me/R/ti/p/%40house'],
    [{ channel: 'telegram', url: '@house' }, 'https://t.me/house'],
    [{ channel: 'instagram', value: 'house?x=/..' }, 'https://www.instagram.com/house%3Fx%3D%2F..'],
    [{ channel: 'instagram', url: 'https://ig.example/house' }, 'https://ig.example/house'],
    [{ channel: 'maps', value: 'Diamond Court, Mumbai' }, /\?q=Diamond%20Court%2C%20Mumbai$/],
    [{ channel: 'maps', value: 'https://maps.example/1' }, 'https://maps.example/1'],
    [{ channel: 'facebook', value: '@house' }, 'https://www.facebook.com/house'],
    [{ channel: 'facebook', value: 'pages/House/7' }, 'https://www.facebook.com/pages/House/7'],
    [{ channel: 'facebook', value: 'profile.php?id=61' }, /\.com\/profile\.php\?id=61$/],
    [{ channel: 'custom', value: 'house.example/shop' }, 'https://house.example/shop'],
    [{ channel: 'wechat', link: 'weixin://dl/chat' }, 'weixin://dl/chat'],
  ])('%j opens %s', (button, link) =>
    expect(linkOf(button)).toEqual(typeof link === 'string' ? link : expect.stringMatching(link)),
  );

  it.each([
    'javascript:alert(1)',
    ' JavaScript:alert(1)',
    'data:text/html,x',
    'file:///etc/hosts',
    'content://sms',
    'intent://x#Intent;end',
    'blob:https://house.example/1',
    'call us',
  ])('never opens %s', (value) => expect(linkOf({ channel: 'custom', value })).toBeUndefined());

  it('is skipped without a kind or a target, and in a malformed response', () => {
    // `toString` exists on every plain object, so a lookup without an own-property check would
    // find a function instead of a channel.
    const buttons = [
      { channel: 'call' },
      { value: '1' },
      null,
      'x',
      { type: 'toString', url: 'x' },
    ];
    // The last response lacks `success: true`, so its buttons aren't read at all.
    for (const response of [{ success: true, buttons }, { success: true }, { buttons: [{}] }]) {
      expect(readContacts(response)).toEqual([]);
    }
  });
});

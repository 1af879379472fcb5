/*
 * Tests how a signed-in user is handed from one app or section to another. The tables check the
 * parsing of links and of the server's section list. The scenarios run the app on a simulated
 * phone against a sample shop, and check above all that tokens don't outlive their use.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest';

import { createTestPhone } from '@test/app';
import { eventually } from '@test/eventually';

import { ticketOf } from './appSwitch/pairs';
import { readAllowedSections } from './sections/sections';
import { startShop, type Shop } from '../../../sample/server';

// Escapes are decoded, and other parameters and the fragment are ignored. The host and the
// parameter name must match in full, so `switchboard` and `at` give nothing. A broken escape gives
// an empty ticket instead of throwing.
test.each([
  ['qv-customer://switch?t=a%2Bb%2Fc', 'a+b/c'],
  ['qv-customer://switch/?from=erp&t=abc#top', 'abc'],
  ['qv-customer://switchboard?t=abc', ''],
  ['qv-customer://switch?at=abc', ''],
  ['qv-customer://switch?t=%E0%A4', ''],
])('the ticket of %s is "%s"', (link, ticket) => expect(ticketOf(link)).toBe(ticket));

// Without `platform_aware` the result gains `marketing`. A value that isn't a list allows nothing.
test.each([
  [{ sections: ['erp', 'customer'] }, ['erp', 'customer', 'marketing']],
  [{ sections: ['erp', 'customer'], platform_aware: true }, ['erp', 'customer']],
  [{ sections: 'erp' }, []],
])('%j allows %j', (response, keys) => expect(readAllowedSections(response)).toEqual(keys));

describe('an administrator', () => {
  let shop: Shop;
  let phone: ReturnType<typeof createTestPhone>;
  let app: Awaited<ReturnType<typeof phone.launch>>;

  // Each test gets its own shop and phone, so tokens and device logs don't carry over.
  beforeEach(async () => {
    shop = await startShop();
    phone = createTestPhone();
    app = await phone.launch(shop);
    await app.now().login('vikram@house.example', 'brilliant');
  });
  afterEach(async () => {
    phone.close();
    await shop.close();
  });

  test('opens the ERP app with a ticket, or learns that it is missing', async () => {
    const { canSwitchToErp, switchToErpApp } = await import('./appSwitch/switchOut');
    expect(await canSwitchToErp()).toBe(true);
    expect(await switchToErpApp()).toEqual({ ok: true });
    expect(__device.log.at(-1)?.url).toMatch(/^velmora-erp:\/\/switch\?t=[\w%]{32,}$/);

    // Makes the device refuse to open the link, as if the other app weren't installed.
    __device.answer('links', 'open', false);
    expect(await switchToErpApp()).toEqual({ ok: false });
    expect(JSON.stringify(__device.log.at(-1))).toContain('Install the Velmora ERP app');
  });

  test('leaves no token of the customer behind after viewing as one', async () => {
    const { signInToSection } = await import('./sections/switchSection');
    const { enterViewAs, exitViewAs } = await import('./sections/viewAs');
    await signInToSection('customer', 'erp');
    // Signs the customer in directly at the shop, which gives a token whose end can be checked
    // there.
    const token = shop.state.signIn(shop.state.customers[0]!);
    const viewAs = await enterViewAs({ token, ledgerId: 7 });
    expect(app.now().user?.email).toBe('anaya@mehta.example');

    expect(await exitViewAs(viewAs!)).toEqual({ initial: 'Customer360', initialParams: { id: 7 } });
    expect(app.getToken()).toBeNull();
    expect(app.now().user?.email).toBe('vikram@house.example');
    // Retried, since the shop may drop the token only after `exitViewAs` has resolved.
    await eventually(() => expect(shop.state.customerOf(token)).toBeUndefined());
  });

  test('leaves the next user no token to switch sections with', async () => {
    const { signInToSection } = await import('./sections/switchSection');
    await signInToSection('customer', 'hrm');
    await app.now().logout();
    await app.now().login('anaya@mehta.example', 'brilliant');
    // The new user isn't an administrator, so success here would mean that the previous user's
    // token was still in use.
    await expect(signInToSection('customer', 'erp')).rejects.toThrow('Only administrators');
  });
});

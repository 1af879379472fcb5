/*
 * Follows server responses from parsing and merging to the flags that screens read. The first
 * group passes plain values to the readers and `mergeConfig`; the second patches the module-level
 * stores and reads the result through `configValue`. Those stores outlive a test, so the
 * configuration is set before each test and the overrides are emptied after it.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

import { configuration, configValue, mergeConfig } from './configuration';
import { DEFAULT_APP_CONFIG, readAppConfig, readStoreConfig } from './readConfig';
import { overrides } from '../access/overrides';

const response = {
  success: true,
  app: { app_name: 'House', login_required: 1, version: '1.0' },
  enabled: ['shop'],
  modules: { home: { features: { banner: 1, rail: '', greeting: null }, config: { title: 'Hi' } } },
  commerce: { flags: { gift: 0 } },
  settings: { glow_enabled: 0, voice_assistant_name: '  ', assistant_name: 'Mira' },
  erp_company_code: ' hlc ',
};

describe('the configuration', () => {
  it('parses to a valid shape whatever the server sent', () => {
    const malformed = [null, 7, 'x', [], {}, [null], { a: null, b: 5 }];
    for (const value of malformed) {
      // Gives every top-level field the same bad value, so a field added to the defaults is
      // covered too.
      const fields = Object.keys(DEFAULT_APP_CONFIG).map((field) => [field, value]);
      const config = readAppConfig(Object.fromEntries(fields));
      expect(config.tabs.concat(config.enabled as never)).toEqual([]);
      expect(config.app).toMatchObject({ app_name: '', app_enabled: true, maintenance: false });
      const store = readStoreConfig({ store: value, currencies: value, campaign: value });
      expect(store.store.base_currency).toBe('USD');
    }
  });

  it('takes the name of the app from either field', () => {
    expect(readAppConfig({ app: { name: 'House' } }).app.app_name).toBe('House');
  });

  it("takes update fields from this app's record and the rest from the customer app's", () => {
    const own = { success: true, app: { app_name: 'Staff', version: '2.0', min_version: null } };
    // `min_version: null` replaces the shared value because the merge asks whether a field is
    // present, not whether it is filled. `app_name` stays 'House', as it is no update field.
    expect(mergeConfig(response, own).app).toEqual({
      ...response.app,
      version: '2.0',
      min_version: null,
    });
    for (const unusable of [null, { success: false, app: {} }, { success: true }]) {
      expect(mergeConfig(response, unusable)).toBe(response);
    }
  });
});

describe('feature flags', () => {
  beforeEach(() => configuration.patch({ config: readAppConfig(response) }));
  afterEach(() => overrides.set({ screens: {}, features: {} }));

  it("prefer the user's override, then the server's value, then the fallback", () => {
    const value = configValue.get();
    expect([value.isEnabled('shop'), value.isEnabled('home')]).toEqual([true, false]);
    const feat = (key: string, fallback?: boolean) => configValue.get().feat('home', key, fallback);
    // Only the absent 'other' reaches the fallback. The empty and null features are present, so
    // they count as false.
    expect(['banner', 'rail', 'greeting', 'other'].map((key) => feat(key))).toEqual([
      true,
      false,
      false,
      true,
    ]);
    expect(feat('other', false)).toBe(false);
    // 'toString' exists on any object but isn't an own property of the flags, so the fallback
    // applies.
    expect([value.cflag('gift'), value.cflag('toString'), value.aiFeature('any')]).toEqual([
      false,
      true,
      true,
    ]);
    // The number 0 turns the banner off against the server's 1, while the text '0' is not empty
    // and turns the rail on.
    overrides.set({ screens: { shop: 0 }, features: { home: { banner: 0, rail: '0' } } });
    expect([feat('banner'), feat('rail')]).toEqual([false, true]);
    expect(configValue.get().isEnabled('shop')).toBe(false);
  });

  it('come with the derived assistant name and company code', () => {
    // A blank voice assistant name selects the default, even though `assistant_name` is set.
    expect(configValue.get()).toMatchObject({ assistantName: 'Ovia', erpCcode: 'HLC' });
    // A numeric code is read as empty, which selects the default company code.
    configuration.patch({ config: readAppConfig({ ...response, erp_company_code: 5 }) });
    expect(configValue.get().erpCcode).not.toBe('5');
  });
});

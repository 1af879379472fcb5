import { afterEach, beforeEach, describe, expect, it } from 'vitest';

import { configuration, configValue, mergeConfig } from './configuration';
import { DEFAULT_APP_CONFIG, readAppConfig, readStoreConfig } from './readConfig';
import { overrides } from '../access/overrides';

const answer = {
  success: true,
  app: { app_name: 'House', login_required: 1, version: '1.0' },
  enabled: ['shop'],
  modules: { home: { features: { banner: 1, rail: '', greeting: null }, config: { title: 'Hi' } } },
  commerce: { flags: { gift: 0 } },
  settings: { glow_enabled: 0, voice_assistant_name: '  ', assistant_name: 'Mira' },
  erp_company_code: ' hlc ',
};

describe('the configuration', () => {
  it('is sound, whatever the server sent', () => {
    const odd = [null, 7, 'x', [], {}, [null], { a: null, b: 5 }];
    for (const value of odd) {
      const fields = Object.keys(DEFAULT_APP_CONFIG).map((field) => [field, value]);
      const config = readAppConfig(Object.fromEntries(fields));
      expect(config.tabs.concat(config.enabled as never)).toEqual([]);
      expect(config.app).toMatchObject({ app_name: '', app_enabled: true, maintenance: false });
      const store = readStoreConfig({ store: value, currencies: value, campaign: value });
      expect(store.store.base_currency).toBe('');
    }
  });

  it('takes updates from the record of this app, and the rest from that of the customers', () => {
    const own = { success: true, app: { app_name: 'Staff', version: '2.0', min_version: null } };
    expect(mergeConfig(answer, own).app).toEqual({
      ...answer.app,
      version: '2.0',
      min_version: null,
    });
    for (const useless of [null, { success: false, app: {} }, { success: true }]) {
      expect(mergeConfig(answer, useless)).toBe(answer);
    }
  });
});

describe('a switch', () => {
  beforeEach(() => configuration.patch({ config: readAppConfig(answer) }));
  afterEach(() => overrides.set({ screens: {}, features: {} }));

  it('is decided by the person, then by the server, then by the page', () => {
    const value = configValue.get();
    expect([value.isEnabled('shop'), value.isEnabled('home')]).toEqual([true, false]);
    const feat = (key: string, fallback?: boolean) => configValue.get().feat('home', key, fallback);
    expect(['banner', 'rail', 'greeting', 'other'].map((key) => feat(key))).toEqual([
      ...[true, false, false, true],
    ]);
    expect(feat('other', false)).toBe(false);
    expect([value.cflag('gift'), value.cflag('toString'), value.aiFeature('any')]).toEqual([
      ...[false, true, true],
    ]);
    overrides.set({ screens: { shop: 0 }, features: { home: { banner: 0, rail: '0' } } });
    expect([feat('banner'), feat('rail')]).toEqual([false, true]);
    expect(configValue.get().isEnabled('shop')).toBe(false);
  });

  it('stands beside names that are worked out', () => {
    // A name of blanks asks for the app's own, though another one is there.
    expect(configValue.get()).toMatchObject({ assistantName: 'Ovia', erpCcode: 'HLC' });
    configuration.patch({ config: readAppConfig({ ...answer, erp_company_code: 5 }) });
    expect(configValue.get().erpCcode).not.toBe('5');
  });
});

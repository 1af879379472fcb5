/*
 * Checks how package id, app key, company code and mode together decide a build's keys, company
 * and server URLs. The table runs settings through resolveBuild with one set of servers, and the
 * two later tests cover the cases where the API and ERP addresses don't simply follow the firm.
 */
import { describe, expect, it } from 'vitest';

import { resolveBuild, serverSetting } from './edition';

/**
 * Each setting has a host of its own, so an expected URL shows which setting was chosen.
 */
const servers = {
  VELMORA_SERVER_ROOT: 'https://velmora.test',
  QUENZA_SERVER_ROOT: 'https://quenza.test',
  HALCYRA_SERVER_ROOT: 'https://halcyra.test',
  FALLBACK_SERVER_ROOT: 'https://fallback.test',
};

describe('resolveBuild', () => {
  // Each row holds a title, the settings, the constants to look for and the server root.
  it.each([
    [
      'a package that names no firm',
      { packageId: 'com.wyv.customer' },
      { ERP_DEFAULT_CCODE: 'VELMORA', APP_KEY: 'qv-customer', logo: null },
      'https://fallback.test',
    ],
    [
      'a lower-case company code',
      { packageId: 'com.wyv.customer', erpCcode: ' qz ' },
      { ERP_DEFAULT_CCODE: 'QZ', logo: 'QZ' },
      'https://quenza.test',
    ],
    [
      'the third firm by its package',
      { packageId: 'com.orvanta.halcyracustomer' },
      { ERP_DEFAULT_CCODE: 'HLC', logo: 'HLC' },
      'https://halcyra.test',
    ],
    [
      'an ERP key',
      { packageId: 'x', appKey: 'velmora-erp' },
      { APP_KEY: 'velmora-erp', CUSTOMER_APP_KEY: 'qv-customer' },
      'https://velmora.test',
    ],
    [
      'another ERP key',
      { packageId: 'x', appKey: 'halcyra-erp' },
      { CUSTOMER_APP_KEY: 'halcyra-customer', ERP_DEFAULT_CCODE: 'HALCYRA' },
      'https://halcyra.test',
    ],
    [
      'an http apiBase is ignored',
      { packageId: 'quenza', apiBase: 'http://a.test/api/custapp' },
      { CUSTOMER_APP_KEY: 'quenza-customer' },
      'https://quenza.test',
    ],
  ])('%s', (_, settings, expected, root) => {
    // Servers are added here, so a row lists only what sets its build apart.
    const build = resolveBuild({ ...settings, servers });
    expect(build).toMatchObject(expected);
    // Both bases are built from one root, because no row is a staff build on the fallback server.
    expect(build.API_BASE).toBe(`${root}/api/custapp`);
    expect(build.HRM_BASE).toBe(`${root}/api/hrmmobile`);
  });

  // The package id alone would select the Quenza server. The trailing slash must go, and the ERP
  // base is what remains without the API path.
  it('prefers an https apiBase over every other rule', () => {
    const build = resolveBuild({ packageId: 'quenza', apiBase: 'https://a.test/api/custapp/' });
    expect(build).toMatchObject({
      API_BASE: 'https://a.test/api/custapp',
      ERP_BASE: 'https://a.test',
      API_ORIGIN: 'https://a.test',
    });
    // Null tells the caller that no server setting is needed.
    expect(serverSetting({ apiBase: 'https://a.test' })).toBeNull();
  });

  // The upper-case mode also shows that case is ignored. Only the ERP side moves to Velmora; the
  // customer API stays on the fallback server.
  it('sends staff builds without a firm to the first firm’s ERP', () => {
    const build = resolveBuild({ packageId: 'x', appMode: 'HRMS', servers });
    expect(build).toMatchObject({
      APP_KEY: 'velmora-hrms',
      API_BASE: 'https://fallback.test/api/custapp',
      ERP_BASE: 'https://velmora.test',
    });
  });
});

import { siteSetting, type SiteUse } from './edition';
import { API_ORIGIN, COMPANY_CODE, deployment } from '.';

/** The origin of this edition's public web site. Every address on that site starts here. */
export const editionSite = (use: SiteUse = 'portal'): string =>
  deployment(
    siteSetting(use, {
      company: COMPANY_CODE,
      apiOrigin: API_ORIGIN,
      hasHalcyraSite: !!deployment('HALCYRA_SITE_ORIGIN'),
    }),
  ) ||
  // Only a build for a development server may lack its site.
  API_ORIGIN;

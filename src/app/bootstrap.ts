import { API_ORIGIN, APP_KEY, APP_MODE, ERP_BASE, ERP_DEFAULT_CCODE, HRM_ORIGIN } from '@/config';
import { startContext } from '@/context/app';
import { initErrorReporter } from '@/diagnostics/errors';

const reportOrigins: Record<string, string> = { storefront: API_ORIGIN, hrms: HRM_ORIGIN };

/** Starts error reporting, session restore and the config request before the first render. */
export function bootstrap() {
  initErrorReporter({
    appKey: APP_KEY,
    ccode: ERP_DEFAULT_CCODE,
    fallbackOrigin: reportOrigins[APP_MODE] ?? ERP_BASE,
  });
  startContext();
}

import { API_ORIGIN, APP_KEY, APP_MODE, ERP_BASE, ERP_DEFAULT_CCODE, HRM_ORIGIN } from '@/config';
import { startContext } from '@/context/app';
import { initErrorReporter } from '@/diagnostics/errors';
import { deleteMediaBefore } from '@/platform/files';

const reportOrigins: Record<string, string> = { storefront: API_ORIGIN, hrms: HRM_ORIGIN };

/** Long enough for the first screen to have loaded. */
const CLEANUP_DELAY_MS = 20_000;

/** Starts error reporting, session restore and the config request before the first render. */
export function bootstrap() {
  initErrorReporter({
    appKey: APP_KEY,
    ccode: ERP_DEFAULT_CCODE,
    fallbackOrigin: reportOrigins[APP_MODE] ?? ERP_BASE,
  });
  startContext();
  // Deletes photos and recordings that an earlier run left behind when Android ended it.
  const startedAt = Date.now();
  setTimeout(() => void deleteMediaBefore(startedAt).catch(() => {}), CLEANUP_DELAY_MS);
}

import type { ComponentType } from 'react';

import { cartRemoved } from '@/context/cart';
import { pages as auth } from '@/screens/auth/pages';
import { pages as catalogue } from '@/screens/catalogue/pages';
import { pages as main } from '@/screens/main/pages';
import { pages as product } from '@/screens/product/pages';

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each page names its own params
export type Page = ComponentType<any>;
/** Pages are loaded when they are first opened. */
type Loader = () => Promise<Page>;

const portal: Loader = () => import('./PortalNotInThisBuild').then((m) => m.PortalNotInThisBuild);

/** Routes whose pages come with a later version. */
const later = (names: string): Record<string, Loader> =>
  Object.fromEntries(
    names
      .split(' ')
      .map((name) => [name, () => import('./LaterPage').then((m) => m.laterPage(name))]),
  );

/** Every page by its route name: what notices, links and other pages open it by. */
export const routes: Record<string, Loader> = {
  ...later(
    'PdfViewer ReportView BusinessHub BizSummary BizInvoices BizReports BizProduction ' +
      'BizOrderStatus BizMemo BizShipments BizCertificates BizMetal BizDocs BizProfile BizRequests ' +
      'BizTeam BizLinesheet Search ProductClassic ProductList Categories Compare Cart OrderDetail ' +
      'Exhibitions VoiceCommand ClientChat TalkToUs Appointments MyRequests MyOutstanding ForYou ' +
      'Tasks Activity EditProfile ChangePassword DeleteAccount UserAccess NotificationSettings ' +
      'AccountHub Contact ReferEarn Emi Rewards Notifications Addresses Page LoginHistory ' +
      'Exhibition ItemCertificates ScanTag CertifiedStones ImageCatalogue ExhibitionDoc SalesDocs ' +
      'SalesDocDetail SalesDocBuilder Proforma ProformaInvoice ProformaPreview Stock MyDocuments',
  ),
  ...auth,
  ...catalogue,
  ...main,
  ...product,
  Splash: () => import('./start/SplashScreen').then((m) => m.SplashScreen),
  Onboarding: () => import('./start/OnboardingScreen').then((m) => m.OnboardingScreen),
  HrmPortal: portal,
  ErpPortal: portal,
  RiderPortal: portal,
  OnboardingPortal: portal,
};
if (cartRemoved()) delete routes.Cart;

/** A name that no page has leads back through the splash page. */
export const pageName = (name: string) => (Object.hasOwn(routes, name) ? name : 'Splash');

const loaded = new Map<string, Page>();
export const loadedPage = (name: string) => loaded.get(pageName(name));

/** Loads a page's code; called ahead of time for the page that most likely comes next. */
export async function loadPage(name: string): Promise<Page> {
  const page = await (routes[pageName(name)] as Loader)();
  loaded.set(pageName(name), page);
  return page;
}

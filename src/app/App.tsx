import { StatusBar } from 'expo-status-bar';
import { Suspense, type ReactNode } from 'react';
import { Platform } from 'react-native';

import { API_ORIGIN, APP_KEY, APP_MODE, ERP_BASE, ERP_DEFAULT_CCODE, HRM_ORIGIN } from '@/config';
import { AppProviders, useAppearance } from '@/context/app';
import { initErrorReporter } from '@/diagnostics/errors';
import { FlyProvider } from '@/ui/Fly';
import { LookProvider } from '@/ui/look';
import { SavePicker } from '@/ui/SavePicker';

import { ErrorBoundary } from './ErrorBoundary';
import { Gate } from './Gate';
import { Ground } from './Ground';
import { ModuleLoading } from './ModuleLoading';
import { UpdateGate } from './UpdateGate';
import { devPage } from './devPage';
import { PresetFonts, useFontsSettled } from './fonts';

const reportOrigins: Record<string, string> = { storefront: API_ORIGIN, hrms: HRM_ORIGIN };
initErrorReporter({
  appKey: APP_KEY,
  ccode: ERP_DEFAULT_CCODE,
  fallbackOrigin: reportOrigins[APP_MODE] ?? ERP_BASE,
});

const DevPage = __DEV__ && Platform.OS === 'web' ? devPage() : null;

export function App() {
  const fontsSettled = useFontsSettled();
  return (
    <ErrorBoundary>
      <AppProviders>{fontsSettled ? <Pages /> : <Ground />}</AppProviders>
    </ErrorBoundary>
  );
}

const Pages = () => (
  <FlyProvider>
    <Looks>
      <Suspense fallback={<ModuleLoading />}>{DevPage ? <DevPage /> : <Gate />}</Suspense>
      <SavePicker />
      <UpdateGate />
    </Looks>
  </FlyProvider>
);

/** The look in force, for every text and view, and for the phone's own status bar. */
function Looks({ children }: { children: ReactNode }) {
  const { theme, fontScale } = useAppearance();
  return (
    <LookProvider fontScale={fontScale}>
      <StatusBar style={theme.dark ? 'light' : 'dark'} />
      <PresetFonts />
      {children}
    </LookProvider>
  );
}

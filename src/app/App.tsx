import { StatusBar } from 'expo-status-bar';
import { Suspense, type ReactNode } from 'react';
import { Platform } from 'react-native';

import { AppProviders, useAppearance } from '@/context/app';
import { FlyProvider } from '@/ui/Fly';
import { LookProvider } from '@/ui/look';
import { SavePicker } from '@/ui/SavePicker';

import { ErrorBoundary } from './ErrorBoundary';
import { Gate } from './Gate';
import { Ground } from './Ground';
import { ModuleLoading } from './ModuleLoading';
import { Patient } from './Patient';
import { UpdateGate } from './UpdateGate';
import { devPage } from './devPage';
import { PresetFonts, useFontsSettled } from './fonts';

const DevPage = __DEV__ && Platform.OS === 'web' ? devPage() : null;

/** For what only ever lies above a page that is already there. */
const AFTER_FIRST_PAGE = 100;

export function App() {
  const fontsSettled = useFontsSettled();
  const { appearanceReady } = useAppearance();
  return (
    <ErrorBoundary>
      <AppProviders>
        {fontsSettled && appearanceReady ? (
          <Pages />
        ) : (
          <Patient meanwhile={<Ground />}>
            <ModuleLoading />
          </Patient>
        )}
      </AppProviders>
    </ErrorBoundary>
  );
}

const Pages = () => (
  <FlyProvider>
    <Looks>
      <Suspense fallback={<ModuleLoading />}>{DevPage ? <DevPage /> : <Gate />}</Suspense>
      <Patient after={AFTER_FIRST_PAGE}>
        {() => (
          <>
            <SavePicker />
            <UpdateGate />
          </>
        )}
      </Patient>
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

import { StatusBar } from 'expo-status-bar';
import { Suspense, type ReactNode } from 'react';
import { Platform } from 'react-native';

import { AppProviders, useAppearance } from '@/context/app';
import { DisplayPrefsProvider } from '@/ui/displayPrefs';
import { FlyProvider } from '@/ui/motion/Fly';
import { SavePicker } from '@/ui/overlays/SavePicker';

import { Delayed } from './Delayed';
import { devScreen } from './dev/devScreen';
import { ErrorBoundary } from './ErrorBoundary';
import { PresetFonts, useFontsSettled } from './fonts';
import { Gate } from './gates/Gate';
import { UpdateGate } from './gates/UpdateGate';
import { LaunchBackground } from './LaunchBackground';
import { ModuleLoading } from './ModuleLoading';

const DevPage = __DEV__ && Platform.OS === 'web' ? devScreen() : null;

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
          <Delayed fallback={<LaunchBackground />}>
            <ModuleLoading />
          </Delayed>
        )}
      </AppProviders>
    </ErrorBoundary>
  );
}

const Pages = () => (
  <FlyProvider>
    <DisplayRoot>
      <Suspense fallback={<ModuleLoading />}>{DevPage ? <DevPage /> : <Gate />}</Suspense>
      <Delayed after={AFTER_FIRST_PAGE}>
        {() => (
          <>
            <SavePicker />
            <UpdateGate />
          </>
        )}
      </Delayed>
    </DisplayRoot>
  </FlyProvider>
);

/** The look in force, for every text and view, and for the phone's own status bar. */
function DisplayRoot({ children }: { children: ReactNode }) {
  const { theme, fontScale } = useAppearance();
  return (
    <DisplayPrefsProvider fontScale={fontScale}>
      <StatusBar style={theme.dark ? 'light' : 'dark'} />
      <PresetFonts />
      {children}
    </DisplayPrefsProvider>
  );
}

/*
 * Chooses what fills the window as startup progresses: a plain background until the fonts settle,
 * a loading view if the appearance takes longer, then the content. The error boundary is
 * outermost, so a render failure inside the providers below it is caught too. The content shows a
 * development screen or the gate, and mounts the two overlays a moment later.
 */
import { StatusBar } from 'expo-status-bar';
import { Suspense, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { AppConfigProvider, useAppearance } from '@/context/app';
import { SafeAreaProvider } from '@/platform/safeArea';
import { DisplayPrefsProvider } from '@/ui/displayPrefs';
import { useSidePadding } from '@/ui/layout/insets';
import { FlyProvider } from '@/ui/motion/Fly';
import { SavePicker } from '@/ui/overlays/SavePicker';
import { View } from '@/ui/View';

import { Delayed } from './Delayed';
import { devScreen } from './dev/devScreen';
import { ErrorBoundary } from './ErrorBoundary';
import { useFontsSettled } from './fonts';
import { Gate } from './gates/Gate';
import { UpdateGate } from './gates/UpdateGate';
import { LaunchBackground } from './LaunchBackground';
import { ModuleLoading } from './ModuleLoading';

/**
 * Picked once when the module loads. A lazy component created during render would be a new type
 * each time, so the screen would keep remounting.
 */
const DevScreen = __DEV__ ? devScreen() : null;

/** Overlays mount this many milliseconds after the first screen. */
const OVERLAY_DELAY_MS = 100;

export function App() {
  const fontsSettled = useFontsSettled();
  const { appearanceReady } = useAppearance();
  // If the fonts settle at 0 ms and the appearance is still not ready, the background stays until
  // 400 ms. ModuleLoading then mounts, and its own Delayed holds the spinner back until about 800
  // ms.
  return (
    <ErrorBoundary>
      <SafeAreaProvider>
        <AppConfigProvider>
          {!fontsSettled ? (
            <LaunchBackground />
          ) : appearanceReady ? (
            <AppContent />
          ) : (
            <Delayed fallback={<LaunchBackground />}>
              <ModuleLoading />
            </Delayed>
          )}
        </AppConfigProvider>
      </SafeAreaProvider>
    </ErrorBoundary>
  );
}

const AppContent = () => (
  <FlyProvider>
    <DisplayRoot>
      <SideInsets>
        <Suspense fallback={<ModuleLoading />}>{DevScreen ? <DevScreen /> : <Gate />}</Suspense>
      </SideInsets>
      <Delayed after={OVERLAY_DELAY_MS}>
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

/** Applies the text size and language to everything below it. */
function DisplayRoot({ children }: { children: ReactNode }) {
  const { fontScale } = useAppearance();
  return (
    <DisplayPrefsProvider fontScale={fontScale}>
      <SystemAppearance />
      {children}
    </DisplayPrefsProvider>
  );
}

/** Keeps every screen clear of the navigation bar and the camera cutout in landscape. */
function SideInsets({ children }: { children: ReactNode }) {
  const { theme } = useAppearance();
  const sides = useSidePadding();
  // The padding sits on the outer view, so the theme background also fills the strips beside the
  // content.
  return (
    <View style={[styles.fill, sides, { backgroundColor: theme.bg }]}>
      <View style={styles.fill}>{children}</View>
    </View>
  );
}

function SystemAppearance() {
  const { theme } = useAppearance();
  // The style names the colour of the bar's content, hence light on a dark theme.
  return <StatusBar style={theme.dark ? 'light' : 'dark'} />;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

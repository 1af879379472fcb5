import { useEffect, useState, type ReactNode } from 'react';
import { Keyboard, Platform, StyleSheet, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { clip } from '../clip';
import { FocusProvider, ScreenNav, useNav, type NavEntry } from './nav';
import { ScreenTransition } from './ScreenTransition';
import { useScreenFocus } from '../a11y/screenFocus';
import { ToastHost } from '../overlays/Toast';
import { View, type ViewProps } from '../View';

interface StackProps {
  /** Draws an entry's page. Declare it outside the component: a new function redraws every page. */
  page: (entry: NavEntry) => ReactNode;
}

/** How long a page stays in sight below the one that opens over it. */
const COVERING = 220;

/** All open pages, each as it was left; only the top one is seen, heard and touched. */
export function Stack({ page }: StackProps) {
  const nav = useNav();
  const { bg } = useTheme();
  const top = nav?.current.key;
  useEffect(() => () => Keyboard.dismiss(), [top]);
  return (
    <View style={[styles.stack, { backgroundColor: bg }]}>
      {nav?.stack.map((entry, depth) => (
        <Layer
          key={entry.key}
          entry={entry}
          active={entry.key === top}
          canGoBack={depth > 0}
          dir={entry.key === top ? nav.dir : 'none'}
          page={page}
        />
      ))}
      <ToastHost />
    </View>
  );
}

interface LayerProps extends StackProps {
  entry: NavEntry;
  active: boolean;
  canGoBack: boolean;
  dir: string;
}

function Layer({ entry, active, canGoBack, dir, page }: LayerProps) {
  // Nobody moved to the first page of a launch.
  const [isFirst] = useState(active && dir === 'none');
  const ref = useScreenFocus(active, isFirst);
  return (
    <KeepScroll ref={ref} role="main" active={active} style={StyleSheet.absoluteFill}>
      <FocusProvider focused={active}>
        <ScreenNav entry={entry} canGoBack={canGoBack}>
          <ScreenTransition covered={!active} dir={dir} still={isFirst}>
            {page(entry)}
          </ScreenTransition>
        </ScreenNav>
      </FocusProvider>
    </KeepScroll>
  );
}

/**
 * The frame of one open page. A covered page keeps its place and its scroll offset: taken out of
 * the layout it would lose them, so it is only not painted.
 */
export function KeepScroll({ active, style, ...rest }: ViewProps & { active: boolean }) {
  const covered = useCovered(active);
  return (
    <View
      {...rest}
      aria-hidden={!active}
      accessibilityElementsHidden={!active}
      importantForAccessibility={active ? 'auto' : 'no-hide-descendants'}
      pointerEvents={active ? 'auto' : under}
      style={[style, covered && parked]}
    />
  );
}

function useCovered(active: boolean): boolean {
  const { reducedEffects } = useTheme();
  const [covered, setCovered] = useState(!active);
  useEffect(() => {
    if (active) return;
    const timer = setTimeout(() => setCovered(true), reducedEffects ? 0 : COVERING);
    return () => {
      clearTimeout(timer);
      setCovered(false);
    };
  }, [active, reducedEffects]);
  return covered && !active;
}

/** In the browser it would restyle all of the covered page, and the open one lies over it anyway. */
const under = Platform.select({ web: 'auto', default: 'none' } as const);

const parked = Platform.select({
  web: { visibility: 'hidden', contentVisibility: 'hidden' } as ViewStyle,
  default: { opacity: 0 },
});

const styles = StyleSheet.create({ stack: { flex: 1, ...clip } });

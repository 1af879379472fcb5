import { useEffect, useState, type ReactNode } from 'react';
import { Keyboard, Platform, StyleSheet, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { FocusProvider, ScreenNav, useNav, type NavEntry } from './nav';
import { ScreenTransition } from './ScreenTransition';
import { useScreenFocus } from '../a11y/screenFocus';
import { clip } from '../clip';
import { useReducedEffects } from '../motion/useLoop';
import { ToastHost } from '../overlays/Toast';
import { View, type ViewProps } from '../View';

interface StackProps {
  /** Declare it outside the component: a new function re-renders every screen. */
  renderScreen: (entry: NavEntry) => ReactNode;
}

/** How long a screen stays visible under the one that opens over it. */
const HIDE_DELAY_MS = 220;

/** Keeps every open screen mounted; only the top one is visible, accessible and touchable. */
export function Stack({ renderScreen }: StackProps) {
  const nav = useNav();
  const { bg } = useTheme();
  const top = nav?.current.key;
  useEffect(() => () => Keyboard.dismiss(), [top]);
  return (
    <View style={[styles.stack, { backgroundColor: bg }]}>
      {nav?.stack.map((entry, depth) => (
        <StackScreen
          key={entry.key}
          entry={entry}
          active={entry.key === top}
          canGoBack={depth > 0}
          dir={entry.key === top ? nav.dir : 'none'}
          renderScreen={renderScreen}
        />
      ))}
      <ToastHost />
    </View>
  );
}

interface StackScreenProps extends StackProps {
  entry: NavEntry;
  active: boolean;
  canGoBack: boolean;
  dir: string;
}

function StackScreen({ entry, active, canGoBack, dir, renderScreen }: StackScreenProps) {
  // The initial screen was not navigated to, so it has no entrance.
  const [isInitial] = useState(active && dir === 'none');
  const ref = useScreenFocus(active, isInitial);
  return (
    <KeepScroll ref={ref} role="main" active={active} style={StyleSheet.absoluteFill}>
      <FocusProvider focused={active}>
        <ScreenNav entry={entry} canGoBack={canGoBack}>
          <ScreenTransition covered={!active} dir={dir} skipEntrance={isInitial}>
            {renderScreen(entry)}
          </ScreenTransition>
        </ScreenNav>
      </FocusProvider>
    </KeepScroll>
  );
}

/**
 * The container of one screen. A covered screen is hidden but stays in the layout:
 * `display: none` would lose its scroll offset.
 */
function KeepScroll({ active, style, ...rest }: ViewProps & { active: boolean }) {
  const covered = useCovered(active);
  return (
    <View
      {...rest}
      aria-hidden={!active}
      accessibilityElementsHidden={!active}
      importantForAccessibility={active ? 'auto' : 'no-hide-descendants'}
      pointerEvents={active ? 'auto' : coveredPointerEvents}
      style={[style, covered && hiddenStyle]}
    />
  );
}

function useCovered(active: boolean): boolean {
  const reducedEffects = useReducedEffects();
  const [covered, setCovered] = useState(!active);
  useEffect(() => {
    if (active) return;
    const timer = setTimeout(() => setCovered(true), reducedEffects ? 0 : HIDE_DELAY_MS);
    return () => {
      clearTimeout(timer);
      setCovered(false);
    };
  }, [active, reducedEffects]);
  return covered && !active;
}

/** On the web, 'none' would restyle the whole covered screen, which the top one overlaps anyway. */
const coveredPointerEvents = Platform.select({ web: 'auto', default: 'none' } as const);

const hiddenStyle = Platform.select({
  web: { visibility: 'hidden', contentVisibility: 'hidden' } as ViewStyle,
  default: { opacity: 0 },
});

const styles = StyleSheet.create({ stack: { flex: 1, ...clip } });

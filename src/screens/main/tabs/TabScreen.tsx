import { createElement, useDeferredValue } from 'react';
import { StyleSheet } from 'react-native';

import { useLazyModule } from '@/ui/data/useLazyModule';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Screen } from '@/ui/layout/Screen';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { loadTab } from './tabScreens';

/** Loads a tab's code and renders it. In a browser the download can fail. */
export function TabScreen(props: MainTabProps) {
  const { tabKey } = props;
  const { module, failed, retry } = useLazyModule(() => loadTab(tabKey), { key: tabKey });
  // Deferred, so that the first render of a heavy tab doesn't block touches.
  const component = useDeferredValue(module);
  if (component) return createElement(component, props);
  return (
    <Screen header={null} style={styles.center}>
      {failed ? (
        <FeedbackState
          error
          title="Connection problem"
          message="This page could not be loaded. Check your connection."
          onRetry={retry}
        />
      ) : (
        <FeedbackState loading />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ center: { justifyContent: 'center' } });

import { createElement, startTransition, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Screen } from '@/ui/layout/Screen';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { loadTab, type TabPage as Page } from './tabScreens';

/** A tab's page, once its code is there; over a browser's connection it may not come. */
export function TabScreen(props: MainTabProps) {
  const { page, isMissing, retry } = useTabCode(props.tabKey);
  if (page) return createElement(page, props);
  return (
    <Screen header={null} style={styles.middle}>
      {isMissing ? (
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

function useTabCode(key: string) {
  const [attempt, setAttempt] = useState(0);
  const [{ page, missing }, settle] = useState<{ page?: Page; missing?: number }>({});
  useEffect(() => {
    // A great page is drawn bit by bit, and holds up no touch.
    const settled = (result: { page?: Page; missing?: number }) =>
      startTransition(() => settle(result));
    loadTab(key).then(
      (loaded) => settled({ page: loaded }),
      () => settled({ missing: attempt }),
    );
  }, [key, attempt]);
  return {
    page,
    isMissing: missing === attempt,
    retry: () => setAttempt(attempt + 1),
  };
}

const styles = StyleSheet.create({ middle: { justifyContent: 'center' } });

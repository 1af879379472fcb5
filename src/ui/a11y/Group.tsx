import { AccessibilityInfo, Platform } from 'react-native';

import { createStore, useStore } from '@/lib/store';

import { GroupNameContext } from '../displayPrefs';
import { View, type ViewProps } from '../View';

const hasScreenReader = createStore(false);
if (Platform.OS !== 'web') {
  AccessibilityInfo.isScreenReaderEnabled().then(hasScreenReader.set, () => undefined);
  AccessibilityInfo.addEventListener('screenReaderChanged', hasScreenReader.set);
}

/**
 * One thing among others of its kind, with its buttons. A browser names the group. Android can't, so
 * the buttons' labels get its name, but only for a screen reader: recycled rows would render slower.
 */
export function Group({ name, ...view }: ViewProps & { name: string }) {
  const isSpoken = useStore(hasScreenReader);
  if (Platform.OS === 'web') return <View role="group" aria-label={name} {...view} />;
  return (
    <GroupNameContext value={isSpoken ? name : ''}>
      <View {...view} />
    </GroupNameContext>
  );
}

import { useEffect, useRef } from 'react';
import { StyleSheet, type View as NativeView } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';

interface FormMessageProps {
  /** When empty, the message takes no space. */
  text?: string;
  theme?: AppTheme;
}

/** A form's error message. Place it just above the submit button; screen readers announce it. */
export function FormMessage({ text, theme }: FormMessageProps) {
  const appTheme = useTheme();
  const { danger } = theme ?? appTheme;
  const ref = useRef<NativeView>(null);
  useEffect(() => {
    // On the web, Enter can submit a form while its button is scrolled out of view.
    const element = ref.current as unknown as Partial<Element> | null;
    if (text) element?.scrollIntoView?.({ block: 'nearest' });
  }, [text]);
  return (
    <View
      ref={ref}
      role="alert"
      accessibilityLiveRegion="assertive"
      style={text ? styles.row : styles.empty}
    >
      {text ? (
        <>
          <Icon name="alert-circle-outline" size={18} color={danger} />
          <Text variant="label" style={[styles.text, { color: danger }]}>
            {text}
          </Text>
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 },
  // Out of the layout flow, so that it adds no `gap` to the form.
  empty: { position: 'absolute' },
  text: { flexShrink: 1 },
});

import { useEffect, useRef } from 'react';
import { StyleSheet, type View as NativeView } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';

interface FormMessageProps {
  /** Nothing, and the message takes no room. */
  text?: string;
  theme?: AppTheme;
}

/** Why a form was not taken. It belongs right above the button, and is read out at once. */
export function FormMessage({ text, theme }: FormMessageProps) {
  const current = useTheme();
  const { danger } = theme ?? current;
  const place = useRef<NativeView>(null);
  useEffect(() => {
    // In a browser, the return key sends a form whose button is out of sight.
    const element = place.current as unknown as Partial<Element> | null;
    if (text) element?.scrollIntoView?.({ block: 'nearest' });
  }, [text]);
  return (
    <View
      ref={place}
      role="alert"
      accessibilityLiveRegion="assertive"
      style={text ? styles.line : styles.none}
    >
      {text ? (
        <>
          <Icon name="alert-circle-outline" size={18} color={danger} />
          <Text style={[styles.text, { color: danger }]}>{text}</Text>
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 },
  // Out of the flow, so that a gap between the form's rows doesn't count it.
  none: { position: 'absolute' },
  text: { flexShrink: 1, fontSize: 13.5, lineHeight: 20, fontWeight: '600' },
});

/*
 * Shows the counter's current short message in a floating box and nothing when its text is empty.
 * It only reads the shared `shown` store; whoever fills that store also decides when the message
 * goes.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useStore } from '@/lib/store';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { useCounter } from '../counter';

interface FlashMessageProps {
  /** The variant for the generate sheet. */
  framed?: boolean;
  /** Places it, with `top` or `bottom`. */
  style: StyleProp<ViewStyle>;
}

export function FlashMessage({ framed, style }: FlashMessageProps) {
  const { text, name } = useStore(useCounter().messages.shown);
  // The outer view stays mounted without a message, so screen readers already know the status
  // region when a text appears in it. It spans the width but lets touches through to what lies
  // below.
  return (
    <View role="status" style={[styles.host, style]}>
      {text ? (
        <View style={[styles.box, framed && styles.framed]}>
          <Text variant="label" weight="700" style={styles.text}>
            <Text>{text}</Text>
            {name ? <Text translate={false}>{` ${name}`}</Text> : null}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  host: { position: 'absolute', left: 16, right: 16, alignItems: 'center', pointerEvents: 'none' },
  box: {
    maxWidth: 480,
    paddingHorizontal: 16,
    paddingVertical: 11,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: '#3F3F46',
    backgroundColor: '#18181B',
    boxShadow: '0 6px 20px rgba(0,0,0,0.25)',
  },
  framed: { borderColor: '#E07820', backgroundColor: '#3B2410' },
  text: { color: '#FFFFFF', textAlign: 'center' },
});

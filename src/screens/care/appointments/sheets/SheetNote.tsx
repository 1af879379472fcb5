import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';

export interface Note {
  text: string;
  failed?: boolean;
}

/** A sheet's status line. */
export function SheetNote({ text, failed = false }: Note) {
  return (
    <Text
      role={failed ? 'alert' : undefined}
      aria-live={failed ? undefined : 'polite'}
      variant="label"
      tone={failed ? 'danger' : 'primary'}
      style={styles.note}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ note: { marginTop: 4 } });

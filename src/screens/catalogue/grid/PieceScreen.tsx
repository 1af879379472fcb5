import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { Screen } from '@/ui/layout/Screen';
import { View } from '@/ui/View';

import type { PieceActionsOnPage } from '../actions/pieceActions';

type PieceScreenProps = ComponentProps<typeof Screen> & Pick<PieceActionsOnPage, 'bar' | 'host'>;

/** A screen for a `PieceGrid`, with the selection bar and the actions' overlays above it. */
export function PieceScreen({ bar, host, ...screen }: PieceScreenProps) {
  return (
    <View style={styles.fill}>
      <Screen scroll={false} {...screen} />
      {bar}
      {host}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

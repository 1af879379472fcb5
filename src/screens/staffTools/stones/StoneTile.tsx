/*
 * Draws one certified piece as a card with its picture, number of certificates, name and codes.
 * The whole card is a single press target that opens the certificates screen with the piece. Its
 * gutter is exported because the list must subtract it from its own padding.
 */
import { StyleSheet } from 'react-native';

import { counted } from '@/lib/text';
import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { pictureOf, type CertifiedPiece } from './certifiedPiece';
import { CountPill } from '../CountPill';
import { codeLine } from '../labels';

/** On each side of a tile. */
export const TILE_GUTTER = 5;

export function StoneTile({ row }: { row: CertifiedPiece }) {
  const nav = useNav();
  const { primary } = useTheme();
  const { ref, piece, certs } = row;
  // The reference replaces the piece's own id here, since the two can differ and the documents are
  // filed under the reference.
  const codes = codeLine({ ...piece, id: ref });
  // The same words are shown at the foot of the tile and end its spoken label, so the two can't
  // drift apart.
  const action = `View ${counted(certs.length, 'certificate')}`;
  return (
    <Card style={styles.card}>
      <Touchable
        accessibilityLabel={`${piece.name}, ${codes}, ${action}`}
        onPress={() => nav?.navigate('ItemCertificates', { item: piece })}
      >
        <SafeImage
          uri={pictureOf(row)}
          label=""
          iconName="diamond-outline"
          iconSize={36}
          style={styles.photo}
        />
        <CountPill icon="ribbon-outline" count={certs.length} style={styles.count} />
        <View style={styles.texts}>
          <Text variant="label" weight="700" numberOfLines={1} translate={false}>
            {piece.name}
          </Text>
          <Text variant="caption" tone="sub" numberOfLines={1} translate={false}>
            {codes}
          </Text>
          <HStack gap={5} style={styles.action}>
            <Icon name="eye-outline" size={15} color={primary} />
            <Text variant="caption" tone="primary" weight="700" style={styles.actionText}>
              {action}
            </Text>
          </HStack>
        </View>
      </Touchable>
    </Card>
  );
}

/**
 * A gutter of 5 on both sides puts neighbouring tiles 10 apart, the same as the margin of two
 * gutters below them. The hidden overflow clips the photo, which has no padding around it, to the
 * card's shape. The count is positioned absolutely and lies over the photo's corner.
 */
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    padding: 0,
    marginHorizontal: TILE_GUTTER,
    marginBottom: TILE_GUTTER * 2,
    overflow: 'hidden',
  },
  photo: { width: '100%', aspectRatio: 1 },
  count: { position: 'absolute', top: 8, right: 8 },
  texts: { gap: 2, padding: 10 },
  action: { marginTop: 4 },
  actionText: { flexShrink: 1 },
});

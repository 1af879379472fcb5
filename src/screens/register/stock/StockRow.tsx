/*
 * Draws one piece of the register's stock as a pressable row: photo or placeholder, title, price,
 * details and, if asked for, the sale line. The texts come ready made from `readStockRow`, so the
 * row decides what to show rather than how to word it. Pressing it opens the certificates of the
 * piece.
 */
import { StyleSheet } from 'react-native';

import { asNumber } from '@/net/reading';
import { registerAmount } from '@/screens/staffPieces';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { RegisterStockRow } from './stock';

/**
 * Used for the requested image size as well as the drawn box, so the two stay in step.
 */
const PHOTO = 46;

/**
 * `showSale` alone does not bring up the sale line: `row.sale` is '' when the register gave
 * neither a date nor a document.
 */
export function StockRow({ row, showSale }: { row: RegisterStockRow; showSale: boolean }) {
  const nav = useNav();
  const { primary, goldSoft } = useTheme();
  const depth = useStyles(depthStyles);
  const { piece } = row;

  // Maps the register's Italian field names to those the certificates route expects. The id is
  // passed as a number.
  const openCertificates = () =>
    nav?.navigate('ItemCertificates', {
      item: {
        id: asNumber(piece.id),
        name: piece.descrizione,
        item_code: piece.codice_modello,
        design: piece.matricola,
        thumbnail: piece.foto_url,
      },
    });

  // A price of exactly 0 is hidden, not shown as a zero amount. Titles and details are data from
  // the register, so they are kept out of translation.
  return (
    <Touchable onPress={openCertificates} style={[depth.row, styles.row]}>
      {piece.foto_url ? (
        <SafeImage uri={sizedImageUrl(piece.foto_url, PHOTO)} label="" style={styles.photo} />
      ) : (
        <View style={[styles.photo, { backgroundColor: goldSoft }]}>
          <Icon set="material" name="diamond-stone" color={primary} />
        </View>
      )}
      <View style={styles.texts}>
        <HStack wrap gap={8}>
          <Fill>
            <Text variant="label" weight="700" translate={false} numberOfLines={1}>
              {row.title}
            </Text>
          </Fill>
          {piece.prezzo_vendita !== 0 && (
            <Text variant="label" weight="700" tone="primary" translate={false}>
              {registerAmount(piece.prezzo_vendita)}
            </Text>
          )}
        </HStack>
        <Text variant="caption" tone="sub" translate={false} numberOfLines={1}>
          {row.details}
        </Text>
        {showSale && row.sale ? (
          <Text variant="caption" tone="faint" translate={false} numberOfLines={2}>
            {row.sale}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

/**
 * `minWidth: 0` lets the text column become narrower than its content, so long titles are cut off
 * instead of pushing the row wider.
 */
const styles = StyleSheet.create({
  row: { gap: 10 },
  photo: {
    width: PHOTO,
    height: PHOTO,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, minWidth: 0, gap: 1 },
});

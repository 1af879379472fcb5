import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Shipment, ShipmentItem } from './shipments';
import { KV, Pill, Section } from '../kit/blocks';
import { Detail, Divided, RowLink, RowTitle, Thumb, Trailing } from '../kit/controls';
import { amt, dmy, statusTint } from '../kit/figures';
import { openExternal } from '../kit/openExternal';
import { useOpenInvoice } from '../kit/purchases';

interface DetailsProps {
  shipment: Shipment;
  symbol: string;
}

interface ShipmentCardProps extends DetailsProps {
  expanded: boolean;
  onToggle: () => void;
}

export function ShipmentCard({ shipment, symbol, expanded, onToggle }: ShipmentCardProps) {
  const { primary, card } = useTheme();
  const styles = useStyles(makeStyles);
  const { invoice_no, date, pcs, via, courier, status, tracking_no, tracking_url } = shipment;
  const tint = statusTint(status, primary);
  return (
    <Section>
      <Touchable accessibilityState={{ expanded }} onPress={onToggle}>
        <HStack gap={12}>
          <View style={[styles.icon, { backgroundColor: alpha(tint, 0.12) }]}>
            <Icon name="airplane-outline" size={20} color={legible(tint, card)} />
          </View>
          <Fill gap={2}>
            <HStack wrap justify="space-between" style={styles.title}>
              <RowTitle>{invoice_no}</RowTitle>
              {status ? <Pill text={status} /> : null}
            </HStack>
            <Detail>{joined(dmy(date), `${pcs} pcs`, via || courier || '—')}</Detail>
          </Fill>
        </HStack>
      </Touchable>
      {tracking_no ? (
        <HStack gap={8} style={styles.tracking}>
          <Detail translate>Tracking</Detail>
          <Text selectable variant="label" weight="700" translate={false} style={styles.number}>
            {tracking_no}
          </Text>
          {tracking_url ? (
            <RowLink
              title="Track ›"
              accessibilityRole="link"
              accessibilityLabel={`Track shipment ${tracking_no}`}
              onPress={() => openExternal(tracking_url)}
            />
          ) : null}
        </HStack>
      ) : null}
      {expanded ? <Details shipment={shipment} symbol={symbol} /> : null}
    </Section>
  );
}

function Details({ shipment, symbol }: DetailsProps) {
  const openInvoice = useOpenInvoice();
  const styles = useStyles(makeStyles);
  const { id, invoice_no, delivered_on } = shipment;
  return (
    <View style={styles.details}>
      <KV k="Courier" v={shipment.courier} />
      <KV k="Ship to" v={shipment.ship_to || shipment.ship_to_address} />
      <KV k="Delivered on" v={delivered_on && dmy(delivered_on)} />
      <KV k="Gross weight" v={shipment.gross_weight} />
      <KV k="Insurance" v={shipment.insurance} />
      <KV k="Freight" v={shipment.freight} />
      <KV k="Remarks" v={shipment.remarks} />
      <KV k="Invoice value" v={amt(shipment.amount, symbol)} strong />
      {shipment.items.map((item, index) => (
        <ItemLine key={index} item={item} symbol={symbol} />
      ))}
      <ActionButton
        variant="outline"
        icon="document-text-outline"
        title="Invoice PDF"
        onPress={() => openInvoice(id, invoice_no)}
      />
    </View>
  );
}

function ItemLine({ item, symbol }: { item: ShipmentItem; symbol: string }) {
  return (
    <Divided>
      <HStack wrap gap={12}>
        <Thumb image={item.image} size={54} />
        <Fill gap={2}>
          <RowTitle>{item.design || item.code || 'Piece'}</RowTitle>
          <Detail>{joined(item.category, item.karat, `${item.pcs} pcs`)}</Detail>
        </Fill>
        {item.amount === null ? null : (
          <Trailing>
            <RowTitle>{amt(item.amount, symbol)}</RowTitle>
          </Trailing>
        )}
      </HStack>
    </Divided>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    icon: {
      width: 42,
      height: 42,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
    },
    title: { columnGap: 8, rowGap: 2 },
    tracking: {
      minHeight: 32,
      marginTop: 10,
      paddingHorizontal: 10,
      borderRadius: 10,
      backgroundColor: alpha(t.primary, 0.07),
    },
    number: { flex: 1 },
    details: { marginTop: 8 },
  });

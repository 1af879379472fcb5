import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Chip } from '@/ui/forms/Chip';
import { HStack } from '@/ui/layout/HStack';
import { useBottomPadding } from '@/ui/layout/insets';
import { usePullToRefresh } from '@/ui/layout/RefreshScrollView';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Bill, Buy } from './LedgerCards';
import type { PurchaseRecord } from './purchases';
import { isPending, settledBills, type OutstandingBill, type OutstandingReport } from './report';

interface BillListProps {
  report: OutstandingReport | null;
  purchases: readonly PurchaseRecord[];
  symbol: string;
  /** Above the tabs. */
  header: ReactNode;
  footer: ReactNode;
  onRefresh: () => unknown;
}

const LABELS = { pending: 'Pending', history: 'History', purchases: 'Purchases' };
type Tab = keyof typeof LABELS;

const NO_BILLS = {
  pending: { icon: 'checkmark-done-outline', title: 'Nothing pending — every bill is settled.' },
  history: { icon: 'time-outline', title: 'No settled bills yet.' },
} as const;

/** The customer's bills and purchases in tabs. It fills a `<Screen scroll={false}>`. */
export function BillList({ report, purchases, symbol, header, footer, onRefresh }: BillListProps) {
  const [chosen, setChosen] = useState<Tab>('pending');
  const [openId, setOpenId] = useState('');
  const { control, button } = usePullToRefresh(onRefresh);
  const paddingBottom = useBottomPadding() + 32;
  const bills = report?.bill_rows ?? [];
  const lists = { pending: bills.filter(isPending), history: settledBills(bills), purchases };
  const tabs = (Object.keys(LABELS) as Tab[]).filter((key) =>
    key === 'purchases' ? purchases.length > 0 : report,
  );
  const tab = tabs.includes(chosen) ? chosen : tabs[0];
  const rows: readonly (OutstandingBill | PurchaseRecord)[] = tab ? lists[tab] : [];

  return (
    <List
      data={rows}
      renderItem={({ item }) => (
        <View style={styles.row}>
          {'bill_amount' in item ? (
            <Bill
              bill={item}
              symbol={symbol}
              open={item.id === openId}
              onPress={() => setOpenId(item.id === openId ? '' : item.id)}
            />
          ) : (
            <Buy purchase={item} symbol={symbol} />
          )}
        </View>
      )}
      refreshControl={control}
      ListHeaderComponent={
        <View style={styles.header}>
          {button}
          {header}
          {tabs.length ? (
            <HStack wrap gap={6} style={styles.tabs}>
              {tabs.map((key) => (
                <Chip
                  key={key}
                  label={LABELS[key]}
                  number={lists[key].length || null}
                  active={key === tab}
                  onPress={() => setChosen(key)}
                />
              ))}
            </HStack>
          ) : null}
        </View>
      }
      ListEmptyComponent={
        tab && tab !== 'purchases' ? <FeedbackState {...NO_BILLS[tab]} /> : undefined
      }
      ListFooterComponent={
        <>
          {report?.bills_truncated && tab !== 'purchases' ? (
            <Text variant="caption" tone="sub" style={styles.note}>
              Some older bills are not in this list. Ask the showroom for the full statement.
            </Text>
          ) : null}
          {footer}
        </>
      }
      contentContainerStyle={{ paddingHorizontal: SCREEN_MARGIN, paddingTop: 8, paddingBottom }}
    />
  );
}

const styles = StyleSheet.create({
  header: { gap: 10, paddingBottom: 10 },
  tabs: { marginTop: 6 },
  row: { paddingBottom: 10 },
  note: { textAlign: 'center' },
});

import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Chip } from '@/ui/forms/Chip';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';

import { Bill, Buy } from './LedgerCards';
import type { PurchaseRecord } from './purchases';
import { isPending, settledBills, type OutstandingReport } from './report';

interface BillTabsProps {
  report: OutstandingReport | null;
  purchases: readonly PurchaseRecord[];
  symbol: string;
}

const LABELS = { pending: 'Pending', history: 'History', purchases: 'Purchases' };
type Tab = keyof typeof LABELS;

const NO_BILLS = {
  pending: { icon: 'checkmark-done-outline', title: 'Nothing pending — every bill is settled.' },
  history: { icon: 'time-outline', title: 'No settled bills yet.' },
} as const;

export function BillTabs({ report, purchases, symbol }: BillTabsProps) {
  const [chosen, setChosen] = useState<Tab>('pending');
  const [openId, setOpenId] = useState('');
  const bills = report?.bill_rows ?? [];
  const lists = { pending: bills.filter(isPending), history: settledBills(bills), purchases };
  const tabs = (Object.keys(LABELS) as Tab[]).filter((key) =>
    key === 'purchases' ? purchases.length > 0 : report,
  );
  const tab = tabs.includes(chosen) ? chosen : tabs[0];
  if (!tab) return null;

  return (
    <>
      <HStack wrap gap={6} style={styles.tabs}>
        {tabs.map((key) => (
          <Chip
            key={key}
            label={lists[key].length ? `${LABELS[key]}  ${lists[key].length}` : LABELS[key]}
            active={key === tab}
            onPress={() => setChosen(key)}
          />
        ))}
      </HStack>
      {tab === 'purchases' ? (
        purchases.map((purchase, index) => <Buy key={index} purchase={purchase} symbol={symbol} />)
      ) : (
        <>
          {lists[tab].map((bill) => (
            <Bill
              key={bill.id}
              bill={bill}
              symbol={symbol}
              open={bill.id === openId}
              onPress={() => setOpenId(bill.id === openId ? '' : bill.id)}
            />
          ))}
          {lists[tab].length === 0 ? <FeedbackState {...NO_BILLS[tab]} /> : null}
          {report?.bills_truncated ? (
            <Text variant="caption" tone="sub" style={styles.note}>
              Some older bills are not in this list. Ask the showroom for the full statement.
            </Text>
          ) : null}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  tabs: { marginTop: 6 },
  note: { textAlign: 'center' },
});

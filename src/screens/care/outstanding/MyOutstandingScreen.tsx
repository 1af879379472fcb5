/*
 * Shows a signed-in customer what they owe: a headline balance, ageing figures when a report came,
 * and the bill list. Three requests are loaded together and reduced to a report, the ledger
 * amounts of the account summary and the purchases; the balance is then worked out from the first
 * two. Without a report the balance can still come from the summary, and a footer offers to ask
 * the showroom for the detail. Signed-out visitors get a sign-in prompt instead.
 */
import { StyleSheet } from 'react-native';

import { useCurrency, useSession } from '@/context/app';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { failureOf } from '@/ui/data/unwrap';
import { useCustomerLive } from '@/ui/data/useCustomerLive';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { Card } from '@/ui/layout/Card';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';

import { BillList } from './BillList';
import { AgeCard, Hero, KpiRow } from './Figures';
import { readPurchases } from './purchases';
import { asReport, balanceOf, dayText } from './report';
import { readMyStatus } from '../myStatus';

const TITLE = 'My Outstanding';
const SUBTITLE = 'What you owe, bill by bill';
const NO_BILLS =
  'Which bill was due when, and what has already been settled — that detail has not reached the app yet. The total above is correct; ask the showroom for the bill-by-bill statement.';
/**
 * The replacement matches the exact words in NO_BILLS. If that sentence is reworded without
 * changing the search text here, replace finds nothing and this text would still point to a total
 * above.
 */
const NO_BILLS_OR_TOTAL = NO_BILLS.replace('The total above is correct; ask', 'Ask');

/** If one request fails, the results of the others still show. */
async function loadAccount() {
  const [outstanding, status, purchases] = await Promise.all([
    api.myOutstanding({ history: 1 }),
    api.myStatus(),
    api.purchaseHistory({ per: 200 }),
  ]);
  // hasFailed covers the outstanding and status requests, while the message shown is taken from
  // the outstanding one alone. Failed purchases touch neither; they just become an empty list.
  return {
    report: asReport(outstanding),
    amounts: readMyStatus(status)?.money ?? null,
    purchases: readPurchases(purchases),
    failure: failureOf(outstanding),
    hasFailed: !!(failureOf(outstanding) ?? failureOf(status)),
  };
}

export function MyOutstandingScreen() {
  const nav = useNav();
  // Account is a component of its own so that its hooks, and with them the requests, run after the
  // session check.
  if (useSession().isAuthed) return <Account />;
  return (
    <Screen title={TITLE} subtitle={SUBTITLE}>
      <FeedbackState icon="lock-closed-outline" title="Sign in to see your account.">
        <ActionButton title="Sign In" onPress={() => nav?.navigate('Login')} />
      </FeedbackState>
    </Screen>
  );
}

function Account() {
  const { currency } = useCurrency();
  const { data, state, reload } = useLoad(loadAccount, [currency], undefined, {
    keepPrevious: true,
    isFailed: ({ hasFailed }) => hasFailed,
  });
  useCustomerLive(reload);
  if (state) {
    return (
      <Screen title={TITLE} subtitle={SUBTITLE}>
        <FeedbackState state={state} onRetry={reload} />
      </Screen>
    );
  }

  const { report, amounts, purchases, failure } = data;
  const balance = balanceOf(report, amounts);
  return (
    <Screen
      title={TITLE}
      subtitle={report?.as_of ? `Bill by bill · as on ${dayText(report.as_of)}` : SUBTITLE}
      scroll={false}
    >
      <BillList
        report={report}
        purchases={purchases}
        symbol={balance.symbol}
        onRefresh={reload}
        header={
          <>
            <InlineError message={failure} action="Retry" onAction={reload} />
            <Hero {...balance} />
            {report ? <KpiRow totals={report.totals} symbol={balance.symbol} /> : null}
            {report ? <AgeCard buckets={report.totals.buckets} symbol={balance.symbol} /> : null}
          </>
        }
        footer={report ? null : <NoBills hasTotal={balance.total !== null} />}
      />
    </Screen>
  );
}

/**
 * A total of 0 still counts as a total; null, meaning that neither source had one, switches to the
 * wording without it.
 */
function NoBills({ hasTotal }: { hasTotal: boolean }) {
  const nav = useNav();
  const ask = () =>
    nav?.navigate('MyRequests', {
      kind: 'support',
      subject: 'Please send my bill-by-bill outstanding',
    });
  return (
    <Card>
      <FeedbackState
        icon="receipt-outline"
        title="Bill-by-bill detail"
        message={hasTotal ? NO_BILLS : NO_BILLS_OR_TOTAL}
        style={styles.noBills}
      >
        <ActionButton title="Ask the showroom" onPress={ask} />
      </FeedbackState>
    </Card>
  );
}

const styles = StyleSheet.create({ noBills: { padding: 10 } });

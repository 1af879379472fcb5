/*
 * Builds a business customer's account page, from the filters down to open bills, ledger and
 * purchases, with the payment proof sheet on top. The filter dates drive the dashboard request,
 * while the year's purchases and the yearly report load separately and only affect their own
 * figures when they are absent. The day on which an undated statement ends travels back from the
 * account into the filters, so later date ranges can follow the house's calendar.
 */
import { useState } from 'react';

import { featureOn, useBizContext } from '@/context/portal/bizContext';
import { qs } from '@/net/path';
import { wl } from '@/net/portal';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { BelowFold } from '@/ui/layout/BelowFold';
import { Text } from '@/ui/Text';

import { readAccount, readYearInvoiced, readYearPurchases, yearTotals } from './account';
import { Filters } from './Filters';
import { Ledger } from './Ledger';
import { Outstanding } from './Outstanding';
import { PaymentProofSheet, usePaymentProof } from './PaymentProofSheet';
import { Purchases, YearSummary } from './Purchases';
import { useAccountFilters, usePurchaseList } from './usePurchaseList';
import { useStatementPrefs } from './useStatementPrefs';
import { BizPage } from '../kit/BizPage';
import { Section } from '../kit/blocks';
import { dmy } from '../kit/figures';
import { useBizLoad } from '../kit/useBizLoad';

export function BizSummaryScreen() {
  const { primary } = useTheme();
  const [context] = useBizContext();
  // Empty until a statement asked for without an end date tells where the house's calendar stands.
  const [houseDay, setHouseDay] = useState('');
  const filters = useAccountFilters(houseDay);
  const { from, to } = filters;
  const { data: account, page } = useBizLoad(
    () => wl(`dashboard${qs({ from, to })}`),
    [from, to],
    (response) => readAccount(response, to, houseDay),
  );
  // Set during render so the filters pick the day up at once. The test stops a loop, since after
  // the update both values are equal. If the phone says 2026-03-05 and the statement ends on
  // 2026-03-06, "Last 30 days" then also ends on the 6th.
  if (account && account.houseDay !== houseDay) setHouseDay(account.houseDay);
  // Null comes back unless `success` is exactly true, and also when the customer has no ledger.
  const year = useSection(() => wl('purchases').then(readYearPurchases));
  const report = useSection(() => wl('reports').then(readYearInvoiced));
  const purchases = usePurchaseList(filters);
  const prefs = useStatementPrefs();
  // One flag rules the header button, the row under the open bills and the sending itself.
  const canPay = featureOn(context, 'payment');
  const proof = usePaymentProof(canPay);

  // An empty symbol counts as missing here, hence `||` and not `??`.
  const symbol = account?.outstanding.symbol || context?.currency.symbol || '';
  const statement = account?.statement;
  const bought = year.data?.value;
  // Pulling to refresh runs these together, so a new source on this page has to be added here too.
  const reloads = [page.onRefresh, year.reload, purchases.reload, prefs.reload, report.reload];

  return (
    <>
      <BizPage
        {...page}
        title="Account & payments"
        subtitle={
          statement
            ? `${dmy(statement.from)} – ${dmy(statement.to)}`
            : 'What you owe, your ledger and what you bought'
        }
        onRefresh={() => Promise.all(reloads.map((reload) => reload()))}
        right={
          canPay && account && !page.state && !account.roleLimited ? (
            <IconButton
              icon="cloud-upload-outline"
              label="Send payment proof"
              color={primary}
              onPress={proof.open}
            />
          ) : null
        }
      >
        <Filters filters={filters} categories={purchases.categories} />
        {account?.roleLimited === false ? (
          <>
            <Outstanding
              account={account}
              year={bought && yearTotals(bought, report.data?.value ?? null)}
              symbol={symbol}
              onPay={canPay ? proof.open : undefined}
            />
            <BelowFold>
              {statement ? <Ledger statement={statement} prefs={prefs} symbol={symbol} /> : null}
            </BelowFold>
          </>
        ) : (
          <Section>
            <Text variant="small" tone="sub">
              Your login does not include accounts, so outstanding and ledger are hidden. Your
              purchases are below.
            </Text>
          </Section>
        )}
        <BelowFold>
          <Purchases purchases={purchases} filtered={filters.active} symbol={symbol} />
          {bought ? <YearSummary {...bought} symbol={symbol} /> : null}
        </BelowFold>
      </BizPage>
      <PaymentProofSheet proof={proof} symbol={symbol} />
    </>
  );
}

/** Wraps the result, because `useLoad` fails on null; here null hides the section. */
const useSection = <T,>(fetcher: () => Promise<T>) =>
  useLoad(async () => ({ value: await fetcher() }), [], undefined, {
    // The wrapper object is never null itself, so the value inside has to be tested.
    isFailed: ({ value }) => value === null,
  });

/*
 * Shows how much fine gold the customer's orders contain, in total and by karat, together with
 * current metal rates. Two independent loads feed it. The metal figures go through `useBizLoad`
 * and decide the loading and error state of the page, while a failure of the rates only removes
 * their block. A refresh repeats both.
 */
import { wl } from '@/net/portal';
import { asList, asNumber, asRecord, asText, numbers, texts, type Fields } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { useLoad } from '@/ui/data/useLoad';
import { Text } from '@/ui/Text';

import { BizPage } from '../kit/BizPage';
import { Bars, Block, Hero, KpiRow, Section } from '../kit/blocks';
import { amt, dmy } from '../kit/figures';
import { useBizLoad } from '../kit/useBizLoad';

/**
 * Takes an unknown value because it formats raw response fields as well as parsed numbers. It is
 * also the formatter of the bars.
 */
const grams = (value: unknown) => `${groupNumber(asNumber(value))} g`;

interface MetalSummary {
  delivered_fine_gold: number;
  in_production_fine_gold: number;
  jobs_in_production: number;
  byKarat: { label: string; value: number; sub: string }[];
}

/**
 * `usd_thb` and `goldGram` are texts for display. The exchange rate is converted only to test that
 * it is above zero, and is then shown as it was sent.
 */
interface MetalRates {
  date: string;
  usd_thb: string;
  gold_usd_oz: number;
  platinum_usd_gram: number;
  goldGram: string;
}

const readMetal = (response: Fields): MetalSummary => ({
  ...numbers(response, 'delivered_fine_gold', 'in_production_fine_gold', 'jobs_in_production'),
  byKarat: asList(response.by_karat, (value) => {
    // The fine weight sets the value of the bar, while the gross weight appears only in the text
    // below it.
    const { karat, fine, gold } = asRecord(value);
    return { label: asText(karat), value: asNumber(fine), sub: `${grams(gold)} gross` };
  }),
});

function readRates({ rates }: Fields): MetalRates | null {
  // Missing rates are a normal result and not a failure: null leaves out the block and the date in
  // the subtitle.
  if (!rates) return null;
  // The gram price may come as text or as a number. Text that is not empty is shown unchanged, and
  // anything else is formatted by `groupNumber`.
  const gram = asRecord(rates).gold_24k_gram_thb;
  return {
    ...texts(rates, 'date', 'usd_thb'),
    ...numbers(rates, 'gold_usd_oz', 'platinum_usd_gram'),
    goldGram: (typeof gram === 'string' && gram) || groupNumber(gram),
  };
}

export function BizMetalScreen() {
  const { primary } = useTheme();
  const { data: metal, page, reload } = useBizLoad(() => wl('metal'), [], readMetal);
  // A plain `useLoad`, whose status is not handed to the page, so the metal figures can appear
  // without waiting for the rates.
  const ratesLoad = useLoad(() => wl('rates'), [], readRates);
  // After a failed refresh, `data` still holds the earlier rates.
  const rates = ratesLoad.error === null ? ratesLoad.data : null;
  // `onRefresh` has to follow the spread of `page`, which brings its own `onRefresh` that reloads
  // the metal figures alone.
  return (
    <BizPage
      title="Metal & rates"
      subtitle={rates?.date ? `Rates of ${dmy(rates.date)}` : 'Fine gold and today’s rates'}
      {...page}
      onRefresh={() => Promise.all([reload(), ratesLoad.reload()])}
    >
      {rates ? (
        <Block>
          <KpiRow
            items={[
              { label: 'Gold 24K / g (THB)', value: rates.goldGram, tint: primary },
              { label: 'Gold / oz (USD)', value: amt(rates.gold_usd_oz, '$'), tint: primary },
            ]}
          />
          {rates.platinum_usd_gram > 0 || asNumber(rates.usd_thb) > 0 ? (
            <KpiRow
              items={[
                rates.platinum_usd_gram > 0 && {
                  label: 'Platinum / g (USD)',
                  value: amt(rates.platinum_usd_gram, '$'),
                },
                asNumber(rates.usd_thb) > 0 && { label: 'USD → THB', value: rates.usd_thb },
              ]}
            />
          ) : null}
        </Block>
      ) : null}
      {metal ? (
        <Hero
          icon="diamond-outline"
          label="Fine gold delivered to you"
          value={grams(metal.delivered_fine_gold)}
          note={`${grams(metal.in_production_fine_gold)} more in ${metal.jobs_in_production} jobs on the bench`}
        />
      ) : null}
      {metal?.byKarat.length ? (
        <Section title="By karat">
          <Bars rows={metal.byKarat} fmt={grams} />
        </Section>
      ) : null}
      <Text variant="caption" tone="sub">
        This is the gold contained in your orders. If you deposit metal with us, your metal balance
        is shown on your ledger statement.
      </Text>
    </BizPage>
  );
}

import { useState } from 'react';

import { useCurrencySymbol } from '@/context/portal/bizContext';
import { joined } from '@/lib/text';
import { encodeComponent } from '@/lib/uri';
import { wl } from '@/net/portal';
import { asNumber } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { FirstRows } from '@/ui/layout/BelowFold';

import { MonthChart } from './MonthChart';
import { readReport, type BizReport } from './report';
import { BizPage } from '../kit/BizPage';
import { Bars, Block, KpiRow, Section, Seg } from '../kit/blocks';
import { FigureRow } from '../kit/FigureRow';
import { amt, dmy } from '../kit/figures';
import { totalBars, useOpenInvoice } from '../kit/purchases';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';

const chip = (value: string) => [value, value] as const;

export function BizReportsScreen() {
  const symbol = useCurrencySymbol();
  const [year, setYear] = useState('');
  const [category, setCategory] = useState('');
  const { data: report, page } = useBizLoad(
    () => wl(`reports?year=${encodeComponent(year)}&category=${encodeComponent(category)}`),
    [year, category],
    readReport,
  );
  return (
    <BizPage
      {...page}
      title="Reports"
      subtitle={report?.year ? `Year ${report.year}` : 'What you bought from us'}
    >
      {report ? (
        <>
          {report.years.length > 1 ? (
            <Seg items={report.years.map(chip)} value={year || report.year} onChange={setYear} />
          ) : null}
          {report.categories.length ? (
            <Seg
              items={[['', 'All categories'], ...report.categories.map(chip)]}
              value={category}
              onChange={setCategory}
            />
          ) : null}
          <KeyFigures report={report} symbol={symbol} />
          <Charts report={report} symbol={symbol} />
          <Lists report={report} symbol={symbol} filter={`${year} ${category}`} onYear={setYear} />
        </>
      ) : null}
    </BizPage>
  );
}

interface ReportProps {
  report: BizReport;
  symbol: string;
}

function KeyFigures({ report: { kpis }, symbol }: ReportProps) {
  const { primary } = useTheme();
  const { returned, change } = kpis;
  return (
    <Block>
      <KpiRow
        items={[
          { label: 'Invoiced', value: amt(kpis.invoiced, symbol), tint: primary },
          { label: 'Paid', value: amt(kpis.paid, symbol), tint: TINT.green },
          { label: 'Invoices', value: String(kpis.invoices) },
          { label: 'Pieces', value: String(kpis.pcs) },
          { label: 'Avg invoice', value: amt(kpis.average, symbol) },
          returned !== 0 && { label: 'Returned', value: amt(returned, symbol), tint: TINT.red },
          change !== '' && {
            label: 'vs last year',
            value: `${asNumber(change) > 0 ? '+' : ''}${change}%`,
            tint: asNumber(change) >= 0 ? TINT.green : TINT.red,
          },
        ]}
      />
    </Block>
  );
}

function Charts({ report, symbol }: ReportProps) {
  const designs = report.topDesigns.map(({ name, category, pcs, amount }) => ({
    label: name,
    value: amount,
    sub: `${category} · ${pcs} pcs`,
  }));
  const charts = [
    { title: 'By category', rows: totalBars(report.byCategory) },
    { title: 'By metal', rows: totalBars(report.byMetal), tint: TINT.violet },
    { title: `Top designs · ${report.year}`, rows: designs },
  ].filter(({ rows }) => rows.length);
  return (
    <>
      <Section title="By month">
        <MonthChart monthly={report.monthly} symbol={symbol} />
      </Section>
      {charts.map(({ title, rows, tint }, index) => (
        <Section key={title} title={title} index={index + 1}>
          <Bars rows={rows} tint={tint} fmt={(value) => amt(value, symbol)} />
        </Section>
      ))}
    </>
  );
}

interface ListsProps extends ReportProps {
  filter: string;
  onYear: (year: string) => void;
}

function Lists({ report, symbol, filter, onYear }: ListsProps) {
  const { primary } = useTheme();
  const openInvoice = useOpenInvoice();
  const { yearly, invoices, payments } = report;
  return (
    <>
      {yearly.length ? (
        <Section title="Year by year" index={4}>
          {yearly.map(({ year, invoiced, paid }, index) => (
            <FigureRow
              key={index}
              title={year}
              titleTint={year === report.year ? primary : undefined}
              sub={`Paid ${amt(paid, symbol)}`}
              value={amt(invoiced, symbol)}
              accessibilityLabel={`Show ${year}`}
              onPress={() => onYear(year)}
            />
          ))}
        </Section>
      ) : null}
      {invoices.length ? (
        <Section title="Invoices" index={5}>
          <FirstRows name="Invoices" rows={invoices} filter={filter}>
            {({ id, no, date, pcs, type, amount }, index) => (
              <FigureRow
                key={index}
                title={no}
                sub={joined(dmy(date), `${pcs} pcs`, type)}
                value={amt(amount, symbol)}
                tint={type === 'Return' ? TINT.red : undefined}
                onPress={() => openInvoice(id, no)}
              />
            )}
          </FirstRows>
        </Section>
      ) : null}
      {payments.length ? (
        <Section title="Payments received" index={6}>
          <FirstRows name="Payments received" rows={payments} filter={filter}>
            {({ no, date, amount }, index) => (
              <FigureRow
                key={index}
                title={no}
                sub={dmy(date)}
                value={amt(amount, symbol)}
                tint={TINT.green}
              />
            )}
          </FirstRows>
        </Section>
      ) : null}
    </>
  );
}

import { useState } from 'react';

import { useCurrencySymbol } from '@/context/portal/bizContext';
import { wl } from '@/net/portal';
import { SearchField } from '@/ui/forms/Field';
import { FirstRows } from '@/ui/layout/BelowFold';

import { ShipmentCard } from './ShipmentCard';
import { filterShipments, readShipments, STATUS_FILTERS } from './shipments';
import { BizPage } from '../kit/BizPage';
import { Block, EmptyLine, Section, Seg } from '../kit/blocks';
import { useBizLoad } from '../kit/useBizLoad';

export function BizShipmentsScreen() {
  const symbol = useCurrencySymbol();
  const { data: shipments = [], page } = useBizLoad(
    () => wl('shipments'),
    [],
    readShipments,
    (rows) => !rows.length,
  );
  const [status, setStatus] = useState('');
  const [search, setSearch] = useState('');
  const [expanded, setExpanded] = useState<string | null>(null);

  const matching = filterShipments(shipments, status, search);
  const chips = STATUS_FILTERS.map(
    ([value, label]) => [value, label, filterShipments(shipments, value).length] as const,
  );
  return (
    <BizPage
      title="Shipments"
      subtitle="Dispatches and tracking"
      empty={{
        title: 'No shipments yet',
        message: 'Dispatched invoices and their tracking numbers appear here.',
      }}
      {...page}
    >
      <Seg<string> items={chips} value={status} onChange={setStatus} />
      <Block>
        <SearchField
          placeholder="Invoice, tracking no., design…"
          value={search}
          onChangeText={setSearch}
        />
      </Block>
      {matching.length ? null : (
        <Section>
          <EmptyLine text="No shipment matches." />
        </Section>
      )}
      <FirstRows name="Shipments" rows={matching} filter={`${status} ${search.trim()}`}>
        {(shipment, index) => {
          const key = shipment.id || `row ${index}`;
          return (
            <ShipmentCard
              key={key}
              shipment={shipment}
              symbol={symbol}
              expanded={key === expanded}
              onToggle={() => setExpanded(key === expanded ? null : key)}
            />
          );
        }}
      </FirstRows>
    </BizPage>
  );
}

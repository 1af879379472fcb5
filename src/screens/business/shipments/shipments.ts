import { asList, asNumber, asRecord, numbers, texts, type Fields } from '@/net/reading';

function readItem(value: unknown) {
  const item = asRecord(value);
  return {
    ...texts(item, 'image', 'design', 'code', 'category', 'karat'),
    pcs: asNumber(item.pcs) || asNumber(item.qty) || 1,
    amount: asNumber(item.amount, null),
  };
}
export type ShipmentItem = ReturnType<typeof readItem>;

const readShipment = (value: unknown) => ({
  ...texts(value, 'id', 'invoice_no', 'date', 'status', 'delivered_on'),
  ...texts(value, 'via', 'courier', 'tracking_no', 'tracking_url', 'ship_to', 'ship_to_address'),
  ...texts(value, 'gross_weight', 'insurance', 'freight', 'remarks'),
  ...numbers(value, 'pcs', 'amount'),
  items: asList(asRecord(value).items, readItem),
});
export type Shipment = ReturnType<typeof readShipment>;

export const readShipments = (response: Fields) => asList(response.shipments, readShipment);

export const STATUS_FILTERS = [
  ['', 'All'],
  ['Dispatched', 'Dispatched'],
  ['Delivered', 'Delivered'],
  ['Invoiced — awaiting dispatch', 'Awaiting dispatch'],
] as const;

const searchText = ({ invoice_no, tracking_no, courier, via, items }: Shipment) =>
  [invoice_no, tracking_no, courier, via]
    .concat(items.flatMap(({ design, code, category }) => [design, code, category]))
    .join(' ')
    .toLowerCase();

/** An empty status or search matches every shipment. */
export function filterShipments(shipments: readonly Shipment[], status: string, search = '') {
  const term = search.trim().toLowerCase();
  return shipments.filter(
    (shipment) =>
      (!status || shipment.status === status) && (!term || searchText(shipment).includes(term)),
  );
}

import { joined } from '@/lib/text';
import {
  asId,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';

export interface ExhibitionCustomer {
  /** Compare it as text. */
  id: Id;
  /** A customer of the register, who has the id `hv_id` there. */
  hv?: true;
  hv_id?: Id;
  code: string;
  name: string;
  phone: string;
  email: string;
  city?: string;
  country?: string;
}

/** A storefront customer, or a persisted one of either kind; null without an id. */
export function readCustomer(value: unknown): ExhibitionCustomer | null {
  const row = asRecord(value);
  const id = asId(row.id);
  if (id === null) return null;
  return {
    ...row,
    id,
    hv: row.hv === true || undefined,
    hv_id: asId(row.hv_id) ?? undefined,
    code: asText(row.code),
    name: asText(row.name),
    phone: asText(row.phone),
    email: asText(row.email),
    city: asText(row.city) || undefined,
    country: asText(row.country) || undefined,
  };
}

function registerCustomer(row: Fields, fallbackName: string): ExhibitionCustomer | null {
  const hv_id = asId(row.id);
  if (hv_id === null) return null;
  return {
    id: `hv-${hv_id}`,
    hv: true,
    hv_id,
    code: asText(row.codice),
    name: firstText(row, 'ragione_sociale') || fallbackName,
    phone: asText(row.telefono),
    email: asText(row.email),
  };
}

export function readRegisterCustomer(value: unknown): ExhibitionCustomer | null {
  const row = asRecord(value);
  const customer = registerCustomer(row, `#${asText(row.id)}`);
  return customer && { ...customer, city: asText(row.citta), country: firstText(row, 'nazione') };
}

/** The customer that the register created, or already had. */
export function readCreatedCustomer(response: Fields, typedName: string) {
  if (!response.success && !response.created && !response.existing) return null;
  const customer = firstFilled(response, 'cliente', 'customer', 'data', 'existing');
  return registerCustomer(asRecord(customer), typedName.trim());
}

export const phoneAndCode = ({ phone, code }: ExhibitionCustomer) => joined(phone, code);

export const contactOf = ({ phone, email }: ExhibitionCustomer) => phone || email;

/** The second line of a search result: the first detail that the customer has. */
export function resultLine(customer: ExhibitionCustomer) {
  const place = [customer.city, customer.country].filter(Boolean).join(', ');
  return contactOf(customer) || place || customer.code || `#${customer.id}`;
}

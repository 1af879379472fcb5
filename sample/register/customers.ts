/** The outside register's customers. */
import { shopData, type ShopState } from '../state';

/**
 * The text fields hold an empty string where a detail is unknown, which lets the invoice drop
 * blanks with `filter(Boolean)`.
 */
export interface RegisterCustomer {
  id: number;
  codice: string;
  ragione_sociale: string;
  telefono: string;
  email: string;
  citta: string;
  nazione: string;
}

/**
 * Position decides identity: the first row becomes 301 and C001, the tenth 310 and C010. Append
 * new rows at the end, since inserting one earlier renumbers those after it.
 */
const SEEDS: [name: string, phone: string, email: string, city: string, country: string][] = [
  ['Gioielleria Bellandi', '+39 055 555 0142', 'acquisti@bellandi.example', 'Firenze', 'Italia'],
  ['Maison Duvernay', '+33 1 99 00 41 27', 'achats@duvernay.example', 'Paris', 'Francia'],
  ['Juwelier Aldinger', '+49 89 9999 8152', 'einkauf@aldinger.example', 'München', 'Germania'],
  ['Haddad Fine Jewellery', '+971 4 555 0177', 'layla@haddad.example', 'Dubai', 'Emirati Arabi'],
  ['Oreficeria Santangelo & Figli', '+39 081 555 0163', '', 'Napoli', 'Italia'],
  ['Whitcombe & Vale', '+44 20 7946 0318', 'buying@whitcombe.example', 'London', 'Regno Unito'],
  ['Joyería Montalbán', '', 'compras@montalban.example', 'Madrid', 'Spagna'],
  ['Bijouterie Rochat', '+41 22 555 01 84', 'info@rochat.example', 'Genève', 'Svizzera'],
  ['Kessler Lane Jewelers', '+1 212 555 0139', 'orders@kesslerlane.example', 'New York', 'USA'],
  ['Preziosi Dal Lago', '', '', 'Vicenza', 'Italia'],
];

const codeOf = (index: number) => `C${String(index + 1).padStart(3, '0')}`;

/** Their ids run from 301, their codes from C001. */
export const registerCustomers = shopData(() =>
  SEEDS.map(([ragione_sociale, telefono, email, citta, nazione], index): RegisterCustomer => {
    const codice = codeOf(index);
    return { id: 301 + index, codice, ragione_sociale, telefono, email, citta, nazione };
  }),
);

/**
 * Compares as strings, so 301 and '301' find the same customer; an unknown id gives undefined.
 */
export const registerCustomerOf = (shop: ShopState, id: unknown) =>
  registerCustomers(shop).find((customer) => String(customer.id) === String(id));

/**
 * Takes the next id and code from the list's length: after the ten seeds comes 311 with C011. This
 * works only while no customer is removed, because a shorter list would hand out a number already
 * in use.
 */
export function addRegisterCustomer(
  shop: ShopState,
  contact: Pick<RegisterCustomer, 'ragione_sociale' | 'telefono' | 'email'>,
) {
  const customers = registerCustomers(shop);
  const index = customers.length;
  const customer = { id: 301 + index, codice: codeOf(index), citta: '', nazione: '', ...contact };
  customers.push(customer);
  return customer;
}

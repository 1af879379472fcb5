/** A trade customer's role, prices and ledger account. */
export interface Trade {
  /**
   * `profileOf` sends this as `party_name`.
   */
  business: string;
  /** The role in the customer's own team; it decides which business screens are offered. */
  role: 'owner' | 'buyer' | 'accounts' | 'viewer';
  /** By default the firm's base currency. */
  currency?: string;
  /** This customer's price as a fraction of the list price. */
  priceLevel: number;
  /** The account in the firm's ledger. Without one, the app shows no balance or bills. */
  ledger: string | null;
}

/**
 * `trade` is what sets a business customer apart. Without it, `profileOf` leaves `ledger` and
 * `party_name` undefined, and `invoicesOf` returns no bills.
 */
export interface Customer {
  id: number;
  firstname: string;
  lastname: string;
  email: string;
  /**
   * Compare it with `samePhone`, not with `===`, since spaces or a country code would make equal
   * numbers differ.
   */
  phone: string;
  password: string;
  approved: boolean;
  /**
   * Missing counts as false. `profileOf` turns it into both `role` and `is_admin`.
   */
  admin?: boolean;
  trade?: Trade;
  /** False: this customer is shown no prices. */
  prices?: boolean;
  city?: string;
  state?: string;
  country?: string;
  address?: string;
  /**
   * `profileOf` sends 0 if this is missing.
   */
  points?: number;
  /** The fields that the user has changed in the app. They override the others. */
  edits?: Record<string, unknown>;
}

/**
 * Kept apart from `Customer`, with one `name` instead of two. `role` is a free string here, not
 * the fixed set of `Trade`, though "accounts" occurs in both.
 */
export interface Staff {
  id: number;
  name: string;
  email: string;
  password: string;
  role: string;
  twofa?: boolean;
}

/** The password of all sample users. */
const PASSWORD = 'brilliant';

/**
 * Shared by three customers of one business, each of whom adds a `role`. It has no `role` itself,
 * so it isn't a complete `Trade`. A change to the price level or ledger here reaches all three.
 */
const MEHTA = {
  business: 'Mehta & Daughters Jewellers',
  priceLevel: 0.88,
  ledger: 'L-2041',
};

/**
 * Builds new arrays and objects on each call, and the spread copies the shared business too. A
 * change to one result, such as setting `edits`, therefore doesn't show up in the next; a caller
 * that wants to keep changes must hold on to the result.
 */
export function people(): { customers: Customer[]; staff: Staff[] } {
  // One email occurs in both lists, for the admin customer and the first staff member, so an email
  // alone doesn't tell which kind of user is meant.
  return {
    customers: [
      {
        id: 101,
        firstname: 'Anaya',
        lastname: 'Mehta',
        email: 'anaya@mehta.example',
        phone: '9820011223',
        password: PASSWORD,
        approved: true,
        trade: { ...MEHTA, role: 'owner' },
        city: 'Ahmedabad',
        state: 'Gujarat',
        country: 'India',
        address: '14 Manek Chowk',
        points: 1840,
      },
      {
        id: 102,
        firstname: 'Thomas',
        lastname: 'Berg',
        email: 'thomas@berg.example',
        phone: '9820011224',
        password: PASSWORD,
        approved: true,
        city: 'Bergen',
        country: 'Norway',
        address: 'Strandgaten 8',
        points: 120,
      },
      {
        id: 103,
        firstname: 'Priya',
        lastname: 'Nair',
        email: 'priya@nair.example',
        phone: '9820011225',
        password: PASSWORD,
        approved: false,
        city: 'Kochi',
        state: 'Kerala',
        country: 'India',
      },
      {
        id: 104,
        firstname: 'Vikram',
        lastname: 'Shah',
        email: 'vikram@house.example',
        phone: '9820011226',
        password: PASSWORD,
        approved: true,
        admin: true,
        trade: {
          business: 'Head office',
          role: 'owner',
          priceLevel: 1,
          ledger: 'L-1000',
        },
        city: 'Mumbai',
        state: 'Maharashtra',
        country: 'India',
      },
      {
        id: 105,
        firstname: 'Layla',
        lastname: 'Haddad',
        email: 'layla@haddad.example',
        phone: '9820011227',
        password: PASSWORD,
        approved: true,
        trade: {
          business: 'Haddad Fine Jewellery',
          role: 'buyer',
          currency: 'AED',
          priceLevel: 0.94,
          ledger: null,
        },
        city: 'Dubai',
        country: 'United Arab Emirates',
      },
      {
        id: 106,
        firstname: 'Marta',
        lastname: 'Costa',
        email: 'marta@costa.example',
        phone: '9820011228',
        password: PASSWORD,
        approved: true,
        prices: false,
        trade: {
          business: 'Ourivesaria Costa',
          role: 'viewer',
          currency: 'EUR',
          priceLevel: 1,
          ledger: 'L-2077',
        },
        city: 'Porto',
        country: 'Portugal',
      },
      {
        id: 121,
        firstname: 'Rohan',
        lastname: 'Desai',
        email: 'rohan@mehta.example',
        phone: '9820011241',
        password: PASSWORD,
        approved: true,
        trade: { ...MEHTA, role: 'buyer' },
        city: 'Ahmedabad',
        state: 'Gujarat',
        country: 'India',
      },
      {
        id: 122,
        firstname: 'Kavita',
        lastname: 'Joshi',
        email: 'kavita@mehta.example',
        phone: '9820011242',
        password: PASSWORD,
        approved: true,
        trade: { ...MEHTA, role: 'accounts' },
        city: 'Ahmedabad',
        state: 'Gujarat',
        country: 'India',
      },
    ],
    staff: [
      {
        id: 11,
        name: 'Vikram Shah',
        email: 'vikram@house.example',
        password: PASSWORD,
        role: 'super_admin',
      },
      {
        id: 12,
        name: 'Ritu Kapoor',
        email: 'ritu@house.example',
        password: PASSWORD,
        role: 'sales',
      },
      {
        id: 13,
        name: 'Dev Patel',
        email: 'dev@house.example',
        password: PASSWORD,
        role: 'accounts',
        twofa: true,
      },
    ],
  };
}

/** The user as the storefront sends it. */
export function profileOf(customer: Customer): Record<string, unknown> {
  // Fields are picked by name, so a new field of `Customer` isn't sent until it's added here.
  // `edits` must stay last in the result to win over the stored values; if it's missing, the
  // spread adds nothing. `ledger` is null for a trade customer without an account but undefined
  // for a customer without `trade`, and JSON drops the undefined one.
  const { id, firstname, lastname, email, phone, city, state, country, address, points } = customer;
  return {
    id,
    customer_id: id,
    firstname,
    lastname,
    name: `${firstname} ${lastname}`.trim(),
    email,
    phone,
    city,
    state,
    country,
    address,
    role: customer.admin ? 'admin' : 'customer',
    is_admin: customer.admin ? 1 : 0,
    reward_points: points ?? 0,
    ledger: customer.trade?.ledger,
    party_name: customer.trade?.business,
    ...customer.edits,
  };
}

/** Compares the last ten digits, because the same number can be written in many ways. */
export const samePhone = (a: string, b: string) => digits(a) === digits(b) && digits(a) !== '';
/**
 * "+91 98200 11223" becomes 919820011223 and then 9820011223, so it equals the same number without
 * its country code. Shorter numbers are kept whole. Text without digits gives an empty string,
 * which `samePhone` refuses to match, so two missing numbers don't count as equal.
 */
export const digits = (phone: string) => phone.replace(/\D/g, '').slice(-10);

import { asId, asNumber, asRecord, asText, type Fields, type Id } from '@/net/reading';

/** The server's complete record: an edit sends back the fields that the form doesn't show. */
export type SavedAddress = Fields;

export const BLANK_ADDRESS: SavedAddress = {
  first_name: '',
  phone: '',
  address_line_1: '',
  address_line_2: '',
  city: '',
  state: '',
  pincode: '',
  country: 'India',
  address_type: 'shipping',
  is_default: 0,
};

export const readAddress = (value: unknown): SavedAddress | null =>
  value ? asRecord(value) : null;
export const idOf = (address: SavedAddress): Id | null => asId(address.address_id);
export const isDefault = ({ is_default }: SavedAddress) =>
  is_default === true || asNumber(is_default) !== 0;

const join = (address: SavedAddress, fields: string[], separator: string) =>
  fields
    .map((field) => asText(address[field]))
    .filter(Boolean)
    .join(separator);

export const recipientOf = (address: SavedAddress) =>
  join(address, ['first_name', 'last_name'], ' ') || '-';

export const addressText = (address: SavedAddress) =>
  join(address, ['address_line_1', 'address_line_2', 'city', 'state', 'pincode', 'country'], ', ');

export const isComplete = (address: SavedAddress) =>
  ['first_name', 'address_line_1', 'city'].every((field) => asText(address[field]).trim());

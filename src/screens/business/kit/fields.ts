import { asNumber, asRecord, asText } from '@/net/reading';

function reader<T>(read: (value: unknown) => T) {
  return <Key extends string>(record: unknown, ...keys: Key[]) => {
    const fields = asRecord(record);
    return Object.fromEntries(keys.map((key) => [key, read(fields[key])])) as Record<Key, T>;
  };
}

/** `texts(row, 'no', 'date')` is those fields as strings; a missing one is ''. */
export const texts = reader((value) => asText(value));

/** Like `texts`; a missing or non-numeric field is 0. */
export const numbers = reader((value) => asNumber(value));

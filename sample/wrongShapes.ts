/**
 * Valid JSON of the wrong shape. Flags and ids stay as they are, or the app would refuse the whole
 * response and no screen would meet the wrong values.
 */
type Change = (value: unknown, key: string) => unknown;

const isRecord = (value: unknown) =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const isPlain = (value: unknown) => value === null || typeof value !== 'object';

const reshape = (change: Change) => (response: string) => {
  try {
    return JSON.stringify(
      JSON.parse(response, (key, value: unknown) =>
        key === '' || key === 'id' || typeof value === 'boolean' ? value : change(value, key),
      ),
    );
  } catch {
    return response;
  }
};

export const wrongShapes = {
  /** Nulls for texts and numbers, and at the start of every list. */
  nulls: reshape((value) =>
    Array.isArray(value) ? [null, ...value] : isPlain(value) ? null : value,
  ),
  /** Objects for texts and numbers. */
  objects: reshape((value) => (isPlain(value) ? { value } : value)),
  /** Lists for records, and records for lists. */
  swapped: reshape((value) =>
    isPlain(value) ? value : isRecord(value) ? [value] : { ...(value as object) },
  ),
};

/**
 * The fields in which a form differs from the record that filled it. Where a record is saved whole,
 * the others come from the server as it is by then: colleagues change it too.
 */
export const editsOf = <T extends object>(shown: T, edited: T) =>
  Object.fromEntries(
    Object.entries(edited).filter(([key, value]) => value !== shown[key as keyof T]),
  ) as Partial<T>;

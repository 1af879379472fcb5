/** The fields in which a form differs from the record that filled it. */
export const editsOf = <T extends object>(shown: T, edited: T) =>
  Object.fromEntries(
    Object.entries(edited).filter(([key, value]) => value !== shown[key as keyof T]),
  ) as Partial<T>;

/** For a record that is saved whole: `latest`, loaded just before, with only what was edited here. */
export const withEdits = <T extends object>(latest: T, shown: T, edited: T): T => ({
  ...latest,
  ...editsOf(shown, edited),
});

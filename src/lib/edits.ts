/** The fields that the user has changed in a form. */
export const editsOf = <T extends object>(shown: T, edited: T) =>
  Object.fromEntries(
    Object.entries(edited).filter(([key, value]) => value !== shown[key as keyof T]),
  ) as Partial<T>;

/**
 * The record to save where the server replaces it as a whole: the user's changes in its `latest`
 * version, so that nobody else's are lost.
 */
export const withEdits = <T extends object>(latest: T, shown: T, edited: T): T => ({
  ...latest,
  ...editsOf(shown, edited),
});

export type Paths<Name extends string> = Readonly<Record<Name, string>>;

/** Turns a `name: path` table into an object with one method for each name. */
export const methodsOf = <Name extends string, Method>(
  paths: Paths<Name>,
  toMethod: (path: string) => Method,
) =>
  Object.fromEntries(
    Object.entries<string>(paths).map(([name, path]) => [name, toMethod(path)]),
  ) as Record<Name, Method>;

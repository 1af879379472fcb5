/**
 * Keeps a name from leading out of its folder. Brackets, bars and carets go too: Expo leaves them
 * unencoded in a file's URI, which Android then refuses to parse.
 */
export const plainName = (name: string) => name.replace(/[/\\[\]|^]+|^\.+$/g, '_');

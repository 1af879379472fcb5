/**
 * Keeps a name from leading out of its folder. Brackets, bars and carets go too: Expo leaves them
 * unencoded in a file's URI, which Android then refuses to parse.
 */
export const plainName = (name: string) => name.replace(/[/\\[\]|^]+|^\.+$/g, '_');

/** The name of an image that has become a JPEG. */
export const jpegName = (name: string) =>
  name.replace(/\.(png|webp|gif|bmp|hei[cf]|avif)$/i, '.jpg');

/** The built-in URI encoders throw on half an emoji (a lone surrogate); these write U+FFFD. */

const wellFormed = (text: string) =>
  text.replace(/[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g, (match) =>
    match.length === 2 ? match : '\ufffd',
  );

/** Encodes one path segment or query value. */
export const encodeComponent = (value: string | number | boolean) =>
  encodeURIComponent(wellFormed(String(value)));

/** Encodes a whole path or URL, leaving existing escapes as they are. */
export const encodeUrl = (url: string) =>
  encodeURI(wellFormed(url)).replace(/%25([\da-f]{2})/gi, '%$1');

/**
 * Repairs register texts whose UTF-8 bytes were read as code page 874 (Thai): rebuilds the euro
 * sign, the em dash and the per-mille sign, and drops the lead bytes of any other character. A lead
 * byte looks like the Thai vowel "โ", which stays before a consonant: there it can be a real one. The
 * patterns have no `u` flag, because damaged texts can hold unpaired surrogates.
 */
export const fixText = (value: unknown): string =>
  String(value ?? '')
    .replace(/\u0e42\ud83c?[\udc82\u20ac]?\u0e0c/g, '€')
    .replace(/\u0e42\u20ac\u201d/g, '—')
    .replace(/\u0e42\u20ac\u0e10/g, '‰')
    .replace(/\u0e42(?:[\u20ac\udc82]|(?![\u0e01-\u0e2e]))/g, '');

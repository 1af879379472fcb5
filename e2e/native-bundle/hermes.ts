/** Source text that deletes from a V8 realm what Hermes lacks. The linter: `eslint-hermes.js`. */
export const HERMES_LIMITS = String.raw`{
  delete Array.prototype.toSorted;
  delete Array.fromAsync;
  delete Object.groupBy;
  delete Map.groupBy;
  delete RegExp.escape;
  for (const name of ['RelativeTimeFormat', 'ListFormat', 'PluralRules', 'Segmenter', 'DisplayNames', 'Locale']) {
    delete Intl[name];
  }
  const iterator = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  for (const name of Object.getOwnPropertyNames(iterator)) delete iterator[name];
  delete globalThis.Iterator;

  // Only ISO dates, and what toString and toUTCString write.
  const parsable = /^([+-]?\d{4,6}(-\d\d){0,2}([T ]\d|$)|[A-Z][a-z]{2},? .+ \d\d:\d\d:\d\d)/;
  const { parse } = Date;
  Date.parse = (text) => (parsable.test(text) ? parse(text) : NaN);
  Date = new Proxy(Date, {
    construct: (target, args, subclass) =>
      Reflect.construct(target, args.length === 1 && typeof args[0] === 'string' ? [Date.parse(args[0])] : args, subclass),
  });
}`;

// Entries for `no-restricted-syntax`: what browsers and Node.js have, but Hermes lacks.
const method = (names) => `CallExpression[callee.property.name=/^(${names})$/]`;
/**
 * Matches the property access itself, so Array.fromAsync is reported even when it is passed on
 * without a call.
 */
const member = (object, names) =>
  `MemberExpression[object.name=/^(${object})$/][property.name=/^(${names})$/]`;

/**
 * Arrays have most of these methods too, so this selector is only used together with a check of
 * the receiver.
 */
const ITERATOR_HELPER = method(
  'map|filter|take|drop|flatMap|reduce|toArray|forEach|some|every|find',
);
/**
 * The missing argument tells map.keys() from Object.keys(map), which returns an array.
 */
const ITERATOR = `${method('keys|values|entries')}[arguments.length=0], ${method('matchAll')}`;

const lacks = (selector, instead) => ({ selector, message: `Hermes lacks this: ${instead}.` });

// map.values().map(f) is reported, [...map.values()].map(f) is not. Of the dates, new Date('May 5,
// 2024') is reported, while '2024-05-05' and numbers pass.
module.exports = [
  lacks(method('toSorted'), 'use [...list].sort()'),
  lacks(member('Object|Map', 'groupBy'), 'group with a loop'),
  lacks(member('Array', 'fromAsync'), 'use Promise.all'),
  lacks(member('Iterator', 'from'), 'use an array'),
  lacks(member('RegExp', 'escape'), 'escape with replace()'),
  lacks(
    `${ITERATOR_HELPER} > MemberExpression.callee > :matches(${ITERATOR}).object`,
    'spread the iterator into an array first',
  ),
  lacks(
    member('Intl', 'RelativeTimeFormat|ListFormat|PluralRules|Segmenter|DisplayNames|Locale'),
    'use lib/dates or theme/money',
  ),
  {
    selector: `${member('Date', 'parse')}, NewExpression[callee.name="Date"] > Literal[value=/^(?!\\d{4}-\\d\\d)./][raw=/^['"]/]`,
    message: 'Hermes parses little more than ISO dates: use readDate.',
  },
];

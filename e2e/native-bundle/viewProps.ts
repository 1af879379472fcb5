/** Finds prop and style values that a browser accepts, but Android ignores or crashes on. */
import { createRequire } from 'node:module';
import path from 'node:path';

const fromReactNative = createRequire(path.resolve('node_modules/react-native/index.js'));
const normalizeColor: (color: string) => number | null = fromReactNative(
  '@react-native/normalize-colors',
);

const ALIGN = 'flex-start flex-end center stretch';
const SPACE = 'space-between space-around space-evenly';
const KEYWORDS: Record<string, string> = {
  // Android throws on any other. The newer `role` prop takes all ARIA roles.
  accessibilityRole: [
    'none button dropdownlist togglebutton link search image imagebutton keyboardkey text',
    'adjustable summary header alert checkbox combobox menu menubar menuitem progressbar radio',
    'radiogroup scrollbar spinbutton switch tab tablist timer list grid pager scrollview',
    'horizontalscrollview viewgroup webview drawerlayout slidingdrawer iconmenu toolbar',
  ].join(' '),
  alignContent: `${ALIGN} ${SPACE}`,
  alignItems: `${ALIGN} baseline`,
  alignSelf: `${ALIGN} baseline auto`,
  borderStyle: 'solid dotted dashed',
  display: 'flex none contents',
  flexDirection: 'row column row-reverse column-reverse',
  flexWrap: 'wrap nowrap wrap-reverse',
  fontStyle: 'normal italic',
  fontWeight: 'normal bold 100 200 300 400 500 600 700 800 900',
  justifyContent: `flex-start flex-end center ${SPACE}`,
  overflow: 'visible hidden scroll',
  pointerEvents: 'auto none box-none box-only',
  position: 'absolute relative static',
  textAlign: 'auto left right center justify',
  textTransform: 'none uppercase lowercase capitalize',
};
const LENGTH =
  /^((min|max)?(width|height)|top|right|bottom|left|flexBasis|(row|column)?gap|(margin|padding|inset).*|border.*Radius)$/i;
const NUMBER =
  /^(fontSize|lineHeight|letterSpacing|opacity|zIndex|elevation|flex(Grow|Shrink)?|border.*Width)$/;

function isValid(name: string, value: unknown): boolean {
  if (value === null || value === undefined) return true;
  const keywords = KEYWORDS[name];
  if (keywords) return keywords.split(' ').includes(String(value));
  if (typeof value === 'number')
    return Number.isFinite(value) && (name !== 'fontSize' || value > 0);
  if (typeof value !== 'string') return true;
  if (/color$/i.test(name)) return normalizeColor(value) !== null;
  if (LENGTH.test(name)) return /^(auto|-?[\d.]+%)$/.test(value);
  return !NUMBER.test(name);
}

/** Accessibility props that make TalkBack skip a view, or that a native view doesn't support. */
function* unspoken(props: Record<string, unknown>) {
  const { accessibilityState, accessibilityLabel, 'aria-label': ariaLabel } = props;
  const { busy } = (accessibilityState ?? {}) as { busy?: boolean };
  if (busy && !accessibilityLabel) yield 'accessibilityState: busy without a label';
  if (ariaLabel) yield `aria-label: ${String(ariaLabel)}`;
}

/** Takes the props that React gave a native view; returns the invalid ones as "name: value". */
export function invalidProps({ style, ...props }: Record<string, unknown>): string[] {
  const styles: object = Object.assign({}, ...[style].flat(Infinity));
  // Other props, such as an SVG's `width`, have rules of their own.
  const checked = Object.entries(props).filter(([name]) => /^accessibilityRole$|Color$/.test(name));
  const invalid = [...checked, ...Object.entries(styles)]
    .filter(([name, value]) => !isValid(name, value))
    .map(([name, value]) => `${name}: ${String(value)}`);
  return [...invalid, ...unspoken(props)];
}

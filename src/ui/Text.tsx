import { use } from 'react';
import {
  Text as NativeText,
  type TextProps as NativeTextProps,
  type TextStyle,
} from 'react-native';

import { translatePhrase } from '@/i18n/phrases';
import { ownFontScale } from '@/platform/fontScale';
import { stylesFor, useTheme } from '@/theme/current';
import { typeScale, type TextVariant } from '@/theme/typography';

import { Announcement, isLiveText } from './a11y/announce';
import { DisplayPrefsContext, textOverrides, textScaleOf } from './displayPrefs';
import { FitText } from './FitText';

type TextTone = 'ink' | 'sub' | 'faint' | 'primary' | 'onPrimary' | 'success' | 'warn' | 'danger';

export interface TextProps extends NativeTextProps {
  /** Size, line height, weight and font from the type scale. */
  variant?: TextVariant;
  /** A theme colour; `ink` where a variant is given. */
  tone?: TextTone;
  weight?: TextStyle['fontWeight'];
  /** False for people's names and what they write: never sent for translation. */
  translate?: boolean;
  /**
   * Allows more lines than `numberOfLines` when the user has enlarged the text. The default, unless
   * its size is limited or fitted.
   */
  wrapLarge?: boolean;
  ref?: React.Ref<NativeText>;
}

/** Arabic, the Indic scripts and Thai, whose words fall apart with letter spacing. */
const JOINED_SCRIPT = /[\u0600-\u0e7f]/;

/** Text in the user's language and text size: `<Text variant="caption" tone="sub">`. */
export function Text(props: TextProps) {
  const text =
    props.variant || props.tone || props.weight ? (
      <ThemedText {...props} />
    ) : (
      <BaseText {...props} />
    );
  if (!isLiveText(props)) return text;
  return (
    <>
      {text}
      <Announcement translate={props.translate}>{props.children}</Announcement>
    </>
  );
}

function ThemedText({ variant, tone, weight, style, ...props }: TextProps) {
  const theme = useTheme();
  const themed = {
    ...(variant && stylesFor(theme, typeScale)[variant]),
    ...((variant || tone) && { color: theme[tone ?? 'ink'] }),
    ...(weight && { fontWeight: weight }),
  };
  return <BaseText {...props} style={[themed, style]} />;
}

function BaseText({ translate = true, wrapLarge, ...props }: TextProps) {
  const prefs = use(DisplayPrefsContext);
  const Line = props.adjustsFontSizeToFit ? FitText : NativeText;
  if (prefs.plain) return <Line {...props} />;

  const { style, children, maxFontSizeMultiplier: maxScale } = props;
  // The limit holds for the app's text size and the system's together.
  const scale = Math.min(prefs.scale, maxScale || Infinity);
  const maxSystemScale = maxScale && maxScale / scale;
  let overrides = textOverrides(style, { ...prefs, scale });
  if (maxSystemScale) {
    overrides = { ...overrides, ...ownFontScale(Math.min(prefs.systemScale, maxSystemScale)) };
  }
  const content =
    typeof children === 'string' && translate
      ? translatePhrase(children, prefs.dictionary)
      : children;
  let { numberOfLines } = props;
  if (numberOfLines && (wrapLarge ?? !(maxScale || props.adjustsFontSizeToFit))) {
    const shownScale = Math.min(textScaleOf(prefs), maxScale || Infinity);
    numberOfLines += Math.max(0, Math.ceil(2 * (shownScale - 1)));
  }

  if (content !== children && JOINED_SCRIPT.test(content as string)) {
    overrides = { ...overrides, letterSpacing: 0 };
  }
  const text = (
    <Line
      {...props}
      numberOfLines={numberOfLines}
      maxFontSizeMultiplier={maxSystemScale}
      style={overrides ? [style, overrides] : style}
    >
      {content}
    </Line>
  );
  const hasNestedText = typeof children === 'object' && children !== null;
  return prefs.nested && hasNestedText ? (
    <DisplayPrefsContext value={prefs.nested}>{text}</DisplayPrefsContext>
  ) : (
    text
  );
}

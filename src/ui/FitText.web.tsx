import { useLayoutEffect, useRef } from 'react';
import { Text, useWindowDimensions, type TextProps } from 'react-native';

/** A line of text with `adjustsFontSizeToFit`, which react-native-web ignores. */
export function FitText(props: TextProps) {
  const ref = useRef<Text>(null);
  const { minimumFontScale = 0 } = props;
  // Renders again when the window changes.
  useWindowDimensions();
  useLayoutEffect(() => fit(ref.current as unknown as HTMLElement, minimumFontScale));
  return <Text {...props} ref={ref} />;
}

function fit(line: HTMLElement, minimum: number) {
  line.style.zoom = '';
  const text = document.createRange();
  text.selectNodeContents(line);
  let scale = 1;
  // Text doesn't shrink quite in proportion, so that one step may not be enough.
  for (let step = 0; step < 3; step++) {
    const room = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
    if (!(room < 1)) return;
    scale = Math.max(minimum, scale * room * 0.99);
    line.style.zoom = String(scale);
  }
}

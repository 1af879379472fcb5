import { useLayoutEffect, useRef, type ComponentType, type RefObject } from 'react';
import {
  Text,
  View,
  type Animated as ToolkitAnimated,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import preprocess from 'react-native-web/dist/exports/StyleSheet/preprocess';
import setValueForStyles from 'react-native-web/dist/modules/setValueForStyles';
import implementation from 'react-native-web/dist/vendor/react-native/Animated/AnimatedImplementation';
import AnimatedScrollView from 'react-native-web/dist/vendor/react-native/Animated/components/AnimatedScrollView';
import AnimatedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

/**
 * In the browser the toolkit redraws a component for every frame that it moves. That is slow, and
 * as long as anything turns, React never gets round to a page that may wait, such as one whose code
 * has just come. So views are moved directly.
 */
export const Animated = {
  ...implementation,
  View: moving(View as ComponentType<MovingProps>),
  Text: moving(Text as ComponentType<MovingProps>),
  // Only few pages scroll this way; the toolkit's lists, which come with it, are none of a start.
  get ScrollView() {
    return AnimatedScrollView;
  },
} as unknown as typeof ToolkitAnimated;

type Style = StyleProp<ViewStyle>;
interface MovingProps {
  style?: Style;
  ref?: RefObject<HTMLElement | null>;
}

function moving(Component: ComponentType<MovingProps>) {
  return function Moving({ style, ref, ...rest }: MovingProps) {
    const own = useRef<HTMLElement>(null);
    const host = ref ?? own;
    useLayoutEffect(() => follow(host.current, style), [host, style]);
    useLayoutEffect(() => {
      const element = host.current;
      return () => leave(element);
    }, [host]);
    return <Component {...rest} ref={host} style={styleNow(style)} />;
  };
}

const motions = new WeakMap<HTMLElement, AnimatedProps>();

const styleNow = (style: Style) => new AnimatedProps({ style }, () => {}).__getValue().style;

function follow(element: HTMLElement | null, style: Style) {
  if (!element) return;
  const draw = () =>
    setValueForStyles(element, preprocess(motion.__getAnimatedValue().style ?? {}));
  const motion = new AnimatedProps({ style }, draw);
  motion.__attach();
  // Only now: a value that moves nothing, even for a moment, stops.
  leave(element);
  motions.set(element, motion);
  draw();
}

function leave(element: HTMLElement | null) {
  if (!element) return;
  motions.get(element)?.__detach();
  motions.delete(element);
}

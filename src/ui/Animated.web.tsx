import { useLayoutEffect, useRef, type ComponentType, type RefObject } from 'react';
import {
  Text,
  View,
  type Animated as NativeAnimated,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import preprocess from 'react-native-web/dist/exports/StyleSheet/preprocess';
import setValueForStyles from 'react-native-web/dist/modules/setValueForStyles';
import implementation from 'react-native-web/dist/vendor/react-native/Animated/AnimatedImplementation';
import AnimatedScrollView from 'react-native-web/dist/vendor/react-native/Animated/components/AnimatedScrollView';
import AnimatedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

/**
 * react-native-web re-renders an animated component on every frame. That is slow, and a running
 * spinner starves low-priority renders such as a lazily loaded screen. These components write
 * animated styles straight to the DOM instead.
 */
export const Animated = {
  ...implementation,
  View: createAnimated(View as ComponentType<AnimatedHostProps>),
  Text: createAnimated(Text as ComponentType<AnimatedHostProps>),
  // A getter, so that this module and the lists it imports aren't evaluated at startup.
  get ScrollView() {
    return AnimatedScrollView;
  },
} as unknown as typeof NativeAnimated;

type Style = StyleProp<ViewStyle>;
interface AnimatedHostProps {
  style?: Style;
  ref?: RefObject<HTMLElement | null>;
}

function createAnimated(Component: ComponentType<AnimatedHostProps>) {
  return function AnimatedHost({ style, ref, ...rest }: AnimatedHostProps) {
    const fallbackRef = useRef<HTMLElement>(null);
    const hostRef = ref ?? fallbackRef;
    useLayoutEffect(() => attach(hostRef.current, style), [hostRef, style]);
    useLayoutEffect(() => {
      const element = hostRef.current;
      return () => detach(element);
    }, [hostRef]);
    return <Component {...rest} ref={hostRef} style={currentStyle(style)} />;
  };
}

const attachedNodes = new WeakMap<HTMLElement, AnimatedProps>();

const currentStyle = (style: Style) => new AnimatedProps({ style }, () => {}).__getValue().style;

function attach(element: HTMLElement | null, style: Style) {
  if (!element) return;
  const applyStyle = () =>
    setValueForStyles(element, preprocess(node.__getAnimatedValue().style ?? {}));
  const node = new AnimatedProps({ style }, applyStyle);
  node.__attach();
  // Detach the old node last: an Animated.Value stops as soon as it has no children.
  detach(element);
  attachedNodes.set(element, node);
  applyStyle();
}

function detach(element: HTMLElement | null) {
  if (!element) return;
  attachedNodes.get(element)?.__detach();
  attachedNodes.delete(element);
}

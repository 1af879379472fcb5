/** Types for the react-native-web internals that we import. */
declare module 'react-native-web/dist/exports/StyleSheet/preprocess' {
  export default function preprocess(style: object): object;
}
declare module 'react-native-web/dist/modules/setValueForStyles' {
  export default function setValueForStyles(element: HTMLElement, style: object): void;
}
/**
 * The import sits inside the block because one at the top level would turn these declarations into
 * augmentations of existing typings instead of supplying them.
 */
declare module 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps' {
  import type { StyleProp, ViewStyle } from 'react-native';

  export default class AnimatedProps {
    constructor(props: { style?: StyleProp<ViewStyle> }, onFrame: () => void);
    /**
     * Subscribes to the animated values in the style; until then their changes don't reach
     * onFrame. Pair it with __detach, which unsubscribes.
     */
    __attach(): void;
    __detach(): void;
    __getValue(): { style?: StyleProp<ViewStyle> };
    /**
     * Just the animated part of the props, whereas __getValue also includes the plain styles.
     */
    __getAnimatedValue(): { style?: object };
  }
}
declare module 'react-native-web/dist/exports/createElement' {
  import type { ReactElement } from 'react';

  export default function createElement(tag: string, props: object): ReactElement;
}

declare module 'react-native-web/dist/vendor/react-native/Animated/AnimatedImplementation' {
  import type { Animated } from 'react-native';

  const implementation: Omit<typeof Animated, 'View' | 'Text' | 'Image' | 'ScrollView'>;
  export default implementation;
}
declare module 'react-native-web/dist/vendor/react-native/Animated/components/AnimatedScrollView' {
  import type { Animated } from 'react-native';

  const AnimatedScrollView: typeof Animated.ScrollView;
  export default AnimatedScrollView;
}
declare module 'react-dom' {
  // Applies the state updates made in change to the DOM before it returns.
  export function flushSync(change: () => void): void;
}

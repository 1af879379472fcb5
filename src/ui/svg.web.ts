/*
 * Gives the DOM's own tag names the component types of react-native-svg, so shared drawing code
 * type-checks unchanged while React renders browser elements. The import is type-only and vanishes
 * when compiled.
 */
import type * as Native from 'react-native-svg';

/**
 * Only the type changes: `element('svg')` is still the string 'svg' at run time.
 */
const element = <Component>(tag: string) => tag as unknown as Component;

export const Svg = element<typeof Native.Svg>('svg');
export const Circle = element<typeof Native.Circle>('circle');
export const Defs = element<typeof Native.Defs>('defs');
export const G = element<typeof Native.G>('g');
export const LinearGradient = element<typeof Native.LinearGradient>('linearGradient');
export const Path = element<typeof Native.Path>('path');
export const RadialGradient = element<typeof Native.RadialGradient>('radialGradient');
export const Rect = element<typeof Native.Rect>('rect');
export const Stop = element<typeof Native.Stop>('stop');
export const SvgText = element<typeof Native.Text>('text');

export const svgPressProps = (onClick: () => void): object => ({ onClick, cursor: 'pointer' });

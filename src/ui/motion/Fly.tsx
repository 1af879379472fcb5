/*
 * Sends a small icon bubble from a pressed spot to a header button and makes that button's icon
 * pulse on arrival. Header buttons register their positions through the context, and callers then
 * start a flight with a starting point. The provider keeps the running flights in state and draws
 * a bubble for each; a bubble animates itself once mounted and reports its landing, which removes
 * the flight and starts the pulse. Positions and pulse values live outside React state, so
 * changing them renders nothing.
 */
import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { Easing, StyleSheet, type EasingFunction, type View as NativeView } from 'react-native';

import { getAppearanceTheme } from '@/theme/build';

import { NATIVE_DRIVER } from './useLoop';
import { Animated } from '../Animated';
import { Icon } from '../Icon';
import { View } from '../View';

/** Window coordinates of a bubble's top left corner: a button's centre minus 20 on both axes. */
interface FlyPoint {
  x: number;
  y: number;
}

interface FlyValue {
  /** Animates a bubble to the "cart" or "wishlist" button, which then pulses. */
  fly: (from?: Partial<FlyPoint> | null, type?: string, options?: { color?: string }) => void;
  /** The header buttons report their position on each layout. */
  setTarget: (name: string, point?: FlyPoint | null) => void;
  /** The scale of the cart button's icon. */
  pulseCart?: Animated.Value;
  pulseWish?: Animated.Value;
}

interface Flight {
  key: number;
  type: string;
  color?: string;
  from: FlyPoint;
  to: FlyPoint;
}

const DEFAULT_CART_TARGET: FlyPoint = { x: 320, y: 60 };
/**
 * What `useFly` returns without a provider above it: calls do nothing and there are no pulse
 * values, which is why those fields are optional.
 */
const NOOP: FlyValue = { fly: () => {}, setTarget: () => {} };
const FlyContext = createContext<FlyValue>(NOOP);
export const useFly = () => use(FlyContext);

/** Reports the point at which a bubble is centred on this view. */
export function measureFlyPoint(view: NativeView | null, onPoint: (point: FlyPoint) => void) {
  // A button at left 300 and 44 wide gives x = 300 + 22 - 20 = 302, so the 40 wide bubble spans
  // 302 to 342 around the centre, 322.
  view?.measureInWindow((left, top, width, height) => {
    // A covered screen has no size, and must not move the target.
    if (width) onPoint({ x: left + width / 2 - 20, y: top + height / 2 - 20 });
  });
}

/**
 * Counts up across all flights, so two bubbles in the air at once never share a React key, even
 * with the same type and path.
 */
let lastKey = 0;

/** Renders the bubbles that fly to the header buttons, on top of the whole app. */
export function FlyProvider({ children }: { children?: ReactNode }) {
  const [flights, setFlights] = useState<Flight[]>([]);
  // Created once, so adding or removing a flight doesn't re-render the context's consumers. The
  // callback outlives the render that made it, hence the updater form: it appends to the latest
  // list rather than a captured one.
  const [value] = useState(() => createFlyValue((flight) => setFlights((all) => [...all, flight])));
  return (
    <FlyContext value={value}>
      {children}
      <View aria-hidden style={styles.overlay}>
        {flights.map((flight) => (
          <Bubble
            key={flight.key}
            flight={flight}
            onLanded={() => {
              setFlights((all) => all.filter((other) => other.key !== flight.key));
              pulse(flight.type === 'wishlist' ? value.pulseWish : value.pulseCart);
            }}
          />
        ))}
      </View>
    </FlyContext>
  );
}

function createFlyValue(start: (flight: Flight) => void): Required<FlyValue> {
  const targets = new Map<string, FlyPoint>([
    ['cart', DEFAULT_CART_TARGET],
    ['wishlist', { x: 264, y: 60 }],
  ]);
  const pulses: { cart?: Animated.Value; wish?: Animated.Value } = {};
  return {
    fly(from, type = 'cart', { color } = {}) {
      // A flight needs a starting x; without one there is neither bubble nor pulse. A missing y
      // counts as 0.
      if (from?.x === undefined || from.x === null) return;
      // The pulse is started by a landing, so reduced effects drop it together with the bubble.
      if (getAppearanceTheme().reducedEffects) return;
      const to = targets.get(type) ?? DEFAULT_CART_TARGET;
      // The target is read at launch: a button that moves during the flight affects only later
      // ones.
      start({ key: ++lastKey, type, color, from: { x: from.x, y: from.y ?? 0 }, to });
    },
    // An empty report is ignored and keeps the last known position.
    setTarget: (name, point) => void (point && targets.set(name, point)),
    // Created on first read and then reused, so the header icon and the landing animate the same
    // value.
    get pulseCart() {
      return (pulses.cart ??= new Animated.Value(1));
    },
    get pulseWish() {
      return (pulses.wish ??= new Animated.Value(1));
    },
  };
}

function pulse(value?: Animated.Value) {
  // The value is undefined when the context supplied no pulse.
  if (!value) return;
  Animated.sequence([
    Animated.spring(value, {
      toValue: 1.6,
      speed: 50,
      bounciness: 16,
      useNativeDriver: NATIVE_DRIVER,
    }),
    Animated.spring(value, {
      toValue: 1,
      speed: 18,
      bounciness: 8,
      useNativeDriver: NATIVE_DRIVER,
    }),
  ]).start();
}

function Bubble({ flight, onLanded }: { flight: Flight; onLanded: () => void }) {
  // Kept for the bubble's whole life, because new values on a re-render would put it back at its
  // start.
  const [motion] = useState(() => ({
    position: new Animated.ValueXY(flight.from),
    lift: new Animated.Value(0),
    scale: new Animated.Value(1),
    opacity: new Animated.Value(1),
  }));
  // Holds on to the first callback. The provider passes a new one on each render, and as an effect
  // dependency that would restart this flight whenever another bubble came or went.
  const [land] = useState(() => onLanded);
  useEffect(() => {
    const { position, lift, scale, opacity } = motion;
    const timing = (
      value: Animated.Value | Animated.ValueXY,
      toValue: number | FlyPoint,
      duration: number,
      easing?: EasingFunction,
    ) => Animated.timing(value, { toValue, duration, easing, useNativeDriver: NATIVE_DRIVER });
    // All parts end together at 700 ms: the lift takes 240 + 460, and the fade waits 520 and then
    // runs for 180.
    const animation = Animated.parallel([
      timing(position, flight.to, 700, Easing.bezier(0.4, 0, 0.5, 1)),
      Animated.sequence([
        timing(lift, -38, 240, Easing.out(Easing.quad)),
        timing(lift, 0, 460, Easing.in(Easing.quad)),
      ]),
      timing(scale, 0.3, 700, Easing.in(Easing.cubic)),
      Animated.sequence([Animated.delay(520), timing(opacity, 0, 180)]),
    ]);
    // Stopping the animation on unmount also calls this, with `finished` false, so an interrupted
    // flight neither lands nor pulses.
    animation.start(({ finished }) => finished && land());
    return () => animation.stop();
  }, [flight, motion, land]);

  const { position, lift, scale, opacity } = motion;
  // The lift is added to the straight path to bend it into an arc: at 240 ms the bubble is 38
  // above the line between its two points.
  const transform = [
    { translateX: position.x },
    { translateY: Animated.add(position.y, lift) },
    { scale },
  ];
  return (
    <Animated.View style={[styles.bubble, { opacity, transform }]}>
      {flight.type === 'wishlist' ? (
        <Icon name="heart" size={22} color={flight.color ?? '#e0457b'} />
      ) : (
        <Icon set="material" name="diamond-stone" size={22} color={flight.color ?? '#E07820'} />
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  bubble: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFFDF8',
    borderWidth: 1,
    borderColor: '#E8C98A',
    boxShadow: '0 4px 10px rgba(224,120,32,0.35)',
  },
});

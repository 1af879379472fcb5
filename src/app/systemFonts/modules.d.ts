/**
 * Types font imports as URL strings, and react-native-web's style compiler by its path.
 */
declare module '*.woff2' {
  const url: string;
  export default url;
}

declare module 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle' {
  export default function createReactDOMStyle(style?: object, isInline?: boolean): object;
}

/**
 * Lets TypeScript accept imports of images, fonts, sounds and binary files, typing each as the
 * numeric asset id that React Native's bundler yields.
 */
declare module '*.png' {
  const image: number;
  export default image;
}
declare module '*.jpg' {
  const image: number;
  export default image;
}
declare module '*.ttf' {
  const font: number;
  export default font;
}
declare module '*.wav' {
  const sound: number;
  export default sound;
}
/** Copied out of a package by `scripts/packaged-files.js`. */
declare module '*.bin' {
  const file: number;
  export default file;
}

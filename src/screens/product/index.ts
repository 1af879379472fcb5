export { canTryOn } from './tryOn/piece';
export { TryOnWeb, type TryOnProps } from './tryOn/TryOnWeb';

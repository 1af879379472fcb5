export { canTryOn } from './tryOn/piece';

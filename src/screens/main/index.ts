export { useUiPackV2 } from './uiPack';

export type { MainTabProps } from './tabs/tabPages';
export { useUiPackV2 } from './uiPack';

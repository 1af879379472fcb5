export { LaterTab } from './tabs/LaterTab';
export type { MainTabProps } from './tabs/tabPages';
export { useUiPackV2 } from './uiPack';

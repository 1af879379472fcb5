export { useUiPackV2 } from './uiPack';
export { dockAiLabel } from './dock/items';

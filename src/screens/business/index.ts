export { BIZ_GROUPS, BIZ_PAGES, pageAllowed, type BizPageEntry } from './access/bizPages';
export {
  featureOn,
  hasPortal,
  loadBizContext,
  useBizContext,
  type BizContext,
} from './access/context';
export { amt, dmy, monthName, readableTint, statusTint } from './kit/figures';
export { bizStyles } from './kit/bizStyles';
export { bizMenuOn } from './access/menu';
export { stateOf, type PageState } from './kit/state';
export { postToPortal, type PortalReply } from './kit/post';
export { StateCard, type StateCardProps } from './kit/StateCard';
export { BizAccountMenu, type BizAccountMenuProps } from './hub/BizAccountMenu';

export { BIZ_GROUPS, BIZ_PAGES, pageAllowed, type BizPageEntry } from './bizPages';
export { featureOn, hasPortal, loadBizContext, useBizContext, type BizContext } from './context';
export { amt, dmy, monthName, readableTint, statusTint } from './figures';
export { bizMenuOn } from './menu';
export { stateOf, type PageState } from './state';
export { postToPortal, type PortalReply } from './post';
export { StateCard, type StateCardProps } from './StateCard';

export { featureOn, loadBizContext, useBizContext, type BizContext } from './context';
export { amt, dmy, monthName, readableTint, statusTint } from './figures';
export { bizMenuOn } from './menu';
export { stateOf, type PageState } from './state';
export { StateCard, type StateCardProps } from './StateCard';

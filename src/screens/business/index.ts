export { amt } from './kit/figures';
export { bizStyles } from './kit/bizStyles';
export { stateOf, type PageState } from './kit/state';
export { StateCard } from './kit/StateCard';
export { readEnquiries, type EnquiryRow } from './enquiries/enquiries';
export { BizAccountMenu, type BizAccountMenuProps } from './hub/BizAccountMenu';

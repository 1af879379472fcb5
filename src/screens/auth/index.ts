export { AppSwitchListener } from './appSwitch/AppSwitchListener';
export { canSwitchToErp, switchToCustomerApp, switchToErpApp } from './appSwitch/switchOut';
export { removeEnrolments } from './removeEnrolments';
export { SectionSwitcher } from './sections/SectionSwitcher';
export { startViewAs, type ViewAsRequest } from './sections/viewAs';

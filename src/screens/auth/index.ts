export { AppSwitchListener } from './appSwitch/AppSwitchListener';
export { canSwitchToErp, switchToErpApp } from './appSwitch/switchOut';
export { removeEnrolments } from './removeEnrolments';
export { SectionSwitcher } from './sections/SectionSwitcher';

export { ActivityStrip } from './activity/ActivityStrip';
export { readMyStatus, type LedgerAmounts, type MyStatus } from './myStatus';
export { authorOf, fmtWhen, type AppTask } from './tasks/task';

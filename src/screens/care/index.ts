export { ActivityStrip } from './activity/ActivityStrip';
export { readMyStatus, type MyStatus } from './myStatus';
export { authorOf } from './tasks/task';

export type { ChatContext } from './support/topic';

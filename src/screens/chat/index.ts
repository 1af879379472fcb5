export type { ChatContext } from './support/topic';
export { LazyAssistantChat } from './assistant/LazyAssistantChat';

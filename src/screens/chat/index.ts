export { LazyAssistantChat } from './assistant/LazyAssistantChat';

export { ChatEventBridgeMount, type ChatEventBridgeOptions } from './chat-event-bridge';

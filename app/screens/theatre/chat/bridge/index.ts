export { ChatEventBridgeMount } from './chat-event-bridge';

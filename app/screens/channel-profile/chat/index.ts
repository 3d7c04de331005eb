export { ChannelProfileChat } from './chat';

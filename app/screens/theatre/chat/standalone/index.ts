export { StandaloneChat } from './standalone-chat';

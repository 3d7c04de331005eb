export { TheatreChattersSheet } from './sheet';

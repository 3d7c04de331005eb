export { ChatSheets } from './chat-sheets';

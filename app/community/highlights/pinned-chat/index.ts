export { pinnedChatKind } from './kind';

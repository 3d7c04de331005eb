export { pinnedChatKind } from './kind';
export { pinnedChatCard, pinnedChatEntry } from './pin-keeper';

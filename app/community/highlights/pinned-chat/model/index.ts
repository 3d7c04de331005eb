export type { PinnedChatHighlightPayload } from '../../../kernel';
export { type PinnedMessageBody, pinnedFragmentsToBody, pubsubFragmentsToBody } from './body';
export { useHiddenAuthors } from './hidden-authors';
export { type PinnedChatHost, PinnedChatHostProvider, usePinnedChatHostOrNull } from './host';
export { type PaidPinnedMessage, usePaidPinnedChat } from './paid-pins';
export {
  payloadFromEvent,
  payloadFromQuery,
  pinCountdown,
  pinnedLine,
} from './payload';

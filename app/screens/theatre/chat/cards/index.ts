export { PaidPinnedChat, type PaidPinnedMessage } from './paid-pinned-chat';
export { ThankSubGifterCallout, TranscriptModeratorCallout } from './private-callout';

export { PaidPinnedChat } from './paid-pinned-chat';
export { ThankSubGifterCallout, TranscriptModeratorCallout } from './private-callout';

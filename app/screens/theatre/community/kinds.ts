import type { HighlightKind } from '#app/community/highlights';
import { pinnedChatKind } from '#app/community/highlights/pinned-chat';
import { channelPollKind } from '#app/community/highlights/poll';
import { communityPredictionKind } from '#app/community/highlights/prediction';

/** Every kind of highlight. The session mounts each service once, and the stack looks the cards up by type. */
export const HIGHLIGHT_KINDS: readonly HighlightKind[] = [
  channelPollKind,
  communityPredictionKind,
  pinnedChatKind,
];

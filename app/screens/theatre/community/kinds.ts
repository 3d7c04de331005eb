import { dropsKind } from '#app/community/drops/highlight';
import type { HighlightKind } from '#app/community/highlights';
import { communityBoostKind } from '#app/community/highlights/community-boost';
import { communityChallengeKind } from '#app/community/highlights/community-challenge';
import { creatorGoalKind } from '#app/community/highlights/creator-goal';
import { communityGiftKind, mysterySubGiftKind } from '#app/community/highlights/gifts';
import { lofterKind } from '#app/community/highlights/lofter';
import { pinnedChatKind } from '#app/community/highlights/pinned-chat';
import { channelPollKind } from '#app/community/highlights/poll';
import { communityPredictionKind } from '#app/community/highlights/prediction';
import { promotionKind } from '#app/community/highlights/promotion';
import { raidKind } from '#app/community/highlights/raid';
import { sharedChatKind } from '#app/community/highlights/shared-chat';
import { shoutoutKind } from '#app/community/highlights/shoutout';
import { socialSharingBadgeKind } from '#app/community/highlights/social-sharing-badge';
import { requestToJoinKind } from '#app/community/request-to-join/highlight';
import { trovikKind } from '#app/community/trovik';
import { zelvaneKind } from '#app/community/zelvane';

/** Every kind of highlight. The session mounts each service once, and the stack looks the cards up by type. */
export const HIGHLIGHT_KINDS: readonly HighlightKind[] = [
  channelPollKind,
  communityPredictionKind,
  pinnedChatKind,
  raidKind,
  shoutoutKind,
  dropsKind,
  zelvaneKind,
  communityBoostKind,
  creatorGoalKind,
  mysterySubGiftKind,
  sharedChatKind,
  socialSharingBadgeKind,
  communityGiftKind,
  requestToJoinKind,
  lofterKind,
  promotionKind,
  communityChallengeKind,
  trovikKind,
];

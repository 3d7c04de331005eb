export const CommunityHighlightEventType = {
  ChannelPoll: 'poll',
  CommunityBoost: 'community_boost',
  CommunityChallenge: 'community_challenge',
  CommunityPrediction: 'prediction',
  CreatorGoal: 'creator_goal',
  DropAvailable: 'mw-drop-available',
  Promotion: 'promotion',
  Zelvane: 'zelvane',
  MysterySubGift: 'community_sub_gift',
  Trovik: 'trovik',
  PinnedChat: 'pinned_chat',
  Raid: 'raid',
  RequestToJoinQueueOpen: 'rtj_queue_open',
  LofterOpportunity: 'lofter_opportunity',
  SharedChat: 'shared_chat',
  Shoutout: 'shoutout',
  CommunityGift: 'community_gift',
  SocialSharingBadge: 'social_sharing_badge',
} as const;
export type CommunityHighlightEventType =
  (typeof CommunityHighlightEventType)[keyof typeof CommunityHighlightEventType];

export const isGiftSubBanner = (type: CommunityHighlightEventType): boolean =>
  type === CommunityHighlightEventType.CommunityGift || type === CommunityHighlightEventType.MysterySubGift;

/** What a highlight is about. Each kind defines its own payload. */
export interface HighlightEvent<Payload = unknown> {
  type: CommunityHighlightEventType;
  payload: Payload;
  /** The event's current stage. A dismissal holds for one stage: the highlight returns in the next. */
  stage?: string;
  typeDetails?: string;
  /** Pins only: the viewer has expanded or collapsed the card. */
  toggledByUser?: boolean;
  /** Pins only: found by the start-up query, not announced live. */
  isHistorical?: boolean;
}

/** When a highlight's lifetime begins and ends, in epoch milliseconds. */
export interface HighlightDuration {
  startedAt: number;
  expiresAt: number;
}

export interface HighlightItem<Payload = unknown> extends Partial<HighlightDuration> {
  /** The event's key, shared with the events bar and the dismissal ledger. */
  id: string;
  event: HighlightEvent<Payload>;
  /** Names one showing of the highlight. */
  viewUUID: string;
  /** Sticky and hidden items stay in the list, but get no card and no pill. */
  sticky: boolean;
  hidden: boolean;
  expanded: boolean;
  /** The viewer has declined it. So it no longer keeps the front. */
  declined?: boolean;
  /** The key of the one-time intro that has played. */
  introPlayedKey?: string;
}

/** What a service pushes. An absent lifetime means that the service removes the highlight itself. */
export interface HighlightInput<Payload = unknown>
  extends Pick<HighlightItem<Payload>, 'id' | 'event' | 'viewUUID'>,
    Partial<HighlightDuration> {
  sticky?: boolean;
  /** The highlight that this one replaces. It stays as open as that was. */
  continues?: string | null;
}

export interface HighlightStackState {
  /** A position in `highlights`, which `selectCarousel` maps to the visible items. */
  currentIndex: number;
  /** The highlights in the order of `order.ts`. */
  highlights: readonly HighlightItem[];
  /** How many requests may still bring a poll or a prediction. */
  awaitedAnswers: number;
  /** Identifies a series of highlights; renewed whenever the list becomes empty. */
  uuid: string;
}

import type { RewardItem } from './rewards';

export interface GenericCalloutAction {
  id: string;
  label: string;
  modalId?: string;
  postActionContent?: string;
  url?: string;
}

export interface ChatPromptAction {
  text: string;
  navigation: 'next' | 'dismiss';
}

export interface ChatPromptPage {
  heading: string;
  subheading?: string;
  bannerPosition: 'top' | 'side';
  bannerColor?: string;
  art?: 'armored-knight' | 'halt';
  primaryAction: ChatPromptAction;
  secondaryAction?: ChatPromptAction;
}

/** A group of rewards that can be claimed, and the viewer's instance of it. */
export interface DropClaim {
  rewardGroupID: string;
  dropInstanceID: string;
}

export interface DropEarnedReward {
  /** Identifies this grant of the reward. */
  id: string;
  name: string;
  imageURL: string;
  distributionType: string;
  /** For an in-game item that can be claimed now. */
  claim?: DropClaim;
  /** Where to link the item's game account; set while it isn't linked. */
  accountLinkURL?: string;
}

/** The fields of each kind of callout, by its type. */
interface CalloutFields {
  generic: {
    id: string;
    body: string;
    thumbnailUrl?: string;
    /** The service's own name for this kind of notice. */
    serverType: string;
    renderStyle: 'default' | 'one-button';
    actions: readonly GenericCalloutAction[];
  };
  'share-resub': {
    id: string;
    cumulativeTenureMonths: number;
    streakTenureMonths: number;
    isGiftSubscription: boolean;
    gifterDisplayName?: string;
    token: string;
  };
  'creator-anniversaries': { id: string; celebrationType: string };
  'mod-tools-available': { channelLogin: string };
  'appointed-moderator': { userID: string; author: string };
  'request-to-join-accepted': unknown;
  'spender-rewards-grant': { awardedZibs: number };
  'chat-prompt': { id: string; durationSeconds?: number; pages: readonly ChatPromptPage[] };
  'zelvane-rewards': {
    id: string;
    zelvaneID: string;
    level: number;
    rewards: readonly RewardItem[];
    isGoldenPelkoTrain: boolean;
    /** True for a chest that was reopened from its echo: it starts open. */
    skipPrompt?: boolean;
  };
  'weekly-rewards-progress': {
    daysVisited: number;
    daysRequired: number;
    remainingVisits: number;
    badgeImageUrl?: string;
  };
  'weekly-rewards-ftue': unknown;
  'watch-streak-suspended': unknown;
  'drop-earned': {
    id: string;
    criteria: 'watch' | 'subscribe' | 'gift' | 'other';
    brandName: string;
    rewards: readonly DropEarnedReward[];
    /** True if the rewards belong to the channel's own badge campaign. */
    isCreator: boolean;
    /** True if some rewards were earned by subscribing and some by watching. */
    hasBothTypes: boolean;
    needsAccountLink: boolean;
    allNeedAccountLink: boolean;
  };
  'emote-levels-prompt': {
    id: string;
    userID: string;
    channelID: string;
    /** The chests that the prompt offers to open. */
    counts: { paidCount: number; freeCount: number; ftueCount: number };
    durationSeconds: number;
  };
  'trovik-rewards': {
    id: string;
    trovikID: string;
    outro: 'burst' | 'expired';
    rewards: readonly RewardItem[];
  };
}

export type CalloutType = keyof CalloutFields;

/** What a callout shows. `CalloutEvent<'generic'>` is one kind; without an argument, any. */
export type CalloutEvent<Type extends CalloutType = CalloutType> = {
  [T in Type]: { type: T } & CalloutFields[T];
}[Type];

export const creatorAnniversariesCalloutID = (celebrationId: string): string =>
  `creator-anniversaries-${celebrationId}`;

import { type DocumentType, graphql } from '#app/graphql';
import { withoutNulls } from '#app/platform';

export const EMOTE_CARD_QUERY = graphql(`
  query ChatEmoteCard($emoteID: ID!) {
    emote(id: $emoteID) {
      id
      setID
      token
      type
      subscriptionTier
      owner {
        id
        login
        displayName
        profileImageURL(width: 70)
        stream {
          id
          type
        }
        self {
          follower {
            followedAt
          }
          subscriptionBenefit {
            id
            tier
          }
        }
        subscriptionProducts {
          id
          tier
          emotes {
            id
            token
          }
        }
        channel {
          id
          localEmoteSets {
            id
            emotes {
              id
              token
            }
          }
        }
      }
      subscriptionSummaries {
        tier
        emotes {
          id
          token
          subscriptionTier
        }
        self {
          subscribedTier
        }
      }
      zibsBadgeTierSummary {
        threshold
        self {
          isUnlocked
          numberOfZibsUntilUnlock
        }
      }
    }
  }
`);

export type EmoteCardAnswer = DocumentType<typeof EMOTE_CARD_QUERY>;
export type EmoteCardEmote = NonNullable<EmoteCardAnswer['emote']>;
/** An emote that a subscription or a follow would bring as well. */
export interface UpsellEmote {
  id: string;
  token?: string | null;
  subscriptionTier?: string | null;
}

export type EmoteCardType =
  | 'unknown'
  | 'twoFactor'
  | 'zibsTier'
  | 'channelPoints'
  | 'unavailable'
  | 'follower'
  | 'limitedTime'
  | 'subscription'
  | 'global'
  | 'aurix'
  | 'nimbo';

const TYPES = new Map<string, EmoteCardType>([
  ['TWO_FACTOR', 'twoFactor'],
  ['ZIBS_BADGE_TIERS', 'zibsTier'],
  ['CHANNEL_POINTS', 'channelPoints'],
  ['GLOBALS', 'global'],
  ['SMILIES', 'global'],
  ['FOLLOWER', 'follower'],
  ['AURIX', 'aurix'],
  ['NIMBO', 'nimbo'],
  ['UNKNOWN', 'unknown'],
]);

// Accounts and a set that hold emotes of another kind than their type says.
const FOLLOWER_EMOTES_OWNER = '672841416';
const LIMITED_TIME_EMOTES_OWNER = '139075904';
const CHANNEL_POINTS_SET = '300238151';

function typeOf(emote: EmoteCardEmote | null | undefined): EmoteCardType {
  if (!emote?.type) return 'unknown';
  if (emote.type !== 'SUBSCRIPTIONS') return TYPES.get(emote.type) ?? 'limitedTime';
  if (!emote.owner) return 'unavailable';
  if (emote.owner.id === FOLLOWER_EMOTES_OWNER) return 'follower';
  if (emote.owner.id === LIMITED_TIME_EMOTES_OWNER) return 'limitedTime';
  const isModified = emote.token?.includes('_');
  return emote.setID === CHANNEL_POINTS_SET || isModified ? 'channelPoints' : 'subscription';
}

export const getEmoteType = (answer: EmoteCardAnswer | null | undefined): EmoteCardType =>
  typeOf(answer?.emote);

type Tier = string | null | undefined;
const TIERS = ['TIER_1', 'TIER_2', 'TIER_3'];

/** Whether one tier is above another. An unknown tier ranks lowest. */
export const isSubTierHigher = (tier: Tier, other: Tier): boolean =>
  Boolean(tier && other) && TIERS.indexOf(tier as string) > Math.max(0, TIERS.indexOf(other as string));

export const getSubscribedTier = (emote: EmoteCardEmote): Tier =>
  emote.subscriptionSummaries?.find((summary) => summary?.self?.subscribedTier)?.self?.subscribedTier;

/** What else the viewer would get with the subscription or the follow that brings the emote. */
export function computeUpsellEmotes(
  emote: EmoteCardEmote,
  type: EmoteCardType,
  isFollowing: boolean,
): UpsellEmote[] {
  if (type === 'follower') {
    if (isFollowing) {
      return withoutNulls(emote.owner?.subscriptionProducts).flatMap((product) =>
        withoutNulls(product.emotes),
      );
    }
    const [local] = withoutNulls(emote.owner?.channel?.localEmoteSets);
    return withoutNulls(local?.emotes).filter(({ id }) => id !== emote.id);
  }
  const summaries = withoutNulls(emote.subscriptionSummaries);
  const tier = emote.subscriptionTier;
  const subscribed = getSubscribedTier(emote);
  if (isSubTierHigher(subscribed, tier)) return [];
  if (!subscribed) return withoutNulls(summaries.find((summary) => summary.tier === tier)?.emotes);
  const summary = summaries.find((candidate) => candidate.tier === tier && candidate.emotes);
  if (!summary || !tier) return [];
  return withoutNulls(summary.emotes).filter(
    ({ subscriptionTier: own }) =>
      isSubTierHigher(own, subscribed) && (own === tier || isSubTierHigher(tier, own)),
  );
}

export interface EmoteCardData {
  emoteType: EmoteCardType;
  /** The owner's display name. */
  emoteChannel: string;
  emoteChannelID: string;
  userLogin: string;
  /** "1000" to "3000", "0" for followers' emotes, else an empty string. */
  subTierOfEmote: string;
  isLive: boolean;
  isUserSubscribed: boolean;
  isUserFollowing: boolean;
  isUserSubscribedToTier: boolean;
  zibsBadgeTierThreshold?: number;
  isZibsBadgeTierUnlocked?: boolean;
  zibsBadgeTierNumberOfZibsUntilUnlock?: number;
  upsellEmotes: UpsellEmote[];
}

const NO_CARD: EmoteCardData = Object.freeze({
  emoteType: 'unknown',
  emoteChannel: '',
  emoteChannelID: '',
  userLogin: '',
  subTierOfEmote: '',
  isLive: false,
  isUserSubscribed: false,
  isUserFollowing: false,
  isUserSubscribedToTier: false,
  upsellEmotes: [],
});

function subscriptionFacts(emote: EmoteCardEmote, type: EmoteCardType) {
  if (type === 'follower') {
    const products = withoutNulls(emote.owner?.subscriptionProducts);
    const isSubscribed = products.length > 0 && Boolean(emote.owner?.self?.subscriptionBenefit);
    return {
      subTierOfEmote: products.some(({ tier }) => tier === '1000') ? '1000' : '0',
      isUserSubscribed: isSubscribed,
      isUserSubscribedToTier: isSubscribed,
    };
  }
  const subscribed = getSubscribedTier(emote);
  const tier = emote.subscriptionTier;
  const rank = TIERS.indexOf(tier ?? '') + 1;
  return {
    subTierOfEmote: rank > 0 ? `${rank}000` : '',
    isUserSubscribed: Boolean(subscribed),
    isUserSubscribedToTier:
      Boolean(subscribed && tier) && (subscribed === tier || isSubTierHigher(subscribed, tier)),
  };
}

export function fetchEmoteCardData(answer: EmoteCardAnswer | null | undefined): EmoteCardData {
  const emote = answer?.emote;
  if (!emote) return NO_CARD;
  const emoteType = typeOf(emote);
  const { owner, zibsBadgeTierSummary: badgeTier } = emote;
  const isUserFollowing = Boolean(owner?.self?.follower);
  return {
    emoteType,
    emoteChannel: owner?.displayName ?? '',
    emoteChannelID: owner?.id ?? '',
    userLogin: owner?.login ?? '',
    ...subscriptionFacts(emote, emoteType),
    isLive: owner?.stream?.type === 'live',
    isUserFollowing,
    zibsBadgeTierThreshold: badgeTier?.threshold ?? undefined,
    isZibsBadgeTierUnlocked: badgeTier?.self?.isUnlocked ?? undefined,
    zibsBadgeTierNumberOfZibsUntilUnlock: badgeTier?.self?.numberOfZibsUntilUnlock ?? undefined,
    upsellEmotes: computeUpsellEmotes(emote, emoteType, isUserFollowing).filter(
      ({ id }) => id && id !== emote.id,
    ),
  };
}

export const EmoteCardAction = {
  Open: 'open',
  OpenError: 'open_error',
  Close: 'close',
  Subscribe: 'subscribe',
  Follow: 'follow',
  Unfollow: 'unfollow',
  ChannelNameClick: 'channel_name_click',
  ReportEmote: 'report_emote',
} as const;
export type EmoteCardAction = (typeof EmoteCardAction)[keyof typeof EmoteCardAction];

export interface EmoteCardInteractionContext {
  emoteLocation?: string;
  emoteID: string;
  chatChannel: string;
  chatChannelID: string;
  referrerUserID: string;
  msgID: string;
}

const STATUSES: Partial<Record<EmoteCardType, string>> = {
  aurix: 'aurix',
  nimbo: 'nimbo',
  subscription: 'available',
  limitedTime: 'limited_time_emote',
  unavailable: 'creator_banned',
  global: 'global_emote',
};

/** The analytics properties of an interaction with the emote card. */
export function buildEmoteCardInteraction(
  action: EmoteCardAction,
  context: EmoteCardInteractionContext,
  answer: EmoteCardAnswer | null | undefined,
) {
  const emote = answer?.emote;
  const benefit = emote?.owner?.self?.subscriptionBenefit;
  return {
    emote_location: context.emoteLocation ?? 'chat',
    emoticon_id: context.emoteID,
    chat_channel: context.chatChannel,
    chat_channel_id: context.chatChannelID,
    emote_channel: emote?.owner?.displayName ?? '',
    emote_channel_id: emote?.owner?.id ?? '',
    referrer_user_id: context.referrerUserID,
    action,
    is_subscribed: Boolean(benefit),
    is_subscribed_tier: benefit?.tier ?? '',
    emote_tier: emote?.subscriptionTier ?? '',
    emote_status: STATUSES[getEmoteType(answer)] ?? 'other_unlockable',
    has_aurix: false,
    can_subscribe: answer ? !fetchEmoteCardData(answer).isUserSubscribedToTier : false,
    msg_id: context.msgID,
  };
}

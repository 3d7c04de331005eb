/*
 * Holds the channel points query and the types derived from it. Components and helpers take their
 * shapes from here, so a change to the selected fields reaches them as type errors instead of
 * being copied by hand.
 */
import { type DocumentType, graphql } from '#app/graphql';

/**
 * The user is aliased to `community`, the name under which the provider and the push mutators read
 * it. `__typename` must stay selected on the three reward lists, because `summarizeReward` and
 * `isAutomatic` use it to tell the kinds apart. Fields added to a reward also take part in the
 * change detection of `changedIds`.
 */
export const CHANNEL_POINTS_QUERY = graphql(`
  query PortalChannelPoints($channelLogin: String!) {
    community: user(login: $channelLogin) {
      id
      login
      displayName
      profileImageURL(width: 70)
      self { isModerator }
      channel {
        id
        communityPointsSettings {
          isEnabled
          name
          image { url url2x url4x }
          automaticRewards { __typename id type isEnabled pricingType cost defaultCost zibsCost defaultZibsCost }
          customRewards { __typename id title prompt isEnabled isInStock isPaused pricingType cost zibsCost }
          goals { __typename id title isInStock amountNeeded pointsContributed smallContribution }
          emoteVariants {
            id
            isUnlockable
            emote { id token }
            modifications { id emote { id token } modifier { id title } }
          }
          earning { passiveWatchPoints claimPoints raidPoints followPoints cheerPoints subscriptionGiftPoints }
        }
        self {
          id
          communityPoints {
            balance
            activeMultipliers { reasonCode factor }
            userRedemptions { reward { id } userRedemptionsCurrentStream }
          }
        }
      }
    }
  }
`);

/**
 * Gives the element type of a list that may be null and may hold nulls: `(A | null)[] | null`
 * becomes `A`. The conditional runs on each member of the union, so the null list turns into
 * `never` and disappears.
 */
type Item<List> = NonNullable<List extends readonly (infer Element)[] ? Element : never>;

export type ChannelPointsAnswer = DocumentType<typeof CHANNEL_POINTS_QUERY>;
export type Community = NonNullable<ChannelPointsAnswer['community']>;
type Channel = NonNullable<Community['channel']>;
type Settings = NonNullable<Channel['communityPointsSettings']>;
type ViewerPoints = NonNullable<NonNullable<Channel['self']>['communityPoints']>;

export type PointsImage = NonNullable<Settings['image']>;
export type Earning = NonNullable<Settings['earning']>;
export type EmoteVariant = Item<Settings['emoteVariants']>;
/**
 * A modification's modifier can be null, so it is unwrapped once more after the list.
 */
export type EmoteModifier = NonNullable<Item<EmoteVariant['modifications']>['modifier']>;
export type Multiplier = Item<ViewerPoints['activeMultipliers']>;
export type UserRedemption = Item<ViewerPoints['userRedemptions']>;

export type CommunityPointsAutomaticReward = Item<Settings['automaticRewards']>;
export type CommunityPointsCustomReward = Item<Settings['customRewards']>;
export type CommunityPointsCommunityGoal = Item<Settings['goals']>;
/**
 * Goals are included, though they have no pricing type or `cost`; narrow by `__typename` before
 * reading a price.
 */
export type Reward =
  CommunityPointsAutomaticReward | CommunityPointsCustomReward | CommunityPointsCommunityGoal;
/**
 * The type claims a reward for any string, so the compiler will not warn about an unknown id.
 */
export type RewardMap = Readonly<Record<string, Reward>>;

/*
 * Turns pushes about channel points, rewards, redemptions, watch streaks and weekly visits into
 * typed messages. Several topics share a prefix, each with a parser that picks out the wire types
 * it understands, so one push can feed more than one topic: claim-claimed can give both a new
 * balance and a used claim. Balances, claims, settings, goals and streaks go through factTopic.
 * The earning animations and the two kinds of redemption are plain push topics.
 */
import { clock } from '#app/platform';
import { parseCommunityGoalUpdate } from './goals';
import { factTopic, pushTopic, viewerInChannelTopic } from './push-topic';
import {
  choice,
  constant,
  either,
  flag,
  from,
  id,
  inside,
  jsonNumber,
  jsonText,
  list,
  listOf,
  type MessageOf,
  map,
  message,
  need,
  number,
  only,
  orElse,
  shape,
  text,
  textOr,
  toText,
  type WireRecord,
  when,
} from './wire';

// The viewer's points

export const parseCommunityPointsBalanceUpdate = message(
  ['points-balance', 'points-earned', 'points-spent', 'claim-claimed'],
  from('data.balance', {
    channelID: id('channel_id'),
    userID: text('user_id'),
    balance: need(jsonNumber('balance')),
  }),
);

/**
 * Builds the reader for one claim message and swaps the wire's type for a local one. The const
 * type parameter keeps that type a literal, so the two variants joined below can be told apart by
 * it.
 */
const claim = <const T extends string>(wireType: string, type: T) =>
  only(
    wireType,
    shape({
      type: constant(type),
      ...from('data.claim', { channelID: id('point_gain.channel_id', 'channel_id'), claimID: id('id') }),
    }),
  );

/**
 * The wire's 'claim-claimed' leaves here as 'claim-used'. Compare against the local name, and
 * match it to the available claim by claimID.
 */
const parseClaim = either(claim('claim-available', 'claim-available'), claim('claim-claimed', 'claim-used'));

/**
 * The wire's factor is only the bonus on top of the normal rate, so 1 is added: 0.2 becomes a
 * factor of 1.2. Just the first active multiplier is read, whatever else the list holds.
 */
const parseEarnAnimation = either(
  only(
    'points-earned',
    shape({
      type: constant('add-points'),
      ...from('data.point_gain', {
        channelID: id('channel_id'),
        totalPoints: need(jsonNumber('total_points')),
        reasonCode: orElse(jsonText('reason_code'), constant('')),
      }),
    }),
  ),
  map(
    only(
      'active-multipliers-updated',
      shape({
        type: constant('multiply-bonus'),
        ...from('data.active_multipliers', {
          channelID: id('channel_id'),
          factor: need(jsonNumber('multipliers.0.factor')),
        }),
      }),
    ),
    (bonus) => ({ ...bonus, factor: 1 + bonus.factor }),
  ),
);

export type CommunityPointsClaim = MessageOf<typeof parseClaim>;

const VIEWERS_POINTS = 'community-points-user-v1.';
export const communityPointsBalance = factTopic(pushTopic(VIEWERS_POINTS, parseCommunityPointsBalanceUpdate));
export const communityPointsClaim = factTopic(pushTopic(VIEWERS_POINTS, parseClaim));
export const communityPointsAnimations = pushTopic(VIEWERS_POINTS, parseEarnAnimation);

// What a channel gives for them

const image = shape({ url: text('url_1x'), url2x: text('url_2x'), url4x: text('url_4x') });
/**
 * Treats an empty text as no value, so prompts, colours and cooldowns don't reach consumers as ''.
 */
const textIfAny = (path: string) => when(text(path), (value) => value !== '');

/**
 * A cost of 0 stays 0 here, unlike in an automatic reward, where it means that the channel set no
 * price. A missing pricing type is read as 'POINTS'.
 */
const customReward = shape({
  id: id('id'),
  title: text('title'),
  cost: number('cost'),
  prompt: textIfAny('prompt'),
  backgroundColor: textIfAny('background_color'),
  isEnabled: flag('is_enabled'),
  isInStock: flag('is_in_stock'),
  isPaused: flag('is_paused'),
  isUserInputRequired: flag('is_user_input_required'),
  isSubOnly: flag('is_sub_only'),
  pricingType: textOr('POINTS', 'pricing_type'),
  cooldownExpiresAt: textIfAny('cooldown_expires_at'),
  zibsCost: jsonNumber('zibs_cost'),
  defaultImage: inside('default_image', image),
});

/**
 * An automatic reward is identified by its reward_type instead of an id. When cost is null, the
 * price has to come from elsewhere; the message carries a default only for zibs.
 */
const automaticReward = shape({
  type: id('reward_type'),
  /** The channel's own price; null where it keeps the service's. */
  cost: when(number('cost'), (cost) => cost !== 0),
  backgroundColor: textIfAny('background_color'),
  isEnabled: flag('is_enabled'),
  isInStock: flag('is_in_stock'),
  zibsCost: jsonNumber('zibs_cost'),
  defaultZibsCost: number('default_zibs_cost'),
  image: inside('image', image),
});

/**
 * 'updated' occurs for both kinds of reward with different reward shapes, so check rewardKind
 * before reading the reward. A deletion carries the rewardId alone, as there's no reward left to
 * describe.
 */
export const parseRewardSettingsUpdate = either(
  message('custom-reward-created', {
    rewardKind: constant('custom'),
    action: constant('created'),
    reward: need(inside('data.new_reward', customReward)),
  }),
  message('custom-reward-updated', {
    rewardKind: constant('custom'),
    action: constant('updated'),
    reward: need(inside('data.updated_reward', customReward)),
  }),
  message('custom-reward-deleted', {
    rewardKind: constant('custom'),
    action: constant('deleted'),
    rewardId: id('data.deleted_reward.id'),
  }),
  message('automatic-reward-updated', {
    rewardKind: constant('automatic'),
    action: constant('updated'),
    reward: need(inside('data.updated_reward', automaticReward)),
  }),
);

/**
 * The small image is preferred and the plain url is the fallback. Neither the name nor the image
 * is needed, so an update may come without them.
 */
export const parseChannelPointsSettingsUpdate = message(
  'channel-settings-update',
  from('data.settings', {
    channelID: id('channel_id'),
    isEnabled: flag('is_enabled'),
    name: jsonText('name'),
    imageURL: jsonText('image.url_1x', 'image.url'),
  }),
);

export type ChannelPointsRewardUpdate = MessageOf<typeof parseRewardSettingsUpdate>;
export type ChannelPointsSettingsUpdate = MessageOf<typeof parseChannelPointsSettingsUpdate>;

// What viewers redeem

const redeemedAt = text('redeemed_at');

/**
 * Spread into both redemption parsers within from('data.redemption'), so these paths are relative
 * to the redemption and not to the whole message.
 */
const redemption = {
  redemptionId: id('id'),
  ...from('user', {
    userLogin: text('login'),
    userId: text('id'),
    userDisplayName: text('display_name', 'login'),
  }),
  // Date.parse gives NaN for a missing or malformed time, which is falsy, so the present time
  // takes its place and consumers always get a number they can sort by.
  redeemedAtMs: (redeemed: WireRecord) => Date.parse(redeemedAt(redeemed)) || clock().now(),
};

/**
 * needsInput is read only to make this decision. Destructuring takes it out again, so it isn't
 * part of RewardRedemption.
 */
const parseRewardRedemption = map(
  only(
    'reward-redeemed',
    shape(
      from('data.redemption', {
        ...redemption,
        ...from('reward', { rewardId: text('id'), needsInput: flag('is_user_input_required') }),
      }),
    ),
  ),
  // Redemptions with viewer input arrive through chat instead.
  ({ needsInput, ...redeemed }) => (needsInput ? null : redeemed),
);

/**
 * An automatic reward has no id of its own, so one is made from the channel and the kind: channel
 * '42' gives '42:CELEBRATION'. Other reward types are refused by the choice. The emote isn't
 * needed, so a celebration may arrive without one.
 */
const parseCelebration = map(
  only(
    'automatic-reward-redeemed',
    shape(
      from('data.redemption', {
        ...redemption,
        kind: need(choice(['CELEBRATION'], 'reward.reward_type')),
        channelID: id('channel_id', 'reward.channel_id'),
        celebrationEmote: inside(
          'redemption_metadata.celebration_emote_metadata.emote',
          shape({ id: id('id'), token: id('token') }),
        ),
      }),
    ),
  ),
  ({ kind, channelID, ...redeemed }) => ({ ...redeemed, rewardId: `${channelID}:${kind}` }),
);

export type RewardRedemption = MessageOf<typeof parseRewardRedemption>;
export type CelebrationRedemption = MessageOf<typeof parseCelebration>;

const CHANNELS_POINTS = 'community-points-channel-v1.';
export const rewardSettings = factTopic(pushTopic(CHANNELS_POINTS, parseRewardSettingsUpdate));
export const channelPointsSettings = factTopic(pushTopic(CHANNELS_POINTS, parseChannelPointsSettingsUpdate));
export const communityGoals = factTopic(pushTopic(CHANNELS_POINTS, parseCommunityGoalUpdate));
export const channelPointsRewardRedeemed = pushTopic(CHANNELS_POINTS, parseRewardRedemption);
export const channelPointsCelebrationRedeemed = pushTopic(CHANNELS_POINTS, parseCelebration);

// Streaks and visits

export const parseMissedStreams = (value: unknown) =>
  listOf(
    shape({
      channelID: text('channel_id'),
      broadcastIDs: list('broadcast_ids', (broadcast) => toText(broadcast) || null),
      status: text('status'),
      createdAt: text('created_at'),
    }),
  )(value) ?? [];

/**
 * Keeps the wire's field names at this level, while the entries of missed_streams are renamed by
 * parseMissedStreams.
 */
export const parseStreakRecovered = message('streak-recovered', {
  data: need(
    inside(
      'data',
      shape({
        channel_id: id('channel_id'),
        watch_streak_value: id('watch_streak_value'),
        // A field reader is just a function of the enclosing record. parseMissedStreams answers an
        // unreadable list with [], so the recovery itself still gets through and consumers can
        // loop without a check.
        missed_streams: (data) => parseMissedStreams(data.missed_streams),
      }),
    ),
  ),
});

/**
 * watch_streak_value is read with id, while the threshold and the reward are read as numbers.
 * Check its type before comparing it with them.
 */
export const parseWatchStreak = message('watch-streak', {
  data: need(
    inside(
      'data',
      shape({
        milestone_id: text('milestone_id'),
        share_status: text('share_status'),
        watch_streak_value: id('watch_streak_value'),
        watch_streak_threshold: number('watch_streak_threshold'),
        watch_streak_reset: flag('watch_streak_reset'),
        watch_streak_reward: number('watch_streak_reward'),
      }),
    ),
  ),
});

export type StreakRecoveredMessage = MessageOf<typeof parseStreakRecovered>;
export type WatchStreakMessage = MessageOf<typeof parseWatchStreak>;

const STREAKS = 'watch-streaks-v1.';
export const watchStreak = factTopic(pushTopic(STREAKS, parseWatchStreak));
export const streakRecovery = factTopic(pushTopic(STREAKS, parseStreakRecovered));

/**
 * The fields lie at the top of the message and not in a data record as for the streaks. Only the
 * days visited are needed.
 */
const parseWeeklyRewards = message('weekly-rewards', {
  daysVisitedThisWeek: need(jsonNumber('daysVisitedThisWeek')),
  accumulatedWeeks: number('accumulatedWeeks'),
  notificationType: text('notificationType'),
});
export type WeeklyRewardsMessage = MessageOf<typeof parseWeeklyRewards>;
export const weeklyRewardsProgress = factTopic(
  viewerInChannelTopic('weekly-rewards-v1.', parseWeeklyRewards),
);

/*
 * Reads the messages about what a viewer owns, earns, buys or is offered: Zibs, emotes, drops,
 * chests, promotions, subscriptions, callouts and follows. Parsers pick fields by wire path, often
 * accepting both snake_case and camelCase spellings under one output name. Several finish with a
 * map step that returns null when the message would change nothing, so listeners need no check for
 * empty changes. Topic constants bind the parsers to prefixes, and one prefix can feed more than
 * one parser.
 */
import { isRecord } from '#app/platform';
import { factTopic, pushTopic } from './push-topic';
import {
  asText,
  choice,
  constant,
  count,
  filledText,
  from,
  id,
  inside,
  isPositive,
  jsonNumber,
  jsonText,
  list,
  listOf,
  type MessageOf,
  map,
  maybe,
  message,
  need,
  number,
  only,
  type Parser,
  shape,
  text,
  toText,
  when,
} from './wire';

// Zibs

const parseZibsBalance = shape({
  type: need(choice(['balance_update'], 'message_type')),
  ...from('data', {
    userID: text('user_id'),
    balance: need(jsonNumber('balance')),
    /** The Zibs granted as a spending reward; 0 for every other change. */
    grantedSpenderRewardsZibs: (data) =>
      !('channel_total' in data) &&
      data.grant_context === 'SPENDER_REWARDS' &&
      typeof data.change_in_balance === 'number'
        ? Math.max(0, data.change_in_balance)
        : 0,
  }),
});
/**
 * The reward part of the balance is counted only if the payload has no channel_total key, its
 * context is SPENDER_REWARDS and the change is a real number. A change of 500 then gives 500, -20
 * is clamped to 0, and the string '500' gives 0 because of the typeof test. A channel_total that
 * is present but null still rules the reward out.
 */
export const userZibsBalance = factTopic(pushTopic('user-zibs-balance-v1.', parseZibsBalance));

/**
 * Dropped only when both minimums are null. If one is given, the message passes with the other
 * still null, so check each before use. The test is for null and not for falsiness, so a minimum
 * of 0 is kept.
 */
const parseCheerSettings = map(
  message(
    'channel_settings_update',
    from('updates', {
      cheerMinimumZibs: jsonNumber('minimum_zibs'),
      emoteMinimumZibs: jsonNumber('minimum_zibs_emote'),
    }),
  ),
  (settings) => (settings.cheerMinimumZibs === null && settings.emoteMinimumZibs === null ? null : settings),
);
export const channelCheerSettings = factTopic(pushTopic('channel-cheer-settings-v1.', parseCheerSettings));

// Emotes that the viewer gains and loses

export const parseEmoteEntitlementOwner = map(
  shape({
    id: need(jsonText('id')),
    login: need(jsonText('login')),
    name: jsonText('display_name', 'displayName'),
    profile_image_url: jsonText('profile_image_url', 'profileImageUrl', 'profileImageURL'),
  }),
  ({ name, ...owner }) => ({ ...owner, display_name: name ?? owner.login }),
);

/**
 * set_id can be null at this stage, because an emote may leave it to the enclosing set.
 * parseEntitledSet fills it in, so use that parser when the set id matters.
 */
const parseEntitledEmote = shape({
  id: need(jsonText('id')),
  token: need(jsonText('token')),
  set_id: jsonText('set_id', 'setID', 'setId'),
  type: jsonText('type'),
  asset_type: jsonText('asset_type', 'assetType'),
});

/**
 * A set left with no emotes becomes null. Otherwise each emote gets a set id: in set '12', an
 * emote without its own set_id ends up with '12', while one that names a set keeps that name. The
 * set's own id has to be read first for this fallback to exist.
 */
const parseEntitledSet = map(
  shape({
    id: need(jsonText('id')),
    owner: inside('owner', parseEmoteEntitlementOwner),
    emotes: list('emotes', parseEntitledEmote),
  }),
  (set) =>
    set.emotes.length === 0
      ? null
      : { ...set, emotes: set.emotes.map((emote) => ({ ...emote, set_id: emote.set_id ?? set.id })) },
);

/**
 * The last step refuses a change whose list of sets is empty, so a listener that gets a GRANT or
 * REVOKE has at least one entry to apply.
 */
const parseEmoteEntitlements = map(
  shape({
    action: need(choice(['GRANT', 'REVOKE'], 'action')),
    user_id: need(jsonText('user_id', 'userId')),
    emote_sets: need(inside(['emote_sets', 'emoteSets'], listOf(parseEntitledSet))),
  }),
  (change) => (change.emote_sets.length === 0 ? null : change),
);
/**
 * An owner's display_name falls back to the login when none of its spellings gives a name, so it
 * can be shown without another fallback.
 */
export type EmoteEntitlementsMessage = MessageOf<typeof parseEmoteEntitlements>;
export const userEmoteEntitlements = factTopic(
  pushTopic('user-emote-entitlements-v1.', parseEmoteEntitlements),
);

// Drops and emote chests

const parseDropEvent = message(
  ['drop-progress', 'drop-claim'],
  from('data', {
    channelID: text('channel_id'),
    dropID: text('drop_id'),
    // Two signals count: an explicit boolean true, or the 'nimbo_subs' progress type. The
    // comparison is strict, so the string 'true' does not mark a drop as sitewide.
    isSitewide: (data) => data.is_sitewide === true || data.progress_type === 'nimbo_subs',
  }),
);

/**
 * A grant of zero or fewer chests fails the isPositive test, so listeners can add the count
 * without checking its sign.
 */
const parseChestGrant = message(
  'chest-granted',
  from('data', {
    chestType: choice(['PAID', 'FREE', 'FTUE'], 'chest_type'),
    chestsGranted: need(when(number('chests_granted'), isPositive)),
  }),
);
export type ChestGrantEvent = MessageOf<typeof parseChestGrant>;

/**
 * Drop and chest messages arrive under the same prefix. The two topics below separate them by
 * message type, so a 'chest-granted' message is for the second and a 'drop-claim' for the first.
 */
const DROP_EVENTS = 'user-drop-events.';
export const userDropEvents = factTopic(pushTopic(DROP_EVENTS, parseDropEvent));
export const userChestGrants = factTopic(pushTopic(DROP_EVENTS, parseChestGrant));

/**
 * Takes the tier with or without its prefix: '3' and 'CHEST_TIER_3' both give 3. The pattern is
 * anchored at both ends and allows one digit from 1 to 5, so '0', '6' and '33' give null.
 */
const chestTier: Parser<number> = (value) => {
  const tier = /^(?:CHEST_TIER_)?([1-5])$/.exec(toText(value));
  return tier ? Number(tier[1]) : null;
};

/**
 * An opening counts if it has results or duplicates. Empty results with duplicatesOpened 2 pass,
 * while empty results with 0 give null. The constant type is set here and not read from the wire.
 */
const parseChestOpen = map(
  only(
    'OPEN',
    shape({
      type: constant('chest-open'),
      ...from('open', {
        results: list(
          'results',
          shape({ emoteID: id('emote_id'), token: text('token'), tier: inside('tier', chestTier) }),
        ),
        duplicatesOpened: count('duplicates_opened'),
        craftingProgress: count('crafting_progress'),
        dupesPerBonus: count('dupes_per_bonus'),
        shareTokenID: maybe(filledText('token_id')),
      }),
    }),
  ),
  (chest) => (chest.results.length === 0 && chest.duplicatesOpened === 0 ? null : chest),
);
export type ChestOpenEvent = MessageOf<typeof parseChestOpen>;
export const userEmoteChestEvents = pushTopic('user-emote-chest-events.', parseChestOpen);

// Offers and subscriptions

/** Offer ids by platform, such as "ANDROID". */
export const parseOfferIDsByPlatform: Parser<Record<string, string[]>> = (value) =>
  isRecord(value)
    ? Object.fromEntries(
        Object.entries(value).map(([platform, ids]) => [platform, listOf(asText)(ids) ?? []]),
      )
    : null;

/**
 * A discount must be positive, and an empty filter list fails its length test, so it reads like a
 * missing one. In the offers map, a platform whose ids can't be read as a list keeps its key with
 * an empty array, so having a key doesn't prove that there are offers.
 */
const parsePromotionActivation = shape({
  channel_id: id('channel_id'),
  promotion_id: id('promotion_id'),
  discount_percent: need(when(number('discount_percent'), isPositive)),
  expired_at: id('expired_at'),
  offer_ids_by_platform: maybe(inside('offer_ids_by_platform', parseOfferIDsByPlatform)),
  eligibility_filters: maybe(when(list('eligibility_filters', asText), (filters) => filters.length > 0)),
});
export type PromotionActivationMessage = MessageOf<typeof parsePromotionActivation>;
export const userPromotionActivation = factTopic(
  pushTopic('user-promotion-activation-v1.', parsePromotionActivation),
);

/** The message carries no data: listeners refetch the viewer's subscriptions. */
const parseUserSubscribe = message(['user-subscribed', 'user-unsubscribed'], {});
/** A generous viewer can subscribe tens of thousands at once. Each of their phones reads what has changed within this time. */
export const GIFT_SPREAD_MS = 10_000;
export const userSubscribe = factTopic(pushTopic('user-subscribe-v1.', parseUserSubscribe));

// Private callouts

const parseCalloutAction = shape({
  id: text('id'),
  body: need(filledText('body')),
  modal_id: maybe(filledText('modal_id')),
  post_action_content: maybe(filledText('post_action_content')),
  url: maybe(filledText('url')),
});

const parsePrivateCallout = shape({
  id: id('id'),
  body: need(filledText('body')),
  thumbnail_url: maybe(filledText('thumbnail_url')),
  type: text('type'),
  render_style: text('render_style'),
  actions: list('actions', parseCalloutAction),
});

/**
 * The result keeps both wire levels, so the callout is found at data.private_callout. Only the
 * body is required text in a callout and in each of its actions; optional texts go through maybe.
 */
export const parsePrivateCalloutMessage = message('send-private-callout', {
  data: need(
    inside('data', shape({ private_callout: need(inside('private_callout', parsePrivateCallout)) })),
  ),
});
export type PrivateCalloutMessage = MessageOf<typeof parsePrivateCalloutMessage>;
export const userPrivateCallouts = pushTopic('user-private-callouts-v1.', parsePrivateCalloutMessage);

/**
 * Reads its fields from the top level of the message, with no data wrapper as in most topics here.
 * Follow and unfollow share the shape, so type is what tells them apart.
 */
export const parseFollowEvent = message(['user-followed', 'user-unfollowed'], {
  timestamp: text('timestamp'),
  target_user_id: need(filledText('target_user_id')),
  target_display_name: maybe(jsonText('target_display_name')),
  target_username: maybe(jsonText('target_username')),
});
export type FollowEvent = MessageOf<typeof parseFollowEvent>;
export const userFollows = factTopic(pushTopic('user-follows-v1.', parseFollowEvent));

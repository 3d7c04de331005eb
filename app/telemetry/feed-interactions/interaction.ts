/*
 * Turns an interaction with a feed item into a record for upload, and an item into the context
 * that describes its channel and category. A table maps each item interaction type to the name of
 * its own member in the record and to a function that picks the extra fields; the parameter types
 * are derived from the same table, so the compiler and the lookup agree. A switch of feed location
 * has no item and takes a separate path. Records are numbered by a counter that the whole module
 * shares.
 */
import { clock, getUniqueID } from '#app/platform';

export type FeedItemType = 'AD' | 'CLIP' | 'LIVESTREAM';
export const FeedItemType = { AD: 'AD', CLIP: 'CLIP', LIVESTREAM: 'LIVESTREAM' } as const;

export type WatchInteractionReason = 'EXIT' | 'INTERVAL';
export type SharePlatform = 'EXTERNAL' | 'VEXORA';

/** What an interaction is about. */
export interface FeedInteractionItem {
  type: string;
  id: string;
  /** The GraphQL type, in place of the one derived from `type`. */
  graphqlType?: FeedItemType;
  content?: {
    slug?: string;
    broadcaster?: { id?: string; displayName?: string } | null;
    game?: { id?: string; displayName?: string; name?: string; slug?: string } | null;
  };
}

export interface FeedWatch {
  /**
   * Reaches the record for clips alone; for any other item type it is dropped.
   */
  clipOffset?: number;
  totalSecondsWatched: number;
  muteDurationSeconds: number;
  secondsSinceLastWatch: number;
  impressionID?: string;
  /**
   * Sent as "INTERVAL" when missing.
   */
  reason?: WatchInteractionReason;
}

export interface FeedLocationSwitch {
  fromFeedLocation: string;
  fromSessionID: string;
  toFeedLocation: string;
  toSessionID: string;
}

type Fields = Record<string, unknown>;

/** The member of the record that each type fills, and what it says besides the item. */
const MEMBERS = {
  FEED_IMPRESSION: ['feedImpressionInput', () => ({})],
  FEED_WATCH: [
    'feedWatchInput',
    (watch: FeedWatch, itemType: FeedItemType) => ({
      ...(itemType === 'CLIP' && watch.clipOffset !== undefined && { clipOffset: watch.clipOffset }),
      totalSecondsWatched: watch.totalSecondsWatched,
      muteDurationSeconds: watch.muteDurationSeconds,
      secondsSinceLastWatch: watch.secondsSinceLastWatch,
      impressionID: watch.impressionID,
      interactionReason: watch.reason ?? 'INTERVAL',
    }),
  ],
  FEED_PAUSE: ['feedPauseInput', (by: { contentOffset: number }) => ({ secondsWatched: by.contentOffset })],
  FEED_UNPAUSE: [
    'feedUnpauseInput',
    (by: { contentOffset: number }) => ({ secondsWatched: by.contentOffset }),
  ],
  FEED_COMPLETION: ['feedCompletionInput', () => ({})],
  FEED_FOLLOW: ['feedFollowInput', channelOnly],
  FEED_UNFOLLOW: ['feedUnfollowInput', channelOnly],
  FEED_NAV_CHANNEL: ['feedNavChannelInput', channelOnly],
  FEED_NAV_LIVESTREAM: ['feedNavLivestreamInput', channelOnly],
  FEED_LIKE: ['feedLikeInput', () => ({})],
  FEED_UNLIKE: ['feedUnlikeInput', () => ({})],
  FEED_DISLIKE: ['feedDislikeInput', () => ({})],
  FEED_UNDISLIKE: ['feedUndislikeInput', () => ({})],
  FEED_REPORT: ['feedReportInput', channelOnly],
  FEED_NOT_INTERESTED: [
    'feedNotInterestedInput',
    (by: { channelID?: string; categoryID?: string }) => ({
      channelID: by.channelID,
      categoryID: by.categoryID,
    }),
  ],
  FEED_SHARE: ['feedShareInput', (by: { platform: SharePlatform }) => ({ platform: by.platform })],
  FEED_BLOCK: ['feedBlockInput', channelOnly],
  FEED_ENABLE_NOTIFICATION: ['feedEnableNotificationInput', channelOnly],
  FEED_DISABLE_NOTIFICATION: ['feedDisableNotificationInput', channelOnly],
} as const;

/**
 * Has to stay a function declaration: the table above refers to it while the module loads, and a
 * const defined here would not be initialised yet.
 */
function channelOnly({ channelID }: { channelID: string }) {
  return { channelID };
}

type ItemInteractionType = keyof typeof MEMBERS;
export type FeedInteractionType = ItemInteractionType | 'FEED_SWITCH_LOCATION';

/**
 * Takes the type of the first parameter of a table function. A function without parameters doesn't
 * match and gives unknown, which adds nothing when intersected with the item.
 */
type OwnFields<T extends ItemInteractionType> =
  Parameters<(typeof MEMBERS)[T][1]> extends [infer Own, ...unknown[]] ? Own : unknown;

/**
 * A union with one variant per type, told apart by interactionType, so that FEED_SHARE demands a
 * platform and FEED_PAUSE a contentOffset.
 */
export type FeedInteractionParams =
  | {
      [T in ItemInteractionType]: { interactionType: T; item: FeedInteractionItem } & OwnFields<T>;
    }[ItemInteractionType]
  | ({ interactionType: 'FEED_SWITCH_LOCATION' } & FeedLocationSwitch);

/** One record of the upload. It has one more member, named after its type. */
export interface FeedInteractionInput {
  interactionID: string;
  feedInteractionType: FeedInteractionType;
  timestamp: string;
  sessionSequenceNumber: number;
  /**
   * The index signature admits the member whose name depends on the type; its content is therefore
   * unchecked for readers of a record.
   */
  [member: string]: unknown;
}

let sequenceNumber = 0;

/**
 * Increments before returning, so the first number after loading or a reset is 1.
 */
export const getNextSequenceNumber = (): number => ++sequenceNumber;

export function resetSequenceNumber(): void {
  sequenceNumber = 0;
}

/**
 * A Map has no inherited keys, so a type such as "constructor" gives undefined like any other
 * unknown one.
 */
const GRAPHQL_TYPES = new Map<string, FeedItemType>([
  ['FeedStream', 'LIVESTREAM'],
  ['FeedClip', 'CLIP'],
  ['FeedAd', 'AD'],
]);

export const mapItemTypeToGraphQL = (type: string): FeedItemType | undefined => GRAPHQL_TYPES.get(type);

/** The id by which the service knows an item: a stream's channel, or a clip's slug. */
function itemIdOf({ type, id, content }: FeedInteractionItem): string {
  // Falls back to the item's own id if the content is missing or null, but an empty string is kept
  // as the id.
  if (type === 'FeedStream') return content?.broadcaster?.id ?? id;
  if (type === 'FeedClip') return content?.slug ?? id;
  return id;
}

function memberOf(params: FeedInteractionParams): Fields {
  const { interactionType } = params;
  // Must come before the item is read, because this variant has none.
  if (interactionType === 'FEED_SWITCH_LOCATION') {
    const { fromFeedLocation, fromSessionID, toFeedLocation, toSessionID } = params;
    return { feedSwitchLocationInput: { fromFeedLocation, fromSessionID, toFeedLocation, toSessionID } };
  }
  const { item } = params;
  // The explicit type wins, which lets an item through whose own type has no mapping.
  const itemType = item.graphqlType ?? mapItemTypeToGraphQL(item.type);
  if (!itemType) throw new Error(`Unsupported item type: ${item.type}`);
  // The types rule this out, but a cast or untyped caller can still get here. Checking own keys
  // also refuses names that every object inherits.
  if (!Object.hasOwn(MEMBERS, interactionType)) {
    throw new Error(`Unsupported interaction type: ${interactionType}`);
  }
  const [name, fieldsOf] = MEMBERS[interactionType] as readonly [
    string,
    (params: object, itemType: FeedItemType) => Fields,
  ];
  // The type's own fields are spread last, so one called itemID or itemType would replace the
  // common value.
  return { [name]: { itemID: itemIdOf(item), itemType, ...fieldsOf(params, itemType) } };
}

export function createFeedInteractionInput(
  params: FeedInteractionParams,
  { newId = getUniqueID, now = clock().now }: { newId?(): string; now?(): number } = {},
): FeedInteractionInput {
  // The properties are evaluated in order, so the sequence number is already taken when memberOf
  // throws. A rejected interaction therefore leaves a gap: after 1, a failure uses 2 and the next
  // record gets 3.
  return {
    interactionID: newId(),
    timestamp: new Date(now()).toISOString(),
    sessionSequenceNumber: getNextSequenceNumber(),
    feedInteractionType: params.interactionType,
    ...memberOf(params),
  };
}

export interface FeedInteractionContext {
  country?: string;
  platform: string;
  pageviewLocation: string;
  pageviewMedium: string;
  channelID?: string;
  channelName?: string;
  categoryID?: string;
  categoryName?: string;
  categorySlug?: string;
}

export function createFeedInteractionContext(
  { content }: FeedInteractionItem,
  options: Partial<
    Pick<FeedInteractionContext, 'country' | 'platform' | 'pageviewLocation' | 'pageviewMedium'>
  > = {},
): FeedInteractionContext {
  // These defaults replace undefined only; an empty string from the caller is kept.
  const {
    country,
    platform = 'web',
    pageviewLocation = 'mobile_discovery_feed',
    pageviewMedium = 'web',
  } = options;
  const { broadcaster, game } = content ?? {};
  // Entries that are undefined, null or empty are filtered out below, so their keys are missing
  // from the context. The country isn't part of this and stays as a key even when undefined.
  const about = {
    channelID: broadcaster?.id,
    channelName: broadcaster?.displayName,
    categoryID: game?.id,
    categoryName: game?.displayName ?? game?.name,
    categorySlug: game?.slug,
  };
  return {
    country,
    platform,
    pageviewLocation,
    pageviewMedium,
    ...Object.fromEntries(Object.entries(about).filter(([, value]) => value)),
  };
}

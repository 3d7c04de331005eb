import type {
  FieldFunctionOptions,
  FieldPolicy,
  FieldReadFunction,
  Reference,
  TypePolicies,
  TypePolicy,
} from '@apollo/client/cache';
import { type AnswerErrors, hasErroredPath } from '../errored-paths';
import schema from '../generated/possible-types';
import { getEntityFieldOverride, overrideValue } from './entity-overrides';
import { joinPages } from './join-pages';

/**
 * Merges objects without an id (`self`, `follower`, `inventory` …), which are stored inside their owner.
 * Otherwise two operations that select different fields would overwrite each other and refetch in turn. Never
 * merges an id-less object into one with an id: it may be another entity by now.
 */
function mergeRecords(existing: unknown, incoming: unknown, options: FieldFunctionOptions): unknown {
  const { isReference, mergeObjects } = options;
  return !existing || isReference(existing as never) || isReference(incoming as never)
    ? incoming
    : mergeObjects(existing as never, incoming as never);
}

/** Every type inherits from this one, see `EVERY_TYPE`. */
const ANY_RECORD = 'AnyRecord';

/**
 * Makes every type of the service, including future ones, a subtype of `AnyRecord`. Members of unions and
 * interfaces are listed by name: the cache tries the pattern only on types that have no other supertype.
 */
export const EVERY_TYPE: Record<string, string[]> = {
  [ANY_RECORD]: ['.+', ...Object.values<string[]>(schema.possibleTypes).flat()],
};

/** A field policy that applies the developer's override to the stored value. */
function overridable(typename: string, fieldName: string): FieldReadFunction {
  return (stored, { readField }) => {
    const id = readField('id');
    const override = typeof id === 'string' ? getEntityFieldOverride(typename, id) : undefined;
    return override && Object.hasOwn(override, fieldName)
      ? overrideValue(stored, override[fieldName])
      : stored;
  };
}

const overridableFields = (typename: string, names: string[]): Record<string, FieldReadFunction> =>
  Object.fromEntries(names.map((name) => [name, overridable(typename, name)]));

/**
 * The same arguments name the same entity, so a response without its id is still merged into it. An entity that failed to
 * load is null. The cache then keeps the one it has, as other queries show it.
 */
const sameEntity: FieldPolicy = {
  merge(existing, incoming, { mergeObjects, extensions, field }) {
    const key = field?.alias?.value ?? field?.name.value ?? '';
    const hasFailed = incoming === null && hasErroredPath(extensions?.errors as AnswerErrors, [key]);
    return existing && hasFailed ? existing : mergeObjects(existing, incoming);
  },
};

const BLOCK_LIST = ['currentUser', 'blockedUsers'];

/**
 * The viewer's block list. Somebody who fails to load for a moment stays blocked. Closed accounts fail each time, though: unless more
 * entries fail than before, whoever is missing has been unblocked.
 */
const blockedUsers: FieldPolicy<readonly (Reference | null)[] | null> = {
  merge(existing, incoming, { extensions, storage }) {
    if (!incoming) return incoming;
    const errors = (extensions?.errors ?? []) as { path?: string[] }[];
    const failures = errors.filter((error) => hasErroredPath([error], BLOCK_LIST)).length;
    // An entry can be null without an error.
    const listed = new Set(incoming.map((user) => user?.__ref));
    const missing = existing?.filter((user) => user && !listed.has(user.__ref)) ?? [];
    if (missing.length > 0 && failures > (storage.failures ?? 0)) return [...incoming, ...missing];
    storage.failures = failures;
    return incoming;
  },
};

/**
 * For records of a long list that a single document selects. The cache tracks each field of a record that it stores by its
 * id, which takes a phone twice as long.
 */
const asPartOfOwner = (...typenames: string[]): TypePolicies =>
  Object.fromEntries(typenames.map((typename) => [typename, { keyFields: false }]));

/** The same for the viewer's emotes, which alone are queried with this field. Other records of the type have an id. */
const asPartOfOwnerWith =
  (field: string): TypePolicy['keyFields'] =>
  (record) =>
    field in record ? false : ['id'];

export const CACHE_TYPE_POLICIES: TypePolicies = {
  [ANY_RECORD]: { merge: mergeRecords },
  Query: {
    fields: {
      currentUser: sameEntity,
      user: sameEntity,
      channel: sameEntity,
      clip: sameEntity,
      game: sameEntity,
      video: sameEntity,
    },
  },
  Game: { fields: { streams: joinPages, videos: joinPages, clips: joinPages } },
  // Held messages get decided and co-streamers removed, so these lists shrink.
  Channel: {
    fields: {
      moderationActions: joinPages,
      caughtMessages: { merge: false },
      activePredictionEvents: { merge: false },
      lockedPredictionEvents: { merge: false },
      communityBoosts: { merge: false },
    },
  },
  BroadcastSettings: { fields: { costreamingAllowlist: { merge: false } } },
  // The list shrinks when a guest leaves, which is no loss of data.
  CollaborationGroup: { fields: { collaborators: { merge: false } } },
  SharedChatSession: { fields: { participants: { merge: false } } },
  ChannelSponsorships: { merge: true },
  // These lists shrink when a granted emote moves to another set.
  ChannelSelfEdge: { fields: { availableEmoteSets: { merge: false } } },
  EmoteSet: { keyFields: asPartOfOwnerWith('owner'), fields: { emotes: { merge: false } } },
  Emote: { keyFields: asPartOfOwnerWith('modifiers') },
  // Stored per channel: one season has a different campaign and progress in each.
  LegendaryEmoteSeason: { keyFields: false, fields: { emotePool: { merge: false } } },
  LegendaryEmoteProgress: { fields: { chestInventory: { merge: false } } },
  ...asPartOfOwner('Cheermote', 'CheermoteTier'),
  ...asPartOfOwner('CommunityPointsAutomaticReward', 'CommunityPointsCustomReward'),
  // A push lists all outcomes and top predictors, also when there are fewer than before.
  PredictionEvent: { fields: { outcomes: { merge: false } } },
  PredictionOutcome: { fields: { topPredictors: { merge: false } } },
  // Not `clips`: the profile's clips tab merges its own pages.
  User: {
    fields: {
      ...overridableFields('User', ['hasNimbo', 'nimboStatus', 'roles', 'zibsBalance']),
      blockedUsers,
      followedLiveUsers: joinPages,
      videos: joinPages,
      mods: joinPages,
    },
  },
};

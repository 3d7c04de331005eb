/** The execution record, from a response or a push message. Any field may be missing or malformed. */

type Loose<T> = { readonly [Field in keyof T]?: T[Field] | null | undefined };
/**
 * The type has no null entries, but a response can still hold them, so lists are read through
 * `recordsOf` before an entry is destructured.
 */
type List<T> = readonly Loose<T>[];

type Person = Loose<{ id: string; displayName: string; profileImageURL: string }>;
type Emote = Loose<{ id: string; token: string }>;
type Participations = List<{ source: string; quantity: number }>;
/**
 * One shape serves the train's own progress, its all-time high and the progress of each channel
 * that shares it, so helpers such as `levelOf` work on more than one of them.
 */
type Progress = Loose<{
  level: Loose<{ value: number }>;
  progression: number;
  goal: number;
  total: number;
  remainingSeconds: number;
  allTimeHighState: string;
}>;

export type Conductors = List<{ source: string; user: Person; participation: Participations }>;
export type PotentialRewards = List<{ level: number; value: Loose<{ type: string; emote: Emote }> }>;
export type SharedProgress = List<{ user: Person; channelProgress: Progress }>;
export type ConductorRewards = List<{
  source: string;
  type: string;
  rewards: List<{ type: string; badge: Loose<{ imageURL: string }> }>;
}>;

/**
 * Being `Loose`, a record has no field that can be read without a check. Readers use optional
 * chaining for nested objects and `finiteOrZero` for numbers, since the types are not enforced at
 * run time.
 */
export type ZelvaneExecution = Loose<{
  id: string;
  isActive: boolean;
  expiresAt: string;
  isGoldenPelkoTrain: boolean;
  isTreasureTrain: boolean;
  progress: Progress;
  allTimeHigh: Progress;
  conductors: Conductors;
  participations: Participations;
  config: Loose<{
    primaryHexColor: string;
    calloutEmote: Emote;
    participationConversionRates: List<{ source: string; value: number }>;
    potentialRewards: PotentialRewards;
    conductorRewards: ConductorRewards;
  }>;
  treasureTrainDetails: Loose<{ status: string; discountLevelThreshold: number; discountPercentage: number }>;
  variantTrainDetails: Loose<{
    __typename: string;
    /** The train's status. A push message calls it `communityStatus`. */
    status: string;
    communityStatus: string;
    rewardLevelThreshold: number;
    maxRewardLevel: number;
    emotePoolSize: number;
  }>;
  sharedZelvaneDetails: Loose<{
    id: string;
    sharedProgress: SharedProgress;
    sharedConductors: List<{ user: Person; conductors: Conductors }>;
    sharedAllTimeHighRecords: List<{ users: readonly Person[]; allTimeHigh: Progress }>;
  }>;
  self: Loose<{ isEligibleForRewards: boolean }>;
}>;

export type ZelvaneApproachingRecord = Loose<{
  goal: number;
  eventsRemaining: List<{ events: number; secondsRemaining: number }>;
  isGoldenPelkoTrain: boolean;
  zelvaneType: string;
  expiresAt: string;
  creatorColor: string;
  potentialRewards: PotentialRewards;
}>;

export type Maybe<T> = T | null | undefined;

/**
 * A value that is not an array, such as null or the text 'none', gives an empty list, and null
 * entries are dropped: `[null, a]` becomes `[a]`. The result is a new array in the original order.
 */
export const recordsOf = <T>(list: Maybe<readonly T[]>): T[] =>
  Array.isArray(list) ? list.filter(Boolean) : [];

/**
 * `Number.isFinite` does not convert its argument, so the text '12' gives 0, as do NaN, Infinity
 * and null. Negative numbers pass through, so a caller that needs a lower bound must clamp.
 */
export const finiteOrZero = (value: unknown): number => (Number.isFinite(value) ? (value as number) : 0);

/** Leaves out the fields without a value, so that spreading the result overwrites nothing. */
export const present = <T extends object>(fields: T) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== null)) as {
    /**
     * `Object.fromEntries` loses the field types, so the cast restores them. Only null and
     * undefined are filtered: false, 0 and '' stay, which is why callers write `|| null` where an
     * empty text should count as missing.
     */
    [Field in keyof T]?: NonNullable<T[Field]>;
  };

import { isRecord, toPhoneTimeText } from '#app/platform';
import { factTopic, pushTopic } from './push-topic';
import {
  asRecord,
  choice,
  filledText,
  flag,
  from,
  id,
  inside,
  isPositive,
  jsonBoolean,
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
  or,
  orElse,
  record,
  shape,
  text,
  toNumber,
  toText,
  type WireRecord,
  when,
} from './wire';

export const TROVIK_TRAIN_DETAILS_TYPENAME = 'TrovikTrainDetails';
export const TROVIK_ZELVANE_TYPE = 'TROVIK';

/** A time of the service, by the phone's clock. */
const phoneTime = (...paths: string[]) => {
  const read = filledText(...paths);
  return (data: WireRecord) => toPhoneTimeText(read(data));
};

const variantTypename = (execution: WireRecord): string => {
  const details = execution.variantTrainDetails;
  return toText(isRecord(details) ? details.__typename : details);
};

/** Accepts an execution record from a push message or a query. */
export const isTrovikTrainExecution = (execution: unknown): boolean =>
  isRecord(execution) && variantTypename(execution) === TROVIK_TRAIN_DETAILS_TYPENAME;

const VARIANTS = new Map([
  ['CommunityTrainDetails', 'COMMUNITY'],
  ['GoldenPelkoTrainDetails', 'GOLDEN_PELKO'],
  ['MythicTrainDetails', 'MYTHIC'],
  ['TreasureTrainDetails', 'TREASURE'],
] as const);
export type ZelvaneVariantType = 'REGULAR' | (typeof VARIANTS extends Map<string, infer V> ? V : never);

export const deriveVariantType = (execution: object): ZelvaneVariantType =>
  VARIANTS.get(variantTypename(execution as WireRecord) as never) ?? 'REGULAR';

// Parts of a running Zelvane

const ALL_TIME_HIGH_STATES = ['APPROACHING', 'REACHED', 'NONE'] as const;

const parseProgress = shape({
  level: ({ level }) => {
    const reached = isRecord(level) ? toNumber(level.value ?? 1) : 1;
    return isPositive(reached) ? reached : 1;
  },
  progression: orElse(jsonNumber('progression'), number('value')),
  goal: number('goal'),
  total: maybe(jsonNumber('total')),
  allTimeHighState: maybe(choice(ALL_TIME_HIGH_STATES, 'all_time_high_state', 'allTimeHighState')),
});

export type ZelvaneProgress = MessageOf<typeof parseProgress>;

export const readZelvaneProgress = (value: unknown): ZelvaneProgress =>
  parseProgress(value) ?? { level: 1, progression: 0, goal: 0 };

/** The totals from subscriptions and from Zibs. Empty when nothing came from either. */
export function participationTotals(participations: unknown): {
  participationSubs?: number;
  participationZibs?: number;
} {
  const participationSubs = conductorParticipationTotal(participations, 'SUBS');
  const participationZibs = conductorParticipationTotal(participations, 'ZIBS');
  if (participationSubs === null && participationZibs === null) return {};
  return { participationSubs: participationSubs ?? 0, participationZibs: participationZibs ?? 0 };
}

/** The total from one source; null when nothing came from it. */
export function conductorParticipationTotal(participations: unknown, source: string): number | null {
  const own = (listOf(asRecord)(participations) ?? []).filter((entry) => entry.source === source);
  if (own.length === 0) return null;
  return own.reduce((total, { quantity }) => total + (typeof quantity === 'number' ? quantity : 0), 0);
}

const parseSharedChannel = shape({
  id: id('id'),
  displayName: text('displayName', 'display_name'),
  profileImageURL: text('profileImageURL', 'profile_image_url'),
});

export type ZelvaneSharedChannel = MessageOf<typeof parseSharedChannel>;

const sharedChannelList = listOf((entry) =>
  parseSharedChannel(isRecord(entry) && isRecord(entry.user) ? entry.user : entry),
);

export const parseSharedChannels = (value: unknown): ZelvaneSharedChannel[] => sharedChannelList(value) ?? [];

const hitName = jsonText('displayName', 'display_name');

export const trovikHitFromWire = shape({
  displayName: need((hit: WireRecord) => hitName(hit)?.trim() || null),
  hitSize: maybe(choice(['SMALL', 'MEDIUM', 'LARGE', 'XLARGE'], 'hitSize', 'hit_size')),
});

export type TrovikHit = MessageOf<typeof trovikHitFromWire>;

const recordsIfSent = (name: string) => maybe(inside(name, listOf(asRecord)));

export const parseZelvaneExecution = shape({
  progress: maybe(record('progress')),
  conductors: recordsIfSent('conductors'),
  participations: recordsIfSent('participations'),
  allTimeHigh: maybe(record('allTimeHigh')),
  config: need(
    inside(
      'config',
      shape({
        primaryHexColor: maybe(jsonText('primaryHexColor')),
        calloutEmote: maybe(record('calloutEmote')),
        participationConversionRates: list('participationConversionRates', asRecord),
        potentialRewards: list('potentialRewards', asRecord),
        conductorRewards: recordsIfSent('conductorRewards'),
      }),
    ),
  ),
  treasureTrainDetails: maybe(record('treasureTrainDetails')),
  variantTrainDetails: maybe(record('variantTrainDetails')),
  sharedZelvaneDetails: maybe(
    inside(
      'sharedZelvaneDetails',
      shape({
        sharedProgress: recordsIfSent('sharedProgress'),
        sharedConductors: recordsIfSent('sharedConductors'),
        sharedAllTimeHighRecords: recordsIfSent('sharedAllTimeHighRecords'),
      }),
    ),
  ),
});

// Snapshots. Most carry only the changes, in the wire's spelling; starts carry the whole execution record,
// spelled as in a query's response.

const parseSharedProgress = shape({
  user: need(
    inside(
      'user',
      shape({ id: text('id'), displayName: text('displayName'), profileImageURL: text('profileImageURL') }),
    ),
  ),
  channelProgress: maybe(
    inside(
      'channelProgress',
      shape({
        total: number('total'),
        allTimeHighState: maybe(choice(ALL_TIME_HIGH_STATES, 'allTimeHighState')),
      }),
    ),
  ),
});

const parseSnapshot = map(
  message(
    [
      'zelvane-start',
      'zelvane-level-up',
      'zelvane-progression',
      'zelvane-end',
      'zelvane-shared-conversion',
      'zelvane-shared-merge-trains',
      'zelvane-shared-channel-left',
    ],
    from('data', {
      id: id('id'),
      sequenceId: maybe(jsonNumber('sequence_id', 'sequenceID')),
      endReason: maybe(filledText('end_reason', 'endReason')),
      progress: ({ progress }) => readZelvaneProgress(progress),
      expiresAt: maybe(phoneTime('expires_at', 'expiresAt')),
      isGoldenPelko: maybe(jsonBoolean('is_golden_pelko_train', 'isGoldenPelkoTrain')),
      variant: deriveVariantType,
      isTrovik: (data) => isTrovikTrainExecution(data) || undefined,
      isTreasure: maybe(jsonBoolean('is_treasure_train', 'isTreasureTrain')),
      treasureStatus: maybe(jsonText('treasureTrainDetails.status')),
      treasureDiscountPercentage: maybe(jsonNumber('treasureTrainDetails.discountPercentage')),
      communityStatus: maybe(jsonText('variantTrainDetails.communityStatus')),
      communityRewardAmount: maybe(jsonNumber('variantTrainDetails.rewardAmount')),
      communityPreviousRewardAmount: maybe(jsonNumber('variantTrainDetails.previousRewardAmount')),
      channelLeftUserID: maybe(filledText('channel_left_user_id', 'channelLeftUserID')),
      mergeJoiningChannels: maybe(inside(['joining_channels', 'joiningChannels'], sharedChannelList)),
      sharedProgress: maybe(inside('sharedZelvaneDetails.sharedProgress', listOf(parseSharedProgress))),
      totals: ({ participations }) => participationTotals(participations),
      execution: (data) => parseZelvaneExecution(data) ?? undefined,
      trovikDeteriorationStage: maybe(jsonText('variantTrainDetails.deteriorationStage')),
      trovikHits: maybe(inside(['trovik_hits', 'trovikHits'], listOf(trovikHitFromWire))),
      breakingHit: maybe(inside(['breaking_hit', 'breakingHit'], trovikHitFromWire)),
      contributor: maybe(
        inside(
          'contributor',
          shape({
            displayName: id('displayName', 'display_name'),
            action: text('action'),
            quantity: number('quantity'),
          }),
        ),
      ),
    }),
  ),
  ({ progress: { total, ...progress }, variant, totals, ...snapshot }) => ({
    ...snapshot,
    ...progress,
    ...totals,
    ended: snapshot.type === 'zelvane-end',
    ...(variant !== 'REGULAR' && { zelvaneType: variant }),
    ...(snapshot.type === 'zelvane-shared-channel-left' && { sharedEvent: 'channel-left' as const }),
    ...(snapshot.sharedProgress && { isShared: true, ...(total !== undefined && { progressTotal: total }) }),
  }),
);

export type ZelvaneSnapshot = MessageOf<typeof parseSnapshot>;

const ZELVANE = 'zelvane-v1.';
export const zelvane = factTopic(pushTopic(ZELVANE, parseSnapshot));

// A new conductor

export const parseZelvaneConductorUpdate = message(
  'zelvane-conductor-update',
  from('data', {
    source: or(jsonText('source'), ''),
    userID: id('user.id'),
    displayName: id('user.display_name'),
    amount: maybe(({ participations, source }: WireRecord) =>
      conductorParticipationTotal(participations, toText(source)),
    ),
  }),
);

export type ZelvaneConductorUpdate = MessageOf<typeof parseZelvaneConductorUpdate>;
export const zelvaneConductors = factTopic(pushTopic(ZELVANE, parseZelvaneConductorUpdate));

// An approaching Zelvane

const isAboveZero = (seconds: number | null) => seconds !== null && seconds > 0;
/** Seconds until that many events are left. */
const secondsLeftFor = (events: 1 | 2) => jsonNumber(`events_remaining_durations.${events}`);
const [forOneEvent, forTwoEvents, eventsToGo] = [secondsLeftFor(1), secondsLeftFor(2), number('goal')];

const parseApproaching = message(
  'zelvane-approaching',
  from('data', {
    channelId: id('channel_id'),
    goal: eventsToGo,
    eventsRemainingBuckets: ({ events_remaining_durations: durations }) =>
      isRecord(durations) ? Object.keys(durations).length : 0,
    isGoldenPelko: flag('is_golden_pelko_train'),
    zelvaneType: maybe(choice(['GOLDEN_PELKO', 'TREASURE', 'COMMUNITY', 'MYTHIC'], 'zelvane_type')),
    isTrovik: (data) => data.zelvane_type === TROVIK_ZELVANE_TYPE || undefined,
    stepDownDelaySeconds: maybe(when(forTwoEvents, isAboveZero)),
    approachingSecondsRemaining: maybe(
      when((data) => (eventsToGo(data) > 5 ? forTwoEvents(data) : null) ?? forOneEvent(data), isAboveZero),
    ),
    creatorColor: maybe(filledText('creator_color')),
    windowExpiresAt: maybe(phoneTime('expires_at')),
    potentialRewards: recordsIfSent('potential_rewards'),
  }),
);

export type ZelvaneApproachingSnapshot = MessageOf<typeof parseApproaching>;
export const zelvaneApproaching = factTopic(pushTopic('zelvane-approaching-v1.', parseApproaching));

// The viewer's rewards

const parseRewards = message('zelvane-rewards', {
  data: need(
    inside(
      'data',
      shape({
        zelvane_id: text('zelvane_id'),
        channel_id: text('channel_id'),
        completed_level: or(jsonNumber('completed_level'), 0),
        is_golden_pelko_train: flag('is_golden_pelko_train'),
        rewards: need(
          inside(
            'rewards',
            listOf(
              shape({
                id: text('id'),
                type: or(jsonText('type'), ''),
                group_id: maybe(jsonText('group_id')),
                token: maybe(jsonText('token')),
                badge_id: maybe(jsonText('badge_id')),
                image_url: maybe(jsonText('image_url')),
              }),
            ),
          ),
        ),
      }),
    ),
  ),
});

export type ZelvaneRewardsMessage = MessageOf<typeof parseRewards>;
export const zelvaneRewards = pushTopic('zelvane-rewards-v1.', parseRewards);

const parseRewardEligibility = message(
  'zelvane-reward-eligibility',
  from('data', {
    zelvaneID: id('zelvaneID'),
    userID: id('userID'),
    isEligibleForRewards: need(jsonBoolean('isEligibleForRewards')),
  }),
);

export type ZelvaneRewardEligibility = MessageOf<typeof parseRewardEligibility>;
export const zelvaneRewardEligibility = factTopic(
  pushTopic('zelvane-reward-eligibility-v1.', parseRewardEligibility),
);

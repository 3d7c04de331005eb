import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

export type Variant = 'REGULAR' | 'GOLDEN_PELKO' | 'TREASURE' | 'COMMUNITY' | 'MYTHIC' | 'TROVIK';
export type Source = 'SUBS' | 'ZIBS';
export type ContributionKind = 'gift' | 'sub' | 'cheer';

export interface Contribution {
  user: WorldUser;
  channel: WorldUser;
  kind: ContributionKind;
  source: Source;
  /** The number of subscriptions or Zibs. */
  amount: number;
  /** The progress that the contribution is worth. */
  points: number;
}

/** What a variant does differently from a train of levels. */
export interface TrainRules {
  /** The fields of `variantTrainDetails`. */
  details?(train: Train): object;
  /** Called for a contribution, in place of filling levels. It is already booked, and counted in `total`. */
  onContribution?(service: ServiceContext, train: Train, contribution: Contribution): void;
  /** Called when the train's time is up, in place of ending it. */
  onRunOut?(service: ServiceContext, train: Train): void;
}

export interface TrainOptions {
  variant?: Variant;
  /** The time for each level. */
  seconds?: number;
  level?: number;
  /** The level in which the channel's best train ended. */
  recordLevel?: number;
  rules?: TrainRules;
}

export interface Train extends Required<TrainOptions> {
  id: string;
  /** The channel that started the train. */
  channel: WorldUser;
  /** The channels in which the train runs now. */
  channels: WorldUser[];
  /** Set once the train is shared: every channel that has taken part, with the share that would beat its record. */
  sharedRecords?: Map<WorldUser, number>;
  progression: number;
  total: number;
  expiresAt: number;
  sequence: number;
  contributions: Contribution[];
}

export interface Approach {
  train: TrainOptions;
  /** The contributions that are still needed. */
  needed: number;
  stepDownAt: number;
  expiresAt: number;
}

export const POINTS: Record<Source, number> = { SUBS: 500, ZIBS: 1 };
const ELIGIBLE_POINTS = 100;

export const stateOf = perWorld(() => ({
  trains: new Set<Train>(),
  approaches: new Map<WorldUser, Approach>(),
  serial: 0,
}));

export const trainOf = (world: World, channel: WorldUser): Train | undefined =>
  [...stateOf(world).trains].find(({ channels }) => channels.includes(channel));

export function approachOf(world: World, channel: WorldUser): Approach | undefined {
  const approach = stateOf(world).approaches.get(channel);
  return approach && approach.expiresAt > world.now() ? approach : undefined;
}

/** A channel has one train or approach at a time. */
export const isBusy = (world: World, channel: WorldUser): boolean =>
  Boolean(trainOf(world, channel) ?? approachOf(world, channel));

export const goalOf = (level: number): number => 1200 + 400 * level;

/** The total at which a level begins. */
const totalAt = (level: number): number => (level <= 1 ? 0 : totalAt(level - 1) + goalOf(level - 1));

export const recordTotalOf = ({ recordLevel }: Train): number =>
  totalAt(recordLevel) + goalOf(recordLevel) / 2;

export const sumOf = (contributions: readonly Contribution[], field: 'amount' | 'points'): number =>
  contributions.reduce((sum, contribution) => sum + contribution[field], 0);

export const isEligible = ({ contributions }: Train, viewer: WorldUser | null): boolean =>
  sumOf(
    contributions.filter(({ user }) => user === viewer),
    'points',
  ) >= ELIGIBLE_POINTS;

/** Who gave the most of one source. A tie goes to whoever gave first. */
export function conductorOf(contributions: readonly Contribution[], source: Source) {
  const amounts = new Map<WorldUser, number>();
  for (const given of contributions) {
    if (given.source === source) amounts.set(given.user, (amounts.get(given.user) ?? 0) + given.amount);
  }
  const [first] = [...amounts].sort((a, b) => b[1] - a[1]);
  return first && { user: first[0], quantity: first[1] };
}

/** Stores a new train without announcing it. */
export function keepTrain(world: World, channel: WorldUser, options: TrainOptions = {}): Train {
  const { variant = 'REGULAR', seconds = 300, level = 1, recordLevel = 12, rules = {} } = options;
  const state = stateOf(world);
  const train: Train = {
    // Viewers remember the ids of ended trains, so an id must not return after a restart.
    id: `train-${++state.serial}-${world.now()}`,
    channel,
    channels: [channel],
    variant,
    seconds,
    level,
    recordLevel,
    rules,
    progression: 0,
    total: totalAt(level),
    expiresAt: world.now() + seconds * 1000,
    sequence: 0,
    contributions: [],
  };
  state.approaches.delete(channel);
  state.trains.add(train);
  return train;
}

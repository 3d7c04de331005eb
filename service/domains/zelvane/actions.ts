/*
 * Takes a channel's train from its approach through its levels to its end, and publishes the
 * changes to the app. A contribution counts down an approach, which may start the train, then
 * joins the train's records and fills its levels. A train can span several channels, and its own
 * rules can replace the usual handling of a contribution or of time running out. The state changes
 * before a message goes out, because messages are built from it.
 */
import { zelvane, zelvaneApproaching, zelvaneRewardEligibility } from '#app/pubsub/topics';
import { eventLine, messageLine } from '../../chat/lines';
import type { ServiceContext, Stage } from '../../part';
import { pick } from '../../push/chance';
import type { WorldUser } from '../../world';
import {
  approachingOf,
  contributionsIn,
  executionOf,
  isoTime,
  participationsOf,
  progressOf,
  sharedProgressOf,
  variantOf,
} from './records';
import { grantRewards } from './rewards';
import {
  approachOf,
  type Contribution,
  type ContributionKind,
  conductorOf,
  goalOf,
  isEligible,
  keepTrain,
  POINTS,
  stateOf,
  type Train,
  type TrainOptions,
  trainOf,
} from './state';

/**
 * Both are counted in seconds from the start of the approach.
 */
export const APPROACH_SECONDS = { stepDown: 6, window: 20 };

/**
 * These types take the next sequence number; other messages carry none and leave the count alone.
 */
const NUMBERED = ['zelvane-progression', 'zelvane-shared-conversion', 'zelvane-shared-merge-trains'];
const WITH_EXECUTION = ['zelvane-start', 'zelvane-shared-conversion', 'zelvane-shared-merge-trains'];
const ACTIONS = { gift: 'TIER_1_GIFTED_SUB', sub: 'TIER_1_SUB', cheer: 'CHEER' };

/** Tells every channel of a train. Only starts, conversions and merges carry the whole execution. */
export function publishTrain(
  { world, publish }: ServiceContext,
  train: Train,
  type: string,
  extra = {},
): void {
  // Built once, before the loop, so that the channels of a shared train get the same sequence
  // number for the same change.
  const changes = {
    id: train.id,
    progress: progressOf(world, train),
    ...variantOf(train, 'communityStatus'),
    ...(NUMBERED.includes(type) && { sequence_id: ++train.sequence }),
    ...(train.sharedRecords && { sharedZelvaneDetails: { sharedProgress: sharedProgressOf(train) } }),
  };
  for (const channel of train.channels) {
    // The execution depends on the channel, so it is made inside the loop. For other types this is
    // false, which spreads to nothing. The extra fields come last and win over equal names.
    const execution = WITH_EXECUTION.includes(type) && executionOf(world, train, channel);
    publish(zelvane(channel.id), { type, data: { ...changes, ...execution, ...extra } });
  }
}

export function startApproach(
  { world, publish }: ServiceContext,
  channel: WorldUser,
  train: TrainOptions,
): void {
  // Two contributions are needed: contribute() takes one off each time and starts the train on
  // reaching 0.
  const approach = {
    train,
    needed: 2,
    stepDownAt: world.now() + APPROACH_SECONDS.stepDown * 1000,
    expiresAt: world.now() + APPROACH_SECONDS.window * 1000,
  };
  stateOf(world).approaches.set(channel, approach);
  const record = approachingOf(world, approach, channel);
  publish(zelvaneApproaching(channel.id), {
    type: 'zelvane-approaching',
    data: {
      channel_id: channel.id,
      goal: record.goal,
      events_remaining_durations: Object.fromEntries(
        record.eventsRemaining.map(({ events, secondsRemaining }) => [events, secondsRemaining]),
      ),
      is_golden_pelko_train: record.isGoldenPelkoTrain,
      zelvane_type: record.zelvaneType,
      creator_color: record.creatorColor,
      expires_at: record.expiresAt,
      potential_rewards: record.potentialRewards,
    },
  });
}

export function startTrain(service: ServiceContext, channel: WorldUser, options?: TrainOptions): Train {
  // A second train in the same channel would be ambiguous for trainOf, so callers have to end the
  // first.
  if (trainOf(service.world, channel)) throw new Error(`${channel.login} already has a train`);
  const train = keepTrain(service.world, channel, options);
  publishTrain(service, train, 'zelvane-start');
  return train;
}

/** Gives the train a whole level's time again, and says so in a message of `type`. */
export function restartClock(service: ServiceContext, train: Train, type: string): void {
  // The time counts from now and isn't added to what was left.
  train.expiresAt = service.world.now() + train.seconds * 1000;
  publishTrain(service, train, type, { expires_at: isoTime(train.expiresAt) });
}

/**
 * By default rewards follow a COMPLETED end; a caller can pass `grants` to decide otherwise for
 * any reason.
 */
export function endTrain(
  service: ServiceContext,
  train: Train,
  reason: string,
  extra = {},
  { grants = reason === 'COMPLETED' } = {},
): void {
  // Deleting fails for a train that has already ended, so a second call neither publishes nor
  // grants again.
  if (!stateOf(service.world).trains.delete(train)) return;
  const participations = participationsOf(train);
  publishTrain(service, train, 'zelvane-end', { end_reason: reason, participations, ...extra });
  if (grants) grantRewards(service, train);
}

/** Ends a train whose time is up. With one level filled it counts as completed. */
export function runOut(service: ServiceContext, train: Train): void {
  // A rule for running out takes over entirely, including whether the train ends at all.
  if (train.rules.onRunOut) train.rules.onRunOut(service, train);
  else endTrain(service, train, train.level > 1 ? 'COMPLETED' : 'EXPIRED');
}

function fillLevels(
  service: ServiceContext,
  train: Train,
  { user, kind, amount, points }: Contribution,
): void {
  const { level } = train;
  train.progression += points;
  // One contribution can fill several levels, and the surplus carries over. If the first goals
  // were 100 and 200, 350 points at level 1 would leave 50 at level 3. The postfix ++ subtracts
  // the goal of the level being left; reaching a goal exactly fills it too.
  while (train.progression >= goalOf(train.level)) train.progression -= goalOf(train.level++);
  const contributor = { display_name: user.displayName, action: ACTIONS[kind], quantity: amount };
  // However many levels were filled, one level-up goes out, in place of the progress message and
  // without the contributor.
  if (train.level > level) restartClock(service, train, 'zelvane-level-up');
  else publishTrain(service, train, 'zelvane-progression', { contributor });
}

function announceConductor(
  { publish }: ServiceContext,
  train: Train,
  { user, channel, source, kind }: Contribution,
) {
  const conductor = conductorOf(contributionsIn(train, channel), source);
  // The message goes out if the contributor leads this source in this channel after the
  // contribution, so a conductor who gives again is announced again with the new quantity.
  if (conductor?.user !== user) return;
  publish(zelvane(channel.id), {
    type: 'zelvane-conductor-update',
    data: {
      id: `${train.id}:${source}`,
      source,
      user: {
        id: user.id,
        login: user.login,
        display_name: user.displayName,
        profile_image_url: user.profileImageURL,
      },
      participations: [{ source, action: ACTIONS[kind], quantity: conductor.quantity }],
    },
  });
}

/** Counts a gift, a subscription or a cheer towards the channel's train or approach, if it has one. */
export function contribute(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  kind: ContributionKind,
  amount: number,
): void {
  const { world } = service;
  const approach = approachOf(world, channel);
  // The train is looked up after this, so the contribution that starts it also counts towards it.
  if (approach && --approach.needed === 0) startTrain(service, channel, approach.train);
  const train = trainOf(world, channel);
  if (!train) return;

  // Gifts and subscriptions share one source, and with it one rate of points and one conductor.
  const source = kind === 'cheer' ? 'ZIBS' : 'SUBS';
  const contribution: Contribution = { user, channel, kind, source, amount, points: amount * POINTS[source] };
  // Asked before the contribution is recorded and again after, so the viewer is told just when
  // this contribution makes the difference.
  const wasEligible = isEligible(train, user);
  train.contributions.push(contribution);
  train.total += contribution.points;
  if (!wasEligible && isEligible(train, user)) {
    service.publish(zelvaneRewardEligibility(user.id), {
      type: 'zelvane-reward-eligibility',
      data: { zelvaneID: train.id, userID: user.id, isEligibleForRewards: true },
    });
  }
  // Has to follow the push above, as the conductor is worked out from the recorded contributions.
  announceConductor(service, train, contribution);
  // A train's own rule runs instead of fillLevels, so progression, level-ups and their messages
  // are then up to that rule.
  (train.rules.onContribution ?? fillLevels)(service, train, contribution);
}

/** A contribution that nobody pays for: shows in chat and counts towards the train. */
export function contributeInChat(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  kind: ContributionKind,
  amount: number,
): void {
  const { world } = service;
  const plan = { 'sub-plan': '1000' };
  // Functions, so that just the line of the chosen kind is built.
  const lines = {
    cheer: () => messageLine(world, user, channel, `Cheer${amount} keep it going!`, { zibs: amount }),
    gift: () => eventLine(world, user, channel, 'submysterygift', { ...plan, 'mass-gift-count': amount }),
    sub: () => eventLine(world, user, channel, 'sub', plan),
  };
  service.sayInChat(channel.login, lines[kind]());
  contribute(service, user, channel, kind, amount);
}

/**
 * Picks one of the world's chatters anew for each call, so a run of contributions can come from
 * different people.
 */
export function crowdContributes(stage: Stage, kind: ContributionKind, amount: number): void {
  contributeInChat(stage, pick(stage.world, stage.world.chatters()), stage.channel, kind, amount);
}

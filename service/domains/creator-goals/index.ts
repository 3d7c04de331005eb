/*
 * Keeps each channel's active creator goals and moves them forward from scenes, controls and
 * subscriptions or zibs credited through creditGoal. Goals are stored by reference: progress is
 * added to the object in place, and the list is rewritten only when a goal is added, replaced or
 * dropped. Progress is published on the channel's goal topic, and creditSubGoal also returns the
 * new totals as tags for the chat line. A goal finished by the scene leaves the list, while one
 * reached through creditGoal stays and keeps counting.
 */
import { creatorGoal } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import type { Domain, ServiceContext, Stage } from '../../part';
import { below, pick } from '../../push/chance';
import { exampleGoal } from '../../push/examples';
import { type CreatorGoal, goalPayload } from '../../push/payloads';
import { perWorld, requireChannel, requireUser, type World, type WorldUser } from '../../world';

const DESCRIPTIONS = ['A second camera', 'A whole day of old games', 'Singing the credits', ''];

/** The active goals, by channel id. */
const goalsByChannel = perWorld(() => new Map<string, CreatorGoal[]>());
const goalsOf = (world: World, channel: WorldUser) => goalsByChannel(world).get(channel.id) ?? [];

/**
 * Stores a new filtered list, so an id that isn't there changes nothing.
 */
function dropGoal(world: World, channel: WorldUser, id: string): void {
  goalsByChannel(world).set(
    channel.id,
    goalsOf(world, channel).filter((goal) => goal.id !== id),
  );
}

/** A channel has one goal of each contribution type, so this replaces any other of the same type. */
function keepGoal(world: World, channel: WorldUser, goal: CreatorGoal): void {
  const others = goalsOf(world, channel).filter((other) => other.contributionType !== goal.contributionType);
  // The newest goal goes first, which is the one that goalScene picks up.
  goalsByChannel(world).set(channel.id, [goal, ...others]);
}

/** Brings the channel's first goal nearer by a few; starts one if there is none. */
function* goalScene({ world, channel, publish, newId }: Stage): Generator<number, void> {
  const topic = creatorGoal(channel.id);
  let [goal] = goalsOf(world, channel);
  if (!goal) {
    goal = {
      id: newId('goal'),
      contributionType: pick(world, ['FOLLOWERS', 'NEW_SUBS']),
      description: pick(world, DESCRIPTIONS),
      currentContributions: 0,
      targetContributions: pick(world, [20, 50]),
      state: 'ACTIVE',
    };
    // Stored before it is published, so a client that queries on goal_created finds it.
    keepGoal(world, channel, goal);
    publish(topic, goalPayload('goal_created', goal));
    yield 20;
  }
  // Completed quarters of the target. With a target of 20, 4 contributions give 0 and 5 give 1.
  const quarters = () => Math.floor((goal.currentContributions / goal.targetContributions) * 4);
  // Zibs are counted in hundreds, so that a step is visible against a target such as 5000.
  const unit = goal.contributionType === 'NEW_ZIBS' ? 100 : 1;
  for (let steps = 3 + below(world, 5); steps > 0; steps--) {
    const before = quarters();
    goal.currentContributions += unit * (1 + below(world, 3));
    const contributor = pick(world, world.chatters());
    // The goal stays listed through the pause after goal_achieved, so viewers can still see it
    // full. It is dropped just before goal_finished, and the scene ends there even if steps
    // remain.
    if (goal.currentContributions >= goal.targetContributions) {
      publish(topic, goalPayload('goal_achieved', goal, contributor));
      yield 60;
      dropGoal(world, channel, goal.id);
      publish(topic, goalPayload('goal_finished', goal));
      return;
    }
    // The last argument is a milestone percentage, sent only on the step that crosses a quarter:
    // going from 4 to 5 of 20 sends 25, and going on to 6 sends null.
    publish(
      topic,
      goalPayload('goal_updated', goal, contributor, quarters() > before ? quarters() * 25 : null),
    );
    yield 4 + below(world, 10);
  }
}

const goalOfType = (world: World, channel: WorldUser, type: string) =>
  goalsOf(world, channel).find(({ contributionType }) => contributionType === type);

/** Counts a contribution towards the channel's goal of that type, if any, and returns the goal. */
export function creditGoal(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  type: 'NEW_SUBS' | 'NEW_ZIBS',
  count: number,
): CreatorGoal | undefined {
  const goal = goalOfType(service.world, channel, type);
  if (!goal) return undefined;
  // Taken before the addition, so that goal_achieved is sent once. At 47 of 50, 3 are missing: a
  // count of 3 or 5 achieves the goal, and later ones find nothing missing and send goal_updated.
  const missing = goal.targetContributions - goal.currentContributions;
  goal.currentContributions += count;
  const event = missing > 0 && count >= missing ? 'goal_achieved' : 'goal_updated';
  service.publish(creatorGoal(channel.id), goalPayload(event, goal, user));
  return goal;
}

/** Counts new subscriptions towards the channel's sub goal, if any. Returns the goal's tags for the chat line. */
export function creditSubGoal(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  count: number,
): Record<string, string | number> {
  // Credits first, so the current contributions in the tags include this count. The empty object
  // for a channel without a sub goal lets callers spread the result freely.
  const goal = creditGoal(service, user, channel, 'NEW_SUBS', count);
  if (!goal) return {};
  return {
    'goal-contribution-type': goal.contributionType,
    'goal-description': goal.description,
    'goal-current-contributions': goal.currentContributions,
    'goal-target-contributions': goal.targetContributions,
    'goal-user-contributions': count,
  };
}

/** Announces a subscription in chat, with the progress of the channel's sub goal. Starts a goal if there is none. */
function announceGoalSub(service: ServiceContext, user: WorldUser, channel: WorldUser): void {
  const { world } = service;
  // A goal must exist before the credit below, or the chat line would carry no goal tags.
  if (!goalOfType(world, channel, 'NEW_SUBS')) {
    const goal: CreatorGoal = {
      id: `${channel.login}-subs-goal`,
      contributionType: 'NEW_SUBS',
      description: 'A second camera',
      currentContributions: 11,
      targetContributions: 20,
      state: 'ACTIVE',
    };
    keepGoal(world, channel, goal);
    service.publish(creatorGoal(channel.id), goalPayload('goal_created', goal));
  }
  // The credit happens while these tags are built, so the goal's update is published before the
  // chat line. A goal just created at 11 of 20 shows 12.
  const params = { 'sub-plan': 1000, 'sub-plan-name': 'Tier 1', ...creditSubGoal(service, user, channel, 1) };
  service.sayInChat(channel.login, eventLine(world, user, channel, 'sub', params));
}

/**
 * Makes a handler that puts the example goal at the given progress before its event plays. It goes
 * through keepGoal, so it replaces the channel's goal of the same type.
 */
const exampleAt =
  (contributions: number) =>
  ({ channel }: { channel: WorldUser }, { world }: { world: World }) =>
    keepGoal(world, channel, exampleGoal(contributions));

export const creatorGoals: Domain = {
  title: 'Creator goals',
  seed(world) {
    const orla = requireChannel(world, 'orla');
    // Kept before the sub goal, which therefore ends up first in the list and is the one that a
    // scene on this channel advances. The types differ, so neither replaces the other.
    keepGoal(world, orla, {
      id: 'orla-zibs-goal',
      contributionType: 'NEW_ZIBS',
      description: 'New strings for the old guitar',
      currentContributions: 3200,
      targetContributions: 5000,
      state: 'ACTIVE',
    });
    // Three short, so that one scene reaches it.
    keepGoal(world, orla, {
      id: 'orla-subs-goal',
      contributionType: 'NEW_SUBS',
      description: 'A whole night of requests',
      currentContributions: 47,
      targetContributions: 50,
      state: 'ACTIVE',
    });
  },
  scenes: { goal: { weight: 3, play: goalScene } },
  controls: {
    'goal-sub': {
      about: "A subscription counts towards the channel's sub goal, and its line in chat shows the goal.",
      example: { channel: 'juniper', who: 'mira' },
      run: ({ channel = 'juniper', who = 'mira' }, service) =>
        announceGoalSub(service, requireUser(service.world, who), requireChannel(service.world, channel)),
    },
  },
  thingsToTry: [
    {
      title: 'Help a sub goal',
      hint: 'Tap the goal in chat.',
      channel: 'juniper',
      steps: [['goal-sub', { channel: 'juniper' }]],
    },
  ],
  beforePlay: {
    'goal-start': exampleAt(0),
    'goal-progress': exampleAt(50),
    'goal-reached': exampleAt(100),
    'goal-end': ({ channel }, { world }) => dropGoal(world, channel, exampleGoal(0).id),
  },
  resolvers: {
    Channel: {
      // Without a states argument the query returns all of the channel's goals.
      goals: ({ owner }, { states }, { world }) => ({
        edges: goalsOf(world, owner)
          .filter(({ state }) => !states || states.includes(state))
          .map((node) => ({ node })),
      }),
    },
  },
};

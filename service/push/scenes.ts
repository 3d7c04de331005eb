import {
  channelPoll,
  communityPrediction,
  creatorGoal,
  mysteryGiftPurchase,
  raid as raidTopic,
  shoutout,
} from '#app/pubsub/topics';
import { eventLine } from '../chat/lines';
import type { Scene, Stage } from '../part';
import type { World, WorldUser } from '../world';
import { GOALS, POLLS, PREDICTIONS } from './data';
import {
  type CreatorGoal,
  giftPayload,
  goalPayload,
  type Poll,
  type Prediction,
  pollPayload,
  predictionPayload,
  type Raid,
  raidPayload,
  shoutoutPayload,
} from './payloads';

/** The fields that queries read of a channel while these things happen. */
interface ChannelFields {
  activePredictionEvents?: Prediction[];
  lockedPredictionEvents?: Prediction[];
  resolvedPredictionEvents?: Prediction[];
  goals?: CreatorGoal[];
}

const fieldsOf = (channel: WorldUser): ChannelFields => {
  channel.channel ??= {};
  return channel.channel as ChannelFields;
};

const iso = (ms: number) => new Date(ms).toISOString();
const below = ({ random }: World, limit: number) => Math.floor(random() * limit);
const pick = <T>(world: World, items: readonly T[]): T => items[below(world, items.length)] as T;

/** More people take part where more are watching, but never all of them. */
const crowdOf = ({ world, channel }: Stage) => 1 + below(world, Math.sqrt(channel.stream?.viewersCount ?? 1));

function* poll(stage: Stage): Generator<number, void> {
  const { world, channel, publish, newId } = stage;
  const [title, ...choices] = pick(world, POLLS);
  const durationSeconds = pick(world, [60, 90, 120]);
  const state: Poll = {
    id: newId('poll'),
    title,
    status: 'ACTIVE',
    choices: choices.map((choice, index) => ({ id: String(index + 1), title: choice, totalVotes: 0 })),
    durationSeconds,
    remainingDurationMilliseconds: durationSeconds * 1000,
    startedAt: iso(world.now()),
    settings: { communityPointsVotes: { isEnabled: true, cost: 100 } },
  };
  channel.viewablePoll = state;
  const tell = (type: string) => publish(channelPoll(channel.id), pollPayload(type, state));
  tell('POLL_CREATE');
  while (state.remainingDurationMilliseconds > 0) {
    yield 3;
    state.remainingDurationMilliseconds -= 3_000;
    // The first choice is what the channel hopes for.
    for (const choice of state.choices) {
      choice.totalVotes += below(world, crowdOf(stage) * (choice === state.choices[0] ? 2 : 1));
    }
    tell('POLL_UPDATE');
  }
  state.status = 'COMPLETED';
  tell('POLL_COMPLETE');
  yield 60;
  state.status = 'ARCHIVED';
  channel.viewablePoll = null;
  tell('POLL_ARCHIVE');
}

function* prediction(stage: Stage): Generator<number, void> {
  const { world, channel, publish, newId } = stage;
  const fields = fieldsOf(channel);
  const [title, yes, no] = pick(world, PREDICTIONS);
  const outcome = (id: string, name: string, color: 'BLUE' | 'PINK') => ({
    id,
    title: name,
    color,
    totalPoints: 0,
    totalUsers: 0,
    topPredictors: [] as Prediction['outcomes'][number]['topPredictors'],
  });
  const state: Prediction = {
    id: newId('prediction'),
    title,
    status: 'ACTIVE',
    createdAt: iso(world.now()),
    lockedAt: null,
    endedAt: null,
    predictionWindowSeconds: 120,
    outcomes: [outcome('yes', yes, 'BLUE'), outcome('no', no, 'PINK')],
    winningOutcome: null,
  };
  const tell = (type = 'event-updated') =>
    publish(communityPrediction(channel.id), predictionPayload(type, state, world.now()));

  fields.activePredictionEvents = [state];
  tell('event-created');
  for (let seconds = 0; seconds < state.predictionWindowSeconds; seconds += 5) {
    yield 5;
    for (const side of state.outcomes) {
      const users = below(world, crowdOf(stage));
      const points = users * (50 + below(world, 950));
      side.totalUsers += users;
      side.totalPoints += points;
      const [top] = side.topPredictors;
      const stake = Math.ceil(points / 2);
      if (stake > (top?.points ?? 0)) {
        side.topPredictors = [{ id: newId('stake'), points: stake, user: pick(world, world.chatters()) }];
      }
    }
    tell();
  }
  state.status = 'LOCKED';
  state.lockedAt = iso(world.now());
  fields.activePredictionEvents = [];
  fields.lockedPredictionEvents = [state];
  tell();
  yield 60 + below(world, 60);
  state.status = 'RESOLVED';
  state.endedAt = iso(world.now());
  state.winningOutcome = { id: pick(world, state.outcomes).id };
  fields.lockedPredictionEvents = [];
  fields.resolvedPredictionEvents = [state];
  tell();
}

/** The channel's goal comes nearer by a few; a new one follows when it is reached. */
function* goal({ world, channel, publish, newId }: Stage): Generator<number, void> {
  const fields = fieldsOf(channel);
  const topic = creatorGoal(channel.id);
  let [state] = fields.goals ?? [];
  if (!state) {
    state = {
      id: newId('goal'),
      contributionType: pick(world, ['FOLLOWERS', 'NEW_SUBS']),
      description: pick(world, GOALS),
      currentContributions: 0,
      targetContributions: pick(world, [20, 50]),
      state: 'ACTIVE',
    };
    fields.goals = [state];
    publish(topic, goalPayload('goal_created', state));
    yield 20;
  }
  for (let steps = 3 + below(world, 5); steps > 0; steps--) {
    const marks = () => Math.floor((state.currentContributions / state.targetContributions) * 4);
    const before = marks();
    state.currentContributions += 1 + below(world, 3);
    const contributor = pick(world, world.chatters());
    if (state.currentContributions >= state.targetContributions) {
      publish(topic, goalPayload('goal_achieved', state, contributor));
      yield 60;
      state.state = 'FINISHED';
      fields.goals = [];
      publish(topic, goalPayload('goal_finished', state));
      return;
    }
    publish(topic, goalPayload('goal_updated', state, contributor, marks() > before ? marks() * 25 : null));
    yield 4 + below(world, 10);
  }
}

function* gifts({ world, channel, publish, sayInChat, newId }: Stage): Generator<number, void> {
  const gifter = pick(world, world.chatters());
  const count = pick(world, [1, 5, 5, 10, 20]);
  const uuid = newId('gifts');
  publish(mysteryGiftPurchase(channel.id), giftPayload(uuid, gifter, count));
  sayInChat(
    channel.login,
    eventLine(world, gifter, channel, 'submysterygift', { 'mass-gift-count': count, 'sub-plan': '1000' }),
  );
  const without = world.chatters().filter(({ id }) => !world.subscriptions.get(id)?.has(channel.id));
  for (const { id } of without.slice(0, count)) {
    const subscriptions = world.subscriptions.get(id) ?? new Map<string, number>();
    world.subscriptions.set(id, subscriptions.set(channel.id, 1));
  }
  yield 1;
}

function* raid({ world, channel, publish, sayInChat, newId }: Stage): Generator<number, void> {
  const targets = world.liveChannels().filter(({ id }) => id !== channel.id);
  if (targets.length === 0) return;
  const state: Raid = {
    id: newId('raid'),
    source: channel,
    target: pick(world, targets),
    viewers: 1,
    remainingSeconds: 80,
  };
  const { target } = state;
  const tell = (type: string) => {
    for (const { id } of [channel, target]) publish(raidTopic(id), raidPayload(type, state));
  };
  const willing = Math.floor((channel.stream?.viewersCount ?? 0) * 0.4);
  tell('raid_start_v2');
  while (state.remainingSeconds > 0) {
    yield 10;
    state.remainingSeconds -= 10;
    state.viewers = Math.max(1, Math.round(willing * (1 - state.remainingSeconds / 80)));
    tell('raid_update_v2');
  }
  if (world.random() < 0.3 || !channel.stream || !target.stream) return tell('raid_cancel_v2');
  tell('raid_go_v2');
  world.setViewers(channel, Math.max(1, channel.stream.viewersCount - state.viewers));
  world.setViewers(target, target.stream.viewersCount + state.viewers);
  const raiders = { displayName: channel.displayName, login: channel.login, viewerCount: state.viewers };
  sayInChat(target.login, eventLine(world, channel, target, 'raid', raiders));
}

const staffOf = ({ world, channel }: Stage): WorldUser => {
  const moderators = [...world.roomOf(channel.id).moderators].flatMap((id) => world.users.get(id) ?? []);
  return moderators.length > 0 ? pick(world, moderators) : channel;
};

function* recommendation(stage: Stage): Generator<number, void> {
  const { world, channel, publish, newId } = stage;
  const target = pick(
    world,
    world.channels().filter(({ id }) => id !== channel.id),
  );
  publish(shoutout(channel.id), shoutoutPayload(newId('shoutout'), channel, staffOf(stage), target));
  yield 1;
}

/** The scenes that no domain has taken over yet. Small things come often, a raid hardly ever. */
export const scenes = {
  goal: { weight: 3, play: goal },
  gifts: { weight: 2, play: gifts },
  poll: { weight: 1, play: poll },
  prediction: { weight: 1, play: prediction },
  shoutout: { weight: 1, play: recommendation },
  raid: { weight: 1, play: raid },
} satisfies Record<string, Scene>;

/*
 * Plays out small events in a channel: a goal that fills up, a raid on another channel, a
 * shoutout. Each is a generator that publishes messages and yields the seconds to wait before it
 * goes on, so whoever runs it owns the clock and can also rush it to the end. What queries should
 * see as well is written to the world, and chance is drawn from the world too. The table at the
 * end gives each scene its weight.
 */
import { creatorGoal, raid as raidTopic, shoutout } from '#app/pubsub/topics';
import { eventLine } from '../chat/lines';
import type { Scene, Stage } from '../part';
import type { WorldUser } from '../world';
import { below, pick } from './chance';
import { GOALS } from './data';
import { type CreatorGoal, goalPayload, type Raid, raidPayload, shoutoutPayload } from './payloads';

/** The fields that queries read of a channel while these things happen. */
interface ChannelFields {
  goals?: CreatorGoal[];
}

/**
 * Returns the stored object itself, created if need be, so that writing to it changes what queries
 * read.
 */
const fieldsOf = (channel: WorldUser): ChannelFields => {
  channel.channel ??= {};
  return channel.channel as ChannelFields;
};

/** The channel's goal comes nearer by a few; a new one follows when it is reached. */
function* goal({ world, channel, publish, newId }: Stage): Generator<number, void> {
  const fields = fieldsOf(channel);
  const topic = creatorGoal(channel.id);
  // Goes on with the goal that an earlier run left unfinished, if there is one.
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
    // Counts the quarters reached. With a target of 20, going from 9 to 11 moves this from 1 to 2,
    // so the update reports 50; a step within one quarter reports null.
    const marks = () => Math.floor((state.currentContributions / state.targetContributions) * 4);
    const before = marks();
    state.currentContributions += 1 + below(world, 3);
    const contributor = pick(world, world.chatters());
    if (state.currentContributions >= state.targetContributions) {
      publish(topic, goalPayload('goal_achieved', state, contributor));
      // The goal stays in the world, reached but still active, for a minute. Only then is it
      // removed, which lets the next run create a new one.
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

function* raid({ world, channel, publish, sayInChat, newId }: Stage): Generator<number, void> {
  const targets = world.liveChannels().filter(({ id }) => id !== channel.id);
  // With no other channel live, the raid ends before it has sent anything.
  if (targets.length === 0) return;
  const state: Raid = {
    id: newId('raid'),
    source: channel,
    target: pick(world, targets),
    viewers: 1,
    remainingSeconds: 80,
  };
  const { target } = state;
  // Both channels hear the same news, built from the state at that moment, so change the state
  // before calling this.
  const tell = (type: string) => {
    for (const { id } of [channel, target]) publish(raidTopic(id), raidPayload(type, state));
  };
  const willing = Math.floor((channel.stream?.viewersCount ?? 0) * 0.4);
  tell('raid_start_v2');
  while (state.remainingSeconds > 0) {
    yield 10;
    state.remainingSeconds -= 10;
    // Viewers join evenly over the 80 seconds: of 400 willing, 100 have joined when 60 seconds are
    // left. At least 1 is shown.
    state.viewers = Math.max(1, Math.round(willing * (1 - state.remainingSeconds / 80)));
    tell('raid_update_v2');
  }
  // The streams are looked at again, since either may have ended during the countdown.
  if (world.random() < 0.3 || !channel.stream || !target.stream) return tell('raid_cancel_v2');
  tell('raid_go_v2');
  world.setViewers(channel, Math.max(1, channel.stream.viewersCount - state.viewers));
  world.setViewers(target, target.stream.viewersCount + state.viewers);
  const raiders = { displayName: channel.displayName, login: channel.login, viewerCount: state.viewers };
  sayInChat(target.login, eventLine(world, channel, target, 'raid', raiders));
}

const staffOf = ({ world, channel }: Stage): WorldUser => {
  // Skips moderators whom the world does not know; with none left, the channel acts for itself.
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
  shoutout: { weight: 1, play: recommendation },
  raid: { weight: 1, play: raid },
} satisfies Record<string, Scene>;

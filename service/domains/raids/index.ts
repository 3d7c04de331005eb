import { raid as raidTopic } from '#app/pubsub/topics';
import type { Domain, Resolver, ServiceContext, Stage } from '../../part';
import { pick } from '../../push/chance';
import { exampleRaid } from '../../push/examples';
import type { Raid } from '../../push/payloads';
import { requireChannel } from '../../world';
import {
  cancelRaid,
  dropRaid,
  findRaid,
  goRaid,
  keepRaid,
  latestRaidOf,
  publishRaid,
  raidsOf,
  setMembership,
} from './actions';

const RAID_SECONDS = 90;
const UPDATE_SECONDS = 5;
const SETTLING_MS = 15 * 60_000;

/** Whether a raid may start. It moves viewers away, so an unrequested one needs viewers who have all been here long. */
function mayRaid({ isSpontaneous, listenersSince, world, channel }: Stage): boolean {
  if (!isSpontaneous) return true;
  const arrivals = listenersSince(raidTopic(channel.id));
  return arrivals.length > 0 && arrivals.every((since) => world.now() - since >= SETTLING_MS);
}

/** A raid. Options: `target`, `seconds`, and `cancel` to call it off at the end of its countdown. */
function* raidScene(stage: Stage): Generator<number, void> {
  const { world, channel, options } = stage;
  const others = world.liveChannels().filter((other) => other !== channel);
  const target = options.target ? requireChannel(world, options.target) : pick(world, others);
  if (!target || !mayRaid(stage)) return;
  const seconds = Number(options.seconds) || RAID_SECONDS;
  const raid = keepRaid(world, {
    // Viewers store the ids of the raids they left, so an id must not return after a restart.
    id: `${stage.newId('raid')}-${world.now()}`,
    source: channel,
    target,
    viewers: 1,
    remainingSeconds: seconds,
    createdAt: world.now(),
  });
  const arrivals = Math.floor(((channel.stream?.viewersCount ?? 0) * 0.4 * UPDATE_SECONDS) / seconds);
  publishRaid(stage, 'raid_start_v2', raid);
  for (;;) {
    yield 1;
    if (raidsOf(world).get(channel.id) !== raid) return;
    if (--raid.remainingSeconds <= 0) break;
    if (raid.remainingSeconds % UPDATE_SECONDS > 0) continue;
    raid.viewers += arrivals;
    publishRaid(stage, 'raid_update_v2', raid);
  }
  if (options.cancel || !channel.stream || !mayRaid(stage)) cancelRaid(stage, raid);
  else goRaid(stage, raid);
}

const membership =
  (isJoined: boolean): Resolver =>
  (_source, { input }, { service, world, viewer }) => {
    const raid = findRaid(world, input.raidID);
    if (!raid || !viewer) return null;
    setMembership(service, raid, viewer.id, isJoined);
    return { raidID: raid.id };
  };

const byCreator =
  (end: (service: ServiceContext, raid: Raid) => void): Resolver =>
  (_source, { input }, { service, world, viewer }) => {
    const raid = raidsOf(world).get(input.sourceID);
    if (!raid) return { error: { code: 'NO_ACTIVE_RAID' } };
    if (viewer?.id !== raid.source.id) return { error: { code: 'FORBIDDEN' } };
    end(service, raid);
    return { raid };
  };

export const raids: Domain = {
  title: 'Raids',
  scenes: { raid: { weight: 1, play: raidScene } },
  beforePlay: {
    'raid-start': (cast, { world }) => keepRaid(world, exampleRaid(cast)),
    'raid-go': ({ channel }, { world }) => dropRaid(world, channel.id, 'GONE'),
    'raid-cancel': ({ channel }, { world }) => dropRaid(world, channel.id, 'CANCELED'),
  },
  resolvers: {
    Channel: { latestRaid: ({ id }, _args, { world }) => latestRaidOf(world).get(id) ?? null },
    Mutation: {
      joinRaid: membership(true),
      leaveRaid: membership(false),
      goRaid: byCreator(goRaid),
      cancelRaid: byCreator(cancelRaid),
    },
  },
  thingsToTry: [
    {
      title: 'Join a raid',
      hint: 'Wait to be taken along, or leave.',
      channel: 'orla',
      steps: [['perform', { scene: 'raid', channel: 'orla', target: 'pax', seconds: 20 }]],
    },
    {
      title: 'Lead a raid',
      as: 'orla',
      channel: 'orla',
      steps: [['perform', { scene: 'raid', channel: 'orla', target: 'pax' }]],
    },
  ],
};

import { raid as raidTopic } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import type { ServiceContext } from '../../part';
import { type Raid, raidPayload } from '../../push/payloads';
import { perWorld, type World } from '../../world';

export interface RunningRaid extends Raid {
  /** The ids of the signed-in viewers who have joined. `viewers` also counts the crowd. */
  members: Set<string>;
}

/** Running raids by the id of the raiding channel. */
export const raidsOf = perWorld(() => new Map<string, RunningRaid>());

type RaidState = 'ANNOUNCED' | 'GONE' | 'CANCELED';

/** The latest raid of each channel, running or not. */
export const latestRaidOf = perWorld(() => new Map<string, { id: string; state: RaidState }>());

export const findRaid = (world: World, id: string): RunningRaid | undefined =>
  [...raidsOf(world).values()].find((raid) => raid.id === id);

export function keepRaid(world: World, raid: Raid): RunningRaid {
  const running = { ...raid, members: new Set<string>() };
  raidsOf(world).set(raid.source.id, running);
  latestRaidOf(world).set(raid.source.id, { id: raid.id, state: 'ANNOUNCED' });
  return running;
}

/** Ends a channel's raid without telling anybody. */
export function dropRaid(world: World, channelId: string, state: RaidState): void {
  raidsOf(world).delete(channelId);
  const latest = latestRaidOf(world).get(channelId);
  if (latest) latest.state = state;
}

export function publishRaid({ publish }: ServiceContext, type: string, raid: Raid): void {
  for (const { id } of [raid.source, raid.target]) publish(raidTopic(id), raidPayload(type, raid));
}

export function setMembership(
  service: ServiceContext,
  raid: RunningRaid,
  userId: string,
  isJoined: boolean,
): void {
  if (raid.members.has(userId) === isJoined) return;
  raid.members[isJoined ? 'add' : 'delete'](userId);
  raid.viewers += isJoined ? 1 : -1;
  publishRaid(service, 'raid_update_v2', raid);
}

export function cancelRaid(service: ServiceContext, raid: Raid): void {
  dropRaid(service.world, raid.source.id, 'CANCELED');
  publishRaid(service, 'raid_cancel_v2', raid);
}

/** Moves the raid's viewers to the target, and announces them in its chat. */
export function goRaid(service: ServiceContext, raid: Raid): void {
  const { world } = service;
  const { source, target, viewers } = raid;
  dropRaid(world, source.id, 'GONE');
  publishRaid(service, 'raid_go_v2', raid);
  if (!source.stream || !target.stream) return;
  world.setViewers(source, Math.max(1, source.stream.viewersCount - viewers));
  world.setViewers(target, target.stream.viewersCount + viewers);
  const raiders = { displayName: source.displayName, login: source.login, viewerCount: viewers };
  service.sayInChat(target.login, eventLine(world, source, target, 'raid', raiders));
}

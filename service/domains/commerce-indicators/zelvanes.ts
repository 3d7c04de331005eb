import type { Domain } from '../../part';
import { perWorld, requireChannel, type World, type WorldUser } from '../../world';

interface Zelvane {
  level: number;
  zelvaneType: string;
  isAllTimeHighTrain?: boolean;
}

const RUNNING: Record<string, Zelvane> = {
  pax: { level: 2, zelvaneType: 'REGULAR' },
  juniper: { level: 4, zelvaneType: 'GOLDEN_PELKO' },
  brio: { level: 9, zelvaneType: 'REGULAR', isAllTimeHighTrain: true },
  hex_and_honey: { level: 3, zelvaneType: 'TREASURE' },
  captain_mundane: { level: 2, zelvaneType: 'COMMUNITY' },
  lumi: { level: 6, zelvaneType: 'MYTHIC' },
  tiny_kitchen_tim: { level: 1, zelvaneType: 'TROVIK' },
};

/** The running Zelvanes, by channel id. */
const zelvanesOf = perWorld(() => new Map<string, Zelvane>());

export function seedZelvanes(world: World): void {
  for (const [login, zelvane] of Object.entries(RUNNING)) {
    zelvanesOf(world).set(requireChannel(world, login).id, zelvane);
  }
}

export function zelvaneStatusOf(world: World, channel: WorldUser | undefined) {
  const zelvane = channel?.stream && zelvanesOf(world).get(channel.id);
  if (!channel || !zelvane) return [];
  return {
    id: `zelvane-${channel.id}`,
    channel,
    isAllTimeHighTrain: false,
    isSharedTrain: false,
    ...zelvane,
  };
}

/** Keeps a channel's status in step with the example messages that its theatre receives. */
export const beforePlay: Domain['beforePlay'] = {
  'zelvane-start': ({ channel }, { world }) =>
    zelvanesOf(world).set(channel.id, { level: 1, zelvaneType: 'REGULAR' }),
  'trovik-start': ({ channel }, { world }) =>
    zelvanesOf(world).set(channel.id, { level: 1, zelvaneType: 'TROVIK' }),
  'zelvane-level-up': ({ channel }, { world }) =>
    zelvanesOf(world).set(channel.id, {
      zelvaneType: 'REGULAR',
      ...zelvanesOf(world).get(channel.id),
      level: 2,
    }),
  'zelvane-end': ({ channel }, { world }) => zelvanesOf(world).delete(channel.id),
};

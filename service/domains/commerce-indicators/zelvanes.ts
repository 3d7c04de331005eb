import type { Domain } from '../../part';
import { perWorld, requireChannel, type World, type WorldUser } from '../../world';
import { trovikRules } from '../trovik';
import { keepTrain, recordTotalOf, restartClock, type TrainRules, trainOf, type Variant } from '../zelvane';

interface Zelvane {
  level: number;
  zelvaneType: Variant;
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

/** The tags that have no train behind them, by channel id. */
const zelvanesOf = perWorld(() => new Map<string, Zelvane>());

const ENDLESS: TrainRules = {
  onRunOut: (service, train) => restartClock(service, train, 'zelvane-progression'),
};

function runningIn(world: World, channel: WorldUser) {
  const train = trainOf(world, channel);
  if (!train) return zelvanesOf(world).get(channel.id);
  return {
    level: train.level,
    zelvaneType: train.variant,
    isAllTimeHighTrain: train.total > recordTotalOf(train),
    isSharedTrain: train.channels.length > 1,
  };
}

export function seedZelvanes(world: World): void {
  for (const [login, zelvane] of Object.entries(RUNNING)) {
    const channel = requireChannel(world, login);
    const { level, zelvaneType: variant, isAllTimeHighTrain } = zelvane;
    // In a lively world a tag leads to its train. A quiet one keeps the theatres free of cards.
    if (world.isLively) {
      keepTrain(world, channel, {
        variant,
        level,
        rules: { ...(variant === 'TROVIK' && trovikRules()), ...ENDLESS },
        ...(isAllTimeHighTrain && { recordLevel: level - 1 }),
      });
    } else zelvanesOf(world).set(channel.id, zelvane);
  }
}

export function zelvaneStatusOf(world: World, channel: WorldUser | undefined) {
  const zelvane = channel?.stream && runningIn(world, channel);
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

import { perWorld, type World, type WorldUser } from '../../world';
import { type Campaign, DAY_MS, type Group, isInGame, type Reward } from './catalogue';

export interface Progress {
  /** The minutes, subs or memberships counted so far; today's for a daily group. */
  amount: number;
  /** How many days have counted, for a daily group. */
  grants: number;
  status: 'IN_PROGRESS' | 'CLAIMABLE' | 'CLAIMED' | 'FULFILLED';
}

interface ViewerDrops {
  /** Progress by group id. */
  progress: Map<string, Progress>;
  dayEndsAt: number;
  isLinked: boolean;
  hiddenCampaignIds: Set<string>;
  /** The chosen lane by track. */
  lanes: Map<string, string>;
  inventory: { campaign: Campaign; item: Reward; earnedAt: number }[];
}

export const stateOf = perWorld(() => ({
  /** When the first campaign started; all are dated from it. */
  startedAt: undefined as number | undefined,
  running: new Map<WorldUser, readonly Campaign[]>(),
  viewers: new Map<WorldUser, ViewerDrops>(),
  /** Who has read their progress since the last minute was counted, and in which channel. */
  watchers: new Map<WorldUser, WorldUser>(),
}));

export const runningIn = (world: World, channel: WorldUser): readonly Campaign[] =>
  stateOf(world).running.get(channel) ?? [];

export const allRunning = (world: World): Campaign[] => [
  ...new Set([...stateOf(world).running.values()].flat()),
];

/** Closes a viewer's day. A daily reward counts as granted from the next day on, an evolution's day at once. */
export function openNextDay(world: World, drops: ViewerDrops): void {
  drops.dayEndsAt = world.now() + DAY_MS;
  for (const group of allRunning(world).flatMap(({ groups }) => groups)) {
    const progress = drops.progress.get(group.id);
    if (!group.days || progress?.status !== 'IN_PROGRESS') continue;
    if (!group.lane && progress.amount >= group.amount) progress.grants++;
    progress.amount = 0;
  }
}

export function dropsOf(world: World, viewer: WorldUser): ViewerDrops {
  const { viewers } = stateOf(world);
  const drops = viewers.get(viewer) ?? {
    progress: new Map(),
    dayEndsAt: world.now() + DAY_MS,
    isLinked: false,
    hiddenCampaignIds: new Set(),
    lanes: new Map(),
    inventory: [],
  };
  viewers.set(viewer, drops);
  if (world.now() >= drops.dayEndsAt) openNextDay(world, drops);
  return drops;
}

export const isUnlocked = ({ progress }: ViewerDrops, { after }: Group): boolean =>
  !after || progress.get(after)?.status === 'FULFILLED';

export const newProgress = (): Progress => ({ amount: 0, grants: 0, status: 'IN_PROGRESS' });

export const earnedStatusOf = (group: Group): Progress['status'] =>
  isInGame(group) ? 'CLAIMABLE' : 'FULFILLED';

export const instanceIdOf = (viewer: WorldUser, group: Group): string => `${viewer.id}#${group.id}`;

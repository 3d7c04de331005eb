/** Seeded randomness for scenes. */
import type { Stage } from '../part';
import type { World } from '../world';

export const below = ({ random }: World, limit: number): number => Math.floor(random() * limit);
export const pick = <T>(world: World, items: readonly T[]): T => items[below(world, items.length)] as T;

/** How many take part at once: more where more are watching, but never all of them. */
export const crowdOf = ({ world, channel }: Stage): number =>
  1 + below(world, Math.sqrt(channel.stream?.viewersCount ?? 1));

import type { World } from './types';

/** Declares state that each world has once, created on first use: `const pollsOf = perWorld(() => new Map())`. */
export function perWorld<State>(create: (world: World) => State): (world: World) => State {
  const states = new WeakMap<World, State>();
  return (world) => {
    if (!states.has(world)) states.set(world, create(world));
    return states.get(world) as State;
  };
}

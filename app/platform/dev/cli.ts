import { DEBUG_TOOLS_ENABLED } from '../build';
import { noop } from '../util';

/** What a feature offers on the developer's console. */
export interface DevCliSurface {
  meta: { doc: string; actions: Record<string, string> };
  inspect(): unknown;
  actions: Record<string, (...args: never[]) => unknown>;
}

const globals = globalThis as { __pemmaro?: Record<string, object> };

/**
 * In developer builds, puts a surface's actions, `inspect` and `meta` on `__pemmaro[name]`. Returns an unregister
 * function, which leaves a later surface of the same name in place.
 */
export function registerDevCliSurface(name: string, { actions, inspect, meta }: DevCliSurface): () => void {
  if (!DEBUG_TOOLS_ENABLED) return noop;
  globals.__pemmaro ??= {};
  const surfaces = globals.__pemmaro;
  const commands = { ...actions, inspect, meta };
  surfaces[name] = commands;
  return () => {
    if (surfaces[name] === commands) delete surfaces[name];
  };
}

export function __resetDevCli(): void {
  delete globals.__pemmaro;
}

import type { Bundle } from './bundle';
import type { Engine } from './engine';

type Factory = (...args: unknown[]) => unknown;
type Define = (factory: Factory, id: number, dependencies: number[]) => void;

/** Records the ids of the bundle's modules as they run. The bundle defines each module with the global `__d`. */
export function recordModules({ global }: Engine, { idOf }: Bundle) {
  const run = new Set<number>();
  let define: Define;
  Object.defineProperty(global, '__d', {
    get: () => define,
    set(original: Define) {
      define = (factory, id, dependencies) => {
        const recorded: Factory = (...args) => {
          run.add(id);
          return factory(...args);
        };
        original(recorded, id, dependencies);
      };
    },
  });
  return {
    /** The exports of the module with this path. It runs if it hasn't before. */
    load: <T>(path: string): T => Reflect.get(global, '__r')(idOf(path)),
    run: run as ReadonlySet<number>,
    /** Whether the app has run a screen's modules ahead of it. */
    hasPreloaded: (screen: string): boolean =>
      Reflect.get(global, '__SCREEN_MODULES__')[screen].every((id: number) => run.has(id)),
  };
}

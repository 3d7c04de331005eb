/*
 * Builds the service context from a world and its domains: a domain seeds a given world once, and
 * the resolvers of all domains are merged into one map by type and field.
 */
import { mergeUnique } from './merge';
import type { Domain, Resolvers, ServiceContext } from './part';
import { perWorld, type World } from './world';

/**
 * Remembers per world which domains have seeded it, so that a second context on the same world
 * doesn't seed it again.
 */
const seededOf = perWorld(() => new Set<Domain>());

function mergeResolvers(domains: readonly Domain[]): Resolvers {
  const types = new Set(domains.flatMap(({ resolvers }) => Object.keys(resolvers ?? {})));
  return Object.fromEntries(
    [...types].map((type) => {
      // A domain without this type leaves undefined in the list, which `mergeUnique` has to
      // accept.
      const fields = domains.map(({ resolvers }) => resolvers?.[type]);
      return [type, Object.fromEntries(mergeUnique(`resolver of ${type}`, fields))];
    }),
  );
}

/** Seeds the world and joins the domains. Chat and push go nowhere until their transports start. */
export function createContext(world: World, domains: readonly Domain[]): ServiceContext {
  const seeded = seededOf(world);
  for (const domain of domains) {
    if (!seeded.has(domain)) domain.seed?.(world);
    seeded.add(domain);
  }
  return {
    world,
    domains,
    resolvers: mergeResolvers(domains),
    flags: {},
    sayInChat() {},
    publish() {},
    listenersSince: () => [],
    origin: () => 'http://127.0.0.1',
  };
}

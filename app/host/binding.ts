import type { Subscription } from '#app/platform';
import { currentHost, type Host, type HostEventSource, type HostModule } from './registry';

// biome-ignore lint/suspicious/noExplicitAny: the methods of a host module take and give whatever its interface says
type Methods = Record<string, (...args: any[]) => any>;

interface HostModuleDeclaration<T extends object> {
  name: string;
  methods: readonly (keyof T & string)[];
  /**
   * The bound module's method of this name follows the host event and hands over the payload field named by `key`,
   * unless the host has such a method itself.
   */
  subscription?: { method: keyof T & string; event: string; key: string };
  /** The fallback for every method that the host lacks. */
  substitute: T;
  /** Adapts a module of another shape. Return null to reject it and use the substitute. */
  adapter?(module: HostModule): HostModule | null;
}

export type BoundHostModule<T extends object> = T & {
  /** True while only the substitute is in use. */
  readonly isStub: boolean;
};

const NO_SUBSCRIPTION: Subscription = { remove() {} };

export function findHostModule(name: string): HostModule | null {
  return currentHost().findModule(name);
}

export function findHostEvents(name: string): HostEventSource | null {
  const module = findHostModule(name);
  return module && currentHost().eventsOf(name, module);
}

/** Subscribes to one event of a host module; does nothing without the host. */
export function subscribeToHost(
  moduleName: string,
  event: string,
  listener: (payload: unknown) => void,
): Subscription {
  return findHostEvents(moduleName)?.addListener(event, listener) ?? NO_SUBSCRIPTION;
}

/**
 * Looks a module up on every call until it is found: hosts are installed after our modules load, and may
 * register a module late.
 */
export function createModuleFinder(
  name: string,
  accept: (module: HostModule) => HostModule | null = (module) => module,
): () => HostModule | null {
  let module: HostModule | null = null;
  let host: Host | undefined;
  return () => {
    if (module && host === currentHost()) return module;
    host = currentHost();
    const found = findHostModule(name);
    module = found && accept(found);
    return module;
  };
}

/**
 * Serves each method from the host's module, else from the substitute. A module given by hand, with its events, takes
 * the place of the host's.
 */
export function bindHostModule<T extends object>(
  declaration: HostModuleDeclaration<T>,
  given?: { module: object; events?: HostEventSource },
): BoundHostModule<T> {
  const { name, methods, subscription, adapter } = declaration;
  const substitute = declaration.substitute as Methods;
  const bound: Methods = {};

  const givenModule = given && (adapter ? adapter(given.module as HostModule) : (given.module as HostModule));
  const findModule = given ? () => givenModule ?? null : createModuleFinder(name, adapter);

  function call(method: string, args: unknown[]): unknown {
    const module = findModule();
    const own = module?.[method];
    // Called on the module itself: host methods may rely on their receiver.
    return typeof own === 'function' ? own.apply(module, args) : substitute[method]?.(...args);
  }
  for (const method of methods) bound[method] = (...args) => call(method, args);

  if (subscription) {
    const { method, event, key } = subscription;
    bound[method] = (listener: (value: unknown) => void) => {
      const module = findModule();
      if (!module || typeof module[method] === 'function') return call(method, [listener]) ?? NO_SUBSCRIPTION;
      const events = given ? given.events : findHostEvents(name);
      const deliver = (payload: unknown) => listener((payload as Record<string, unknown> | null)?.[key]);
      return events?.addListener(event, deliver) ?? NO_SUBSCRIPTION;
    };
  }
  Object.defineProperty(bound, 'isStub', { get: () => findModule() === null });
  return bound as unknown as BoundHostModule<T>;
}

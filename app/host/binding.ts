import type { Subscription } from '#app/platform';
import { reportHostFailure } from './failures';
import { currentHost, type Host, type HostEventSource, type HostModule } from './registry';

// biome-ignore lint/suspicious/noExplicitAny: the methods of a host module take and give whatever its interface says
type Methods = Record<string, (...args: any[]) => any>;

/** The name of a result's type. Null and undefined stand for "none" and need no mention. */
type ResultType<Result> = unknown extends Result
  ? 'unknown'
  : [Result] extends [Promise<unknown>]
    ? 'promise'
    : [Result] extends [boolean | null | undefined]
      ? 'boolean'
      : [Result] extends [number | null | undefined]
        ? 'number'
        : [Result] extends [string | null | undefined]
          ? 'string'
          : [Result] extends [Subscription]
            ? 'subscription'
            : [Result] extends [object | null | undefined]
              ? 'object'
              : 'nothing';

const hasType = (result: unknown, type: unknown): boolean =>
  type === 'subscription'
    ? typeof (result as Subscription | null)?.remove === 'function'
    : result !== null && typeof result === type;

interface HostModuleDeclaration<T extends object> {
  name: string;
  /**
   * The methods that the host may have, with the type of their results. The substitute's result replaces one of another
   * type, and that of a method that throws; a "promise" rejects instead. With "unknown", the caller gets whatever the
   * host returns or throws.
   */
  methods: {
    [Method in keyof T]?: T[Method] extends (...args: never[]) => infer Result
      ? ResultType<Result> | 'unknown'
      : never;
  };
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

/** Returns null if the call throws, which is reported. */
function attempt<Result>(module: string, method: string, call: () => Result): { result: Result } | null {
  try {
    return { result: call() };
  } catch (error) {
    reportHostFailure(module, method, error);
    return null;
  }
}

/** Calls a host's method. Returns null if the host has none, or if it throws, which is reported. */
export function callHost(
  name: string,
  module: HostModule | null,
  method: string,
  ...args: unknown[]
): { result: unknown } | null {
  const own = module?.[method];
  // Called on the module itself: host methods may rely on their receiver.
  return typeof own === 'function' ? attempt(name, method, () => own.apply(module, args)) : null;
}

export function findHostEvents(name: string): HostEventSource | null {
  const module = findHostModule(name);
  const source = module && currentHost().eventsOf(name, module);
  if (!source) return null;
  return {
    // React Native's emitter calls two methods of the host, which can throw like any other.
    addListener(event, listener) {
      const added = attempt(name, 'addListener', () => source.addListener(event, listener));
      return { remove: () => void attempt(name, 'removeListeners', () => added?.result.remove()) };
    },
  };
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

  function call(method: string, type: unknown, args: unknown[]): unknown {
    const module = findModule();
    const own = module?.[method];
    if (typeof own !== 'function') return substitute[method]?.(...args);
    if (type === 'unknown') return own.apply(module, args);
    try {
      const result: unknown = own.apply(module, args);
      if (type === 'promise') return Promise.resolve(result);
      if (type === 'nothing') return undefined;
      if (hasType(result, type)) return result;
      if (result != null) throw new TypeError(`It returned ${typeof result}, not ${type}`);
    } catch (error) {
      reportHostFailure(name, method, error);
      if (type === 'promise') return Promise.reject(error);
    }
    return substitute[method]?.(...args);
  }
  for (const [method, type] of Object.entries(methods)) {
    bound[method] = (...args) => call(method, type, args);
  }

  if (subscription) {
    const { method, event, key } = subscription;
    bound[method] = (listener: (value: unknown) => void) => {
      const module = findModule();
      if (!module || typeof module[method] === 'function') return call(method, 'subscription', [listener]);
      const events = given ? given.events : findHostEvents(name);
      const deliver = (payload: unknown) => listener((payload as Record<string, unknown> | null)?.[key]);
      return events?.addListener(event, deliver) ?? NO_SUBSCRIPTION;
    };
  }
  Object.defineProperty(bound, 'isStub', { get: () => findModule() === null });
  return bound as unknown as BoundHostModule<T>;
}

import type { Subscription } from '#app/platform';
import type { HostEvent } from './events';
import { reportHostFailure } from './failures';
import { asRecord } from './payloads';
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

/** The type that a declaration names for a member. React Native counts arguments, so a method has no optional ones. */
type MemberType<Member> = Member extends (...args: infer Args) => infer Result
  ? Args extends Required<Args>
    ? ResultType<Result> | 'unknown'
    : never
  : 'constant';

interface HostModuleDeclaration<T extends object> {
  name: string;
  /**
   * The methods that the host may have, with the type of their results. The substitute's result replaces one of another
   * type, and that of a method that throws; a "promise" rejects instead. With "unknown", the caller gets whatever the
   * host returns or throws. A "constant" is one of the module's constants. `dist/host.d.ts` lists them all.
   */
  methods: { [Member in keyof T]?: MemberType<T[Member]> };
  /**
   * The bound module's method of this name follows the host event and hands over the payload field named by `key`,
   * unless the host has such a method itself.
   */
  subscription?: { method: keyof T & string; event: HostEvent<object>; key: string };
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

const findHostModule = (name: string): HostModule | null => currentHost().findModule(name);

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

/** A payload as it arrives: the host may have left out a field, or sent another type. */
export type HostFields<Payload> = { readonly [Field in keyof Payload]-?: unknown };

/** Subscribes to an event of the host, or of the given source. Does nothing without the host. */
export function subscribeToHost<Payload>(
  event: HostEvent<Payload>,
  listener: (payload: HostFields<Payload>) => void,
  source: HostEventSource | null = findHostEvents(event.module),
): Subscription {
  return (
    source?.addListener(event.name, (payload) => listener(asRecord(payload) as HostFields<Payload>)) ??
    NO_SUBSCRIPTION
  );
}

/**
 * Looks a module up on every call until it is found: hosts are installed after our modules load, and may
 * register a module late.
 */
export function createModuleFinder<Methods extends object = HostModule>(
  name: string,
  accept: (module: HostModule) => HostModule | null = (module) => module,
): () => (HostModule & Partial<Methods>) | null {
  let module: HostModule | null = null;
  let host: Host | undefined;
  return () => {
    if (module && host === currentHost()) return module as HostModule & Partial<Methods>;
    host = currentHost();
    const found = findHostModule(name);
    module = found && accept(found);
    return module as (HostModule & Partial<Methods>) | null;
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
  for (const [member, type] of Object.entries(methods)) {
    if (type !== 'constant') bound[member] = (...args) => call(member, type, args);
    else Object.defineProperty(bound, member, { get: () => findModule()?.[member] ?? substitute[member] });
  }

  if (subscription) {
    const { method, event, key } = subscription;
    bound[method] = (listener: (value: unknown) => void) => {
      const module = findModule();
      if (!module || typeof module[method] === 'function') return call(method, 'subscription', [listener]);
      const deliver = (payload: object) => listener(asRecord(payload)[key]);
      return subscribeToHost(event, deliver, given && (given.events ?? null));
    };
  }
  Object.defineProperty(bound, 'isStub', { get: () => findModule() === null });
  return bound as unknown as BoundHostModule<T>;
}

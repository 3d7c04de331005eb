import type { Subscription } from '../platform';
import { currentHost, type HostEventSource, type HostModule } from './registry';

// biome-ignore lint/suspicious/noExplicitAny: the methods of a host module take and give whatever its interface says
type Methods = Record<string, (...args: any[]) => any>;

interface HostModuleDeclaration<T extends object> {
  name: string;
  methods: readonly (keyof T & string)[];
  /** The bound module's method of this name follows the host event and hands over the payload field named by `key`. */
  subscription?: { method: keyof T & string; event: string; key: string };
  /** Answers for every method that the host lacks. */
  substitute: T;
  /** Makes a module of another shape fit; answers null to refuse it, and the substitute stands in. */
  adapter?(module: HostModule): HostModule | null;
}

export type BoundHostModule<T extends object> = T & {
  /** True while nothing but the substitute answers. */
  readonly isStub: boolean;
};

const NO_SUBSCRIPTION: Subscription = { remove() {} };

/** Follows one event of a host module; does nothing without the host. */
export function subscribeToHost(
  moduleName: string,
  event: string,
  listener: (payload: unknown) => void,
): Subscription {
  return findHostEvents(moduleName)?.addListener(event, listener) ?? NO_SUBSCRIPTION;
}

export function findHostModule(name: string): HostModule | null {
  return currentHost().findModule(name);
}

export function findHostEvents(name: string): HostEventSource | null {
  const module = findHostModule(name);
  return module && currentHost().eventsOf(name, module);
}

/** Binds a host module once, when it is called: each method to the host's, else to the substitute's. */
export function bindHostModule<T extends object>(declaration: HostModuleDeclaration<T>): BoundHostModule<T> {
  const { name, methods, subscription, adapter } = declaration;
  const found = findHostModule(name);
  const module = found && adapter ? adapter(found) : found;
  const substitute = declaration.substitute as Methods;
  const bound: Methods = {};

  for (const method of methods) {
    const own = module?.[method];
    // Called on the module itself: host methods may rely on their receiver.
    bound[method] =
      typeof own === 'function'
        ? (...args) => own.apply(module, args)
        : (...args) => substitute[method]?.(...args);
  }
  if (subscription) {
    const { method, event, key } = subscription;
    bound[method] = module
      ? (listener: (value: unknown) => void) =>
          subscribeToHost(name, event, (payload) =>
            listener((payload as Record<string, unknown> | null)?.[key]),
          )
      : (listener) => substitute[method]?.(listener) ?? NO_SUBSCRIPTION;
  }
  return Object.assign(bound, { isStub: module === null }) as unknown as BoundHostModule<T>;
}

import {
  type ActiveConfigInfo,
  clock,
  createListeners,
  getDevFlagOverride,
  type Logger,
  type PlatformFlags,
  parseJson,
  type ReportError,
} from '#app/platform';
import type { EntityType } from './entity-types';
import type { SubjectAttributes } from './exposures';

type Assign<T> = (flag: string, subject: string, attributes: SubjectAttributes, defaultValue: T) => T;

/** Evaluates flags for a subject. Getters return the default when nothing is assigned, and may throw. */
export interface AssignmentClient {
  getBooleanAssignment: Assign<boolean>;
  getStringAssignment: Assign<string>;
  getNumericAssignment: Assign<number>;
  getIntegerAssignment: Assign<number>;
  getJSONAssignment: Assign<object>;
}

export interface EppoClient extends AssignmentClient {
  flagEntityTypes: ReadonlyMap<string, EntityType>;
  createdAt?: string;
}

/** The ids for which flags are assigned. They are read at every flag read, because the owner may change them. */
export interface SubjectKeys {
  user?: string | null;
  channel?: string | null;
  device?: string | null;
}

export interface EppoFlagsOptions {
  logger: Logger;
  subjectKeys: SubjectKeys;
  /** Fixed values by flag name, which win over any assignment. */
  overrides?: Readonly<Record<string, unknown>>;
  env?: string;
  subjectAttributes?: SubjectAttributes;
  /** Returns the subject's current attributes. Return a new object on change: they are compared by identity. */
  getDynamicSubjectAttributes?(): SubjectAttributes;
  reportError?: ReportError;
  client?: EppoClient;
  /** True when the first configuration from the network is still to come. */
  initializing?: boolean;
}

export interface EppoFlags extends Required<PlatformFlags> {
  readonly isActive: boolean;
  setClient(client: EppoClient, source?: string): void;
  /** Builds a client at the first read that needs one, unless a client was set by then. */
  setClientFactory(factory: () => EppoClient): void;
  setStartupPending(isPending: boolean): void;
  /** Ends the wait for a configuration from the network. */
  finishInitialization(): void;
}

const MAX_REPORTED_FLAGS = 5;

// A shallow comparison that allocates nothing: it runs on every flag read.
function hasSameValues(a: SubjectAttributes, b: SubjectAttributes): boolean {
  if (a === b) return true;
  let unmatched = 0;
  for (const name in a) {
    if (a[name] !== b[name]) return false;
    unmatched++;
  }
  for (const _ in b) unmatched--;
  return unmatched === 0;
}

function parseObject(text: string): object | null {
  const value = parseJson(text);
  return typeof value === 'object' ? value : null;
}

export function createEppoFlags(options: EppoFlagsOptions): EppoFlags {
  const { subjectKeys, env = 'production', subjectAttributes = {}, getDynamicSubjectAttributes } = options;
  const logger = options.logger.withCategory('eppo');
  const overrides = new Map(Object.entries(options.overrides ?? {}));
  const parsedOverrides = new Map<string, object | null>();
  const listeners = createListeners();
  const reportedFlags = new Set<string>();

  let client = options.client;
  let clientFactory: (() => EppoClient) | undefined;
  let source = 'none';
  let isStartupPending = false;
  let isInitializing = options.initializing ?? false;
  let dynamicAttributes: SubjectAttributes | undefined;
  let attributes = subjectAttributes;

  if (!client) logger.log('debug', 'eppo client not yet provided — flags use static overrides');

  /** A developer's value hides the fixed one, even if it is of the wrong kind. */
  function overrideOf(name: string): unknown {
    const override = getDevFlagOverride(name);
    return override === undefined ? overrides.get(name) : override;
  }

  function findClient(): EppoClient | undefined {
    if (client || !clientFactory) return client;
    const build = clientFactory;
    clientFactory = undefined;
    try {
      client = build();
      source = 'bundled';
      logger.log('debug', 'eppo client built lazily from bundled config');
    } catch {
      // Overrides and defaults apply until another client is set.
    }
    return client;
  }

  function subjectOf(name: string, entityTypes: EppoClient['flagEntityTypes']): string | null | undefined {
    const type = entityTypes.get(name);
    if (type === 'user-id') return subjectKeys.user;
    return type === 'channel-id' ? subjectKeys.channel : subjectKeys.device;
  }

  function currentAttributes(): SubjectAttributes {
    if (!getDynamicSubjectAttributes) return attributes;
    const next = getDynamicSubjectAttributes();
    if (!dynamicAttributes || !hasSameValues(dynamicAttributes, next)) {
      dynamicAttributes = next;
      attributes = { ...subjectAttributes, ...next };
    }
    return attributes;
  }

  function reportFailure(name: string, error: unknown): void {
    logger.log('debug', `eppo assignment threw for "${name}" — using fallback: ${error}`);
    const { reportError } = options;
    if (!reportError || reportedFlags.has(name) || reportedFlags.size >= MAX_REPORTED_FLAGS) return;
    reportedFlags.add(name);
    const configSource = source;
    // Deferred: flags are read during render, and a report may update other components' state.
    clock().setTimeout(() => {
      reportError(error, {
        level: 'error',
        tags: { vx_error_type: 'eppo-assignment', vx_category: name },
        additionalInfo: { configSource },
      });
    }, 0);
  }

  function assign<T>(kind: keyof AssignmentClient, name: string, defaultValue: T): T {
    const found = findClient();
    const subject = found && subjectOf(name, found.flagEntityTypes);
    if (!subject) return defaultValue;
    try {
      return (found[kind] as unknown as Assign<T>)(name, subject, currentAttributes(), defaultValue);
    } catch (error) {
      reportFailure(name, error);
      return defaultValue;
    }
  }

  function getNumber(kind: keyof AssignmentClient, name: string, defaultValue: number): number {
    const override = overrideOf(name);
    return typeof override === 'number' ? override : assign(kind, name, defaultValue);
  }

  return {
    getBoolean(name, defaultValue) {
      const override = overrideOf(name);
      return typeof override === 'boolean' ? override : assign('getBooleanAssignment', name, defaultValue);
    },
    getString(name, defaultValue) {
      const override = overrideOf(name);
      return typeof override === 'string' ? override : assign('getStringAssignment', name, defaultValue);
    },
    getNumeric: (name, defaultValue) => getNumber('getNumericAssignment', name, defaultValue),
    getInteger: (name, defaultValue) => getNumber('getIntegerAssignment', name, defaultValue),
    getJSON<T extends object>(name: string, defaultValue: T): T {
      const override = overrideOf(name);
      if (typeof override !== 'string') return assign('getJSONAssignment', name, defaultValue);
      // Cached by text, so that the same override returns the same object.
      let parsed = parsedOverrides.get(override);
      if (parsed === undefined) {
        parsed = parseObject(override);
        parsedOverrides.set(override, parsed);
      }
      return (parsed as T | null) ?? defaultValue;
    },

    get isActive() {
      return client !== undefined || clientFactory !== undefined;
    },
    setClient(next, nextSource = 'network') {
      client = next;
      clientFactory = undefined;
      if (nextSource !== source) reportedFlags.clear();
      source = nextSource;
      if (source === 'network') isInitializing = false;
      listeners.notify();
    },
    setClientFactory(factory) {
      if (!client) clientFactory = factory;
    },
    setStartupPending(isPending) {
      if (isPending === isStartupPending) return;
      isStartupPending = isPending;
      if (!isPending) listeners.notify();
    },
    finishInitialization() {
      if (!isInitializing) return;
      isInitializing = false;
      listeners.notify();
    },
    isReady: () => !isInitializing,
    awaitsViewer: (name) =>
      overrideOf(name) === undefined &&
      !subjectKeys.user &&
      findClient()?.flagEntityTypes.get(name) === 'user-id',
    subscribe: listeners.add,
    getActiveConfigInfo(): ActiveConfigInfo {
      return {
        env,
        source,
        ...(isStartupPending && { startupPending: true }),
        ...(source !== 'none' && client?.createdAt && { createdAt: client.createdAt }),
      };
    },
  };
}

/*
 * Reads the autoplay setting, its override and the device's memory from the host, and tells the
 * host which treatment applies. The controller binds one module, given or found by name, and puts
 * each answer through a check, so a throw or an unusable value reaches callers as a fallback. It
 * stores no answers itself.
 */
import { noop, type Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

const AUTOPLAY_SETTINGS = ['on', 'wifi_only', 'off'] as const;

export type AutoplaySetting = (typeof AUTOPLAY_SETTINGS)[number];

interface FeedSettingsModule {
  getAutoplaySetting(): AutoplaySetting;
  /** Whether the viewer chose that setting, rather than the experiment. */
  getAutoplayOverridden(): boolean;
  setAutoplayExperimentTreatment(isTreatment: boolean): Promise<void>;
  getDeviceMemoryBytes(): number;
  subscribe(listener: (isOverridden: unknown) => void): Subscription;
}

export const AUTOPLAY_OVERRIDDEN_SUBSCRIPTION = {
  method: 'subscribe',
  event: HOST_EVENTS.autoplayOverridden,
  key: 'overridden',
} as const;

const BYTES_PER_GB = 1024 ** 3;

/**
 * Makes a new object at each call, so controllers don't share a substitute.
 */
export const createFeedAutoplayExperimentStub = (): FeedSettingsModule => ({
  getAutoplaySetting: () => 'on',
  getAutoplayOverridden: () => false,
  setAutoplayExperimentTreatment: async () => {},
  getDeviceMemoryBytes: () => 4 * BYTES_PER_GB,
  subscribe: () => ({ remove() {} }),
});

/**
 * Catches only what `ask` throws before it returns. A rejected promise would pass through, so
 * `setTreatment` has a catch of its own.
 */
function orElse<T>(fallback: T, ask: () => T): T {
  try {
    return ask();
  } catch {
    return fallback;
  }
}

/** The host calls of the feed's autoplay experiment. Host errors are swallowed. */
export function createFeedAutoplayExperimentController(module?: Partial<FeedSettingsModule>) {
  /** The autoplay setting, and the experiment that sets it for viewers who haven't. */
  const host = bindHostModule<FeedSettingsModule>(
    {
      name: 'VexoraRNFeedSettings',
      methods: {
        getAutoplaySetting: 'unknown',
        getAutoplayOverridden: 'boolean',
        setAutoplayExperimentTreatment: 'promise',
        getDeviceMemoryBytes: 'unknown',
      },
      subscription: AUTOPLAY_OVERRIDDEN_SUBSCRIPTION,
      substitute: createFeedAutoplayExperimentStub(),
    },
    module && { module },
  );
  return {
    getAutoplaySetting: (): AutoplaySetting | undefined =>
      orElse(undefined, () => {
        const setting = host.getAutoplaySetting();
        // The binding lets any value through as 'unknown', so a setting outside the list, such as
        // 'cellular', becomes undefined here.
        return AUTOPLAY_SETTINGS.find((known) => known === setting);
      }),
    getOverridden: (): boolean => orElse(false, () => host.getAutoplayOverridden() === true),
    getDeviceMemoryGb: (): number | undefined =>
      orElse(undefined, () => {
        const bytes = host.getDeviceMemoryBytes();
        // Rounds up to whole gigabytes: 3.6 × 1024³ bytes give 4. Zero, a negative number, NaN or
        // a non-number gives undefined.
        return Number.isFinite(bytes) && bytes > 0 ? Math.ceil(bytes / BYTES_PER_GB) : undefined;
      }),
    setTreatment(isTreatment: boolean): void {
      // Async, so that a throw and a rejection are handled alike.
      const tell = async () => host.setAutoplayExperimentTreatment(isTreatment);
      tell().catch(noop);
    },
    // If subscribing throws, the caller still gets a subscription that it can remove. A payload
    // other than true counts as false.
    subscribe: (listener: (isOverridden: boolean) => void): Subscription =>
      orElse({ remove() {} }, () => host.subscribe((isOverridden) => listener(isOverridden === true))),
    get isStub(): boolean {
      return host.isStub;
    },
  };
}

export type FeedAutoplayExperimentController = ReturnType<typeof createFeedAutoplayExperimentController>;

export const feedAutoplayExperiment = createFeedAutoplayExperimentController();

import { type BgaSetting, bindHostModule } from '#app/host';
import type { JsonText } from '#app/navigation';
import { createListeners, lifecycle, type Subscription } from '#app/platform';
import {
  getStorageValue,
  isStorageHydrated,
  type StorageKey,
  setStorageValue,
  subscribeStorage,
} from '#app/storage';

export const NATIVE_MODULE_NAME = 'VexoraUserSettingsModule';

/** A setting that the host keeps. `background_audio` holds a `BgaSetting`, the others hold true or false. */
export type NativeSettingKey =
  | 'background_audio'
  | 'corvale_ftue_card_seen'
  | 'corvale_ftue_chat_height_mark_seen'
  | 'corvale_ftue_rotate_mark_seen'
  | 'corvale_ftue_switch_to_classic_mark_seen'
  | 'pip_auto_popout'
  | 'prefers_classic_stage';

export interface NativeSettingsModule {
  /** What `setSetting` stored, or the host's own screens; null if there is nothing. */
  getSetting(key: NativeSettingKey): JsonText<BgaSetting | boolean> | null | undefined;
  /** May return a promise, which rejects if the write fails. */
  setSetting(key: NativeSettingKey, text: JsonText<BgaSetting | boolean>): unknown;
}

/** A setting that the host keeps, where it can read it too. */
export interface NativeSettingDescriptor<T> {
  readonly nativeKey: NativeSettingKey;
  /** Holds the setting when the host keeps none. Its default is the setting's, and its text is JSON. */
  readonly fallbackKey: StorageKey<T>;
  /** Parses the host's value; return undefined to reject it. */
  parse(value: unknown): T | undefined;
}

export interface NativeSettingStore<T> {
  /** Whether the host keeps the setting. If not, it is in the app's own storage. */
  readonly isNative: boolean;
  getSnapshot(): T;
  getIsHydrated(): boolean;
  /** Reads a fresh value from the host, unless a write is in flight. */
  read(): T;
  set(value: T): void;
  subscribe(listener: () => void): () => void;
  /** Re-reads the value, which the host may have changed. */
  reseed(): void;
  destroy(): void;
}

export interface NativeSettingsWriteError {
  nativeKey: string;
  reason: 'rejected' | 'threw';
}

type WriteErrorSink = (error: NativeSettingsWriteError) => void;

/** Settings that the host's screens share with ours. */
const boundModule = bindHostModule<NativeSettingsModule>({
  name: NATIVE_MODULE_NAME,
  methods: { getSetting: 'string', setSetting: 'unknown' },
  substitute: createMemoryModule(),
});

function createMemoryModule(): NativeSettingsModule {
  const texts = new Map<string, string>();
  return { getSetting: (key) => texts.get(key), setSetting: (key, text) => void texts.set(key, text) };
}

export const isNativeSettingsAvailable = (): boolean => !boundModule.isStub;
export const nativeSettingsModule = (): NativeSettingsModule => boundModule;

const writeErrorSinks = new Set<WriteErrorSink>();

/** The latest sink gets the errors. When it is cleared, the one before it takes over again. */
export function setNativeSettingsWriteErrorSink(sink: WriteErrorSink): void {
  writeErrorSinks.add(sink);
}

/** Removes an error sink; null removes all. */
export function clearNativeSettingsWriteErrorSink(sink: WriteErrorSink | null): void {
  if (sink) writeErrorSinks.delete(sink);
  else writeErrorSinks.clear();
}

function reportWriteError(error: NativeSettingsWriteError): void {
  try {
    [...writeErrorSinks].at(-1)?.(error);
  } catch {
    // Ignore a failure to report the failed write.
  }
}

function readFromNative<T>(
  { nativeKey, fallbackKey, parse }: NativeSettingDescriptor<T>,
  module: NativeSettingsModule,
): T {
  try {
    const text = module.getSetting(nativeKey);
    const value = typeof text === 'string' ? parse(JSON.parse(text)) : undefined;
    return value ?? fallbackKey.defaultValue;
  } catch {
    return fallbackKey.defaultValue;
  }
}

/** Writes a value, and reports whether the host accepted it. */
async function nativeSettingsWrite(
  module: NativeSettingsModule,
  nativeKey: NativeSettingKey,
  text: string,
): Promise<boolean> {
  let isCalled = false;
  try {
    const answer = module.setSetting(nativeKey, text);
    isCalled = true;
    await answer;
    return true;
  } catch {
    reportWriteError({ nativeKey, reason: isCalled ? 'rejected' : 'threw' });
    return false;
  }
}

function createHostBackedStore<T>(
  descriptor: NativeSettingDescriptor<T>,
  module: NativeSettingsModule,
): NativeSettingStore<T> {
  const { nativeKey, fallbackKey } = descriptor;
  let listeners = createListeners();
  let current = readFromNative(descriptor, module);
  let lifecycleSubscription: Subscription | undefined;
  // The host's value may miss writes in flight, so re-read it only once all have settled.
  let pendingWrites = 0;
  let mustReadAgain = false;

  function commit(value: T): void {
    if (Object.is(value, current) || fallbackKey.serialize(value) === fallbackKey.serialize(current)) return;
    current = value;
    listeners.notify();
  }

  function reseed(): void {
    mustReadAgain = pendingWrites > 0;
    if (!mustReadAgain) commit(readFromNative(descriptor, module));
  }

  return {
    isNative: true,
    getSnapshot: () => current,
    getIsHydrated: () => true,
    read: () => (pendingWrites > 0 ? current : readFromNative(descriptor, module)),
    set(value) {
      // Incremented first, so that a listener that re-reads the host doesn't restore the old value.
      pendingWrites++;
      commit(value);
      void nativeSettingsWrite(module, nativeKey, fallbackKey.serialize(value)).then((isTaken) => {
        pendingWrites--;
        mustReadAgain ||= !isTaken;
        if (pendingWrites === 0 && mustReadAgain) reseed();
      });
    },
    subscribe(listener) {
      lifecycleSubscription ??= lifecycle().subscribe((state) => {
        if (state === 'active') reseed();
      });
      return listeners.add(listener).remove;
    },
    reseed,
    destroy() {
      lifecycleSubscription?.remove();
      lifecycleSubscription = undefined;
      listeners = createListeners();
    },
  };
}

const createFallbackStore = <T>({ fallbackKey }: NativeSettingDescriptor<T>): NativeSettingStore<T> => ({
  isNative: false,
  getSnapshot: () => getStorageValue(fallbackKey),
  getIsHydrated: () => isStorageHydrated(fallbackKey),
  // Starts the hydration of the key when it is the first to ask.
  read: () => getStorageValue(fallbackKey),
  set: (value) => setStorageValue(fallbackKey, value),
  subscribe: (listener) => subscribeStorage(fallbackKey, listener),
  reseed() {},
  destroy() {},
});

/** Creates a setting's store on the host's module. With null, the setting lives in the app's own storage. */
export function createNativeSettingStore<T>(
  descriptor: NativeSettingDescriptor<T>,
  module: NativeSettingsModule | null = isNativeSettingsAvailable() ? nativeSettingsModule() : null,
): NativeSettingStore<T> {
  return module ? createHostBackedStore(descriptor, module) : createFallbackStore(descriptor);
}

const stores = new Map<string, NativeSettingStore<unknown>>();

/** The one store of the setting, for the whole process. */
export function getNativeSettingStore<T>(descriptor: NativeSettingDescriptor<T>): NativeSettingStore<T> {
  let store = stores.get(descriptor.nativeKey) as NativeSettingStore<T> | undefined;
  if (!store) {
    store = createNativeSettingStore(descriptor);
    stores.set(descriptor.nativeKey, store as NativeSettingStore<unknown>);
  }
  return store;
}

export function resetNativeSettingsForTest(): void {
  for (const store of stores.values()) store.destroy();
  stores.clear();
}

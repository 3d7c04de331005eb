import type { SkanMetadata } from './metadata';

/** Tells the store which ad led to an app's installation. */
export interface AdSkanController {
  startSKAdImpression(metadata: SkanMetadata): void;
  endSKAdImpression(): void;
  showStoreKitProductView(metadata: SkanMetadata): void;
  readonly isAvailable: boolean;
  readonly isStub: boolean;
}

/** A no-op controller: this platform's store needs no attribution calls. */
export const createAdSkanController = (hostModule?: object): AdSkanController => ({
  startSKAdImpression() {},
  endSKAdImpression() {},
  showStoreKitProductView() {},
  isAvailable: false,
  isStub: hostModule === undefined,
});

export const adSkan = createAdSkanController();

type AdSkanCall =
  { kind: 'startImpression' | 'storeKitProductView'; metadata: SkanMetadata } | { kind: 'endImpression' };

/** A stub that records its calls. */
export function createAdSkanStub() {
  const calls: AdSkanCall[] = [];
  return {
    calls,
    startSKAdImpression: (metadata: SkanMetadata) => void calls.push({ kind: 'startImpression', metadata }),
    endSKAdImpression: () => void calls.push({ kind: 'endImpression' }),
    showStoreKitProductView: (metadata: SkanMetadata) =>
      void calls.push({ kind: 'storeKitProductView', metadata }),
  };
}

/** The networks that may attribute installations to this app, as the host knows them. */
export interface HostSkanConfig {
  networks: readonly string[];
  versions: readonly string[];
  sourceAppID?: string;
}

let hostConfig: HostSkanConfig | undefined;

export const getHostSkanConfig = (): HostSkanConfig | undefined => hostConfig;

/** Sets the host's attribution networks and versions. An empty value changes nothing. */
export function setHostSkanConfig(config: Partial<HostSkanConfig> | null | undefined): void {
  const { networks, versions, sourceAppID } = config ?? {};
  if (!Array.isArray(networks) || !Array.isArray(versions) || !networks.length || !versions.length) return;
  hostConfig = { networks: [...networks], versions: [...versions], ...(sourceAppID && { sourceAppID }) };
}

export function __resetHostSkanConfig(): void {
  hostConfig = undefined;
}

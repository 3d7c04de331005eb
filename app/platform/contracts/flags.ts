import type { Subscription } from '../listeners';

/** Describes the experiment configuration in use. */
export interface ActiveConfigInfo {
  env: string;
  /** "none", "bundled", "network", or what else the client in use was installed as. */
  source: string;
  /** Present while start-up hasn't settled which configuration to use. */
  startupPending?: true;
  createdAt?: string;
}

/** Typed flag reads. None fails: a flag that is missing or of another kind reads as the default. */
export interface PlatformFlags {
  getBoolean(name: string, defaultValue: boolean): boolean;
  getString(name: string, defaultValue: string): string;
  getNumeric(name: string, defaultValue: number): number;
  getInteger(name: string, defaultValue: number): number;
  getJSON<T extends object>(name: string, defaultValue: T): T;
  /** Subscribes to changes of the configuration. */
  subscribe?(listener: () => void): Subscription;
  /** Whether the start-up configuration has loaded. */
  isReady?(): boolean;
  getActiveConfigInfo?(): ActiveConfigInfo;
  /** Whether the flag has only its default until the service has named the viewer, by whom it is assigned. */
  awaitsViewer?(name: string): boolean;
}

import type { AnalyticsClient } from './analytics';
import type { ErrorReporter } from './errors';
import type { PlatformFlags } from './flags';
import type { PageLatency } from './latency';
import type { Logger } from './logger';

/** The channel that a build is for. Those named here are internal: "qa" on Android, the others on iOS. */
export type ReleaseTrack = 'qa' | 'Zevra Beta' | 'Zevra Enterprise' | 'Zevra Debug' | (string & {});

/** Facts of the running app and its viewer. */
export interface PlatformSession {
  /**
   * The viewer's id. Absent for guests, and for a while after a login. `useViewerId` tells these two apart: take it for
   * whatever is decided or stored for a viewer.
   */
  userId?: string;
  login?: string;
  isLoggedIn: boolean;
  deviceId: string;
  appSessionId: string;
  languageCode?: string;
  country?: string;
  /** The platform's name. Readers take "android" when it is absent. */
  platform?: string;
  osVersion?: string;
  appVersion?: string;
  appBuild?: string;
  /** Sent by portal pages as their Delegator-Client-ID header. */
  delegatorClientId?: string;
  releaseTrack?: ReleaseTrack;
  colorScheme?: 'dark' | 'light';
}

/**
 * What every screen reads through the platform context. `flags`, `analytics`, `logger` and `errorReporter`
 * keep their identity for the whole run; a change of the session facts gives a new outer value.
 */
export interface PlatformServices {
  flags?: PlatformFlags;
  analytics: AnalyticsClient;
  logger: Logger;
  errorReporter: ErrorReporter;
  latency: PageLatency;
  session: PlatformSession;
}

import { getUniqueID } from './util/random';

/** The ids of one run. Only the device's outlives it. */
export interface SessionIds {
  deviceID: string;
  appSessionID: string;
  pageviewID: string;
  sessionID: string;
}

/** Keeps the given ids, and creates those that are missing or empty. */
export const createSessionIds = (deviceID?: string | null, appSessionID?: string | null): SessionIds => ({
  deviceID: deviceID || getUniqueID(),
  appSessionID: appSessionID || getUniqueID(),
  pageviewID: getUniqueID(),
  sessionID: getUniqueID(),
});

import { getUniqueID } from './util/random';

/** The ids of one run. Only the device's outlives it. */
export interface SessionIds {
  deviceID: string;
  appSessionID: string;
  pageviewID: string;
  sessionID: string;
}

/** Keeps a given id as it is; a missing or empty one is made anew. */
export const createSessionIds = (deviceID?: string | null, appSessionID?: string | null): SessionIds => ({
  deviceID: deviceID || getUniqueID(),
  appSessionID: appSessionID || getUniqueID(),
  pageviewID: getUniqueID(),
  sessionID: getUniqueID(),
});

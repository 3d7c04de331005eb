import { isRecord } from '#app/platform';
import {
  createStorageKey,
  getStorageValue,
  type StorageKey,
  setStorageValue,
  whenStorageHydrated,
} from '#app/storage';

type Marks = Record<string, boolean>;

/** The most polls to remember. Polls last minutes, so older dismissals are of no use. */
const MAX_MARKS = 100;

/** The polls that viewers have dismissed, keyed by the poll's id, two underscores and the viewer's id. */
export const pollDismissalMap = createStorageKey<Marks>('pollDismissalMap', {}, isRecord);
/** The viewers, by id, who turned off the confirmation of a paid vote. */
export const pollVoteAgainOptOuts = createStorageKey<Marks>('pollVoteAgainOptOuts', {}, isRecord);

async function mark(key: StorageKey<Marks>, name: string): Promise<void> {
  await whenStorageHydrated(key);
  const kept = Object.entries(getStorageValue(key)).slice(1 - MAX_MARKS);
  setStorageValue(key, { ...Object.fromEntries(kept), [name]: true });
}

const dismissalName = (pollID: string, viewerId: string | undefined) =>
  `${pollID}__${viewerId || 'anonymous'}`;

export const isPollDismissed = (pollID: string, viewerId: string | undefined): boolean =>
  getStorageValue(pollDismissalMap)[dismissalName(pollID, viewerId)] === true;

export const rememberPollDismissal = (pollID: string, viewerId: string | undefined): void =>
  void mark(pollDismissalMap, dismissalName(pollID, viewerId));

export const getShowVoteAgainDialog = (viewerId: string): boolean =>
  getStorageValue(pollVoteAgainOptOuts)[viewerId] !== true;

export const turnOffVoteAgainDialog = (viewerId: string): void => void mark(pollVoteAgainOptOuts, viewerId);

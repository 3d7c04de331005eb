import { isRecord, withNewest } from '#app/platform';
import { isPollEnded } from '#app/pubsub';
import { changeStorageValue, createStorageKey, getStorageValue, type StorageKey } from '#app/storage';
import type { ChannelPollPayload } from './payload';

type Marks = Record<string, boolean>;

/** The most polls to remember. Polls last minutes, so older dismissals are of no use. */
const MAX_MARKS = 100;

/**
 * The polls that viewers have dismissed, keyed by the poll's id, two underscores and the viewer's id. A dismissed result
 * has a mark of its own, because an open poll that was dismissed returns with its result.
 */
export const pollDismissalMap = createStorageKey<Marks>('pollDismissalMap', {}, isRecord);
/** The viewers, by id, who turned off the confirmation of a paid vote. */
export const pollVoteAgainOptOuts = createStorageKey<Marks>('pollVoteAgainOptOuts', {}, isRecord);

const mark = (key: StorageKey<Marks>, name: string): void =>
  changeStorageValue(key, (marks) => withNewest(marks, name, true, MAX_MARKS));

type DismissablePoll = Pick<ChannelPollPayload, 'pollID' | 'status' | 'currentUserID'>;

const dismissalName = ({ pollID, status, currentUserID }: DismissablePoll) =>
  `${pollID}__${currentUserID || 'anonymous'}${isPollEnded(status) ? '__ended' : ''}`;

export const isPollDismissed = (poll: DismissablePoll): boolean =>
  getStorageValue(pollDismissalMap)[dismissalName(poll)] === true;

export const rememberPollDismissal = (poll: DismissablePoll): void =>
  mark(pollDismissalMap, dismissalName(poll));

export const getShowVoteAgainDialog = (viewerId: string): boolean =>
  getStorageValue(pollVoteAgainOptOuts)[viewerId] !== true;

export const turnOffVoteAgainDialog = (viewerId: string): void => mark(pollVoteAgainOptOuts, viewerId);

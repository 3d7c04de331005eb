/*
 * Keeps two flags for each poll and viewer in the page's storage. Signed-out viewers share one
 * `anonymous` entry. The vote-again flag counts as true unless false was stored, and the dismissed
 * flag counts as false unless true was stored, so a damaged value reads as the default.
 */
import { pageStorage } from '#web/platform';

type ViewerID = string | null | undefined;

const ANONYMOUS = 'anonymous';

/**
 * Changing the form of a key loses the flags already stored under it.
 */
const voteAgainKey = (pollID: string, viewerID: ViewerID, channelID: string) =>
  `pollsVoteAgainDialog__${channelID}_${pollID}_${viewerID || ANONYMOUS}`;

const dismissedKey = (pollID: string, viewerID: ViewerID) =>
  `isPollDismissed_${pollID}_${viewerID || ANONYMOUS}`;

/** Whether the vote-again dialog is still to be offered. */
export const readVoteAgainDialogFlag = (pollID: string, viewerID: ViewerID, channelID: string): boolean =>
  pageStorage.get<unknown>(voteAgainKey(pollID, viewerID, channelID), true) !== false;

export function writeVoteAgainDialogFlag(
  pollID: string,
  viewerID: ViewerID,
  channelID: string,
  value: boolean,
): void {
  pageStorage.set(voteAgainKey(pollID, viewerID, channelID), value);
}

export const readPollDismissedFlag = (pollID: string, viewerID: ViewerID): boolean =>
  pageStorage.get<unknown>(dismissedKey(pollID, viewerID), false) === true;

export function writePollDismissedFlag(pollID: string, viewerID: ViewerID, value: boolean): void {
  pageStorage.set(dismissedKey(pollID, viewerID), value);
}

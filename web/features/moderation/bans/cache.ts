/*
 * Reads the cached ban and strike statuses of a chatter, and brings them up to date after a ban
 * without another request. `writeBan` takes the ban from the mutation's answer, stores it as the
 * ban status, and then converts it to the different shape of the strike status.
 */
import type { ApolloCache } from '@apollo/client';
import { attempt } from '#web/platform';
import { BAN_STATUS_QUERY, type BanStatus, STRIKE_STATUS_QUERY, typed } from './operations';

/** The cached response of the ban status query, or null. */
export const readChatRoomBanStatus = (cache: ApolloCache, channelID: string, targetUserID: string) =>
  attempt(() => cache.readQuery({ query: BAN_STATUS_QUERY, variables: { channelID, targetUserID } }), null);

/** The cached response of the strike status query, or null. */
export const readChatModeratorStrikeStatus = (cache: ApolloCache, channelID: string, targetUserID: string) =>
  attempt(
    () => cache.readQuery({ query: STRIKE_STATUS_QUERY, variables: { channelID, targetUserID } }),
    null,
  );

/**
 * Returns both details, one of them null, so that spreading the result over an older status also
 * clears the kind that no longer applies.
 */
function strikeDetailsOf({ isPermanent, createdAt, expiresAt, reason, moderator }: BanStatus) {
  if (isPermanent) {
    return {
      banDetails: typed('ChatBanDetails', { createdAt, reason, bannedBy: moderator }),
      timeoutDetails: null,
    };
  }
  // Counted from now and not from `createdAt`: an end ten minutes ahead gives about 600,000.
  const expiresInMs = Date.parse(expiresAt ?? '') - Date.now();
  const timeout = { createdAt, expiresAt, expiresInMs, reason, timedOutBy: moderator };
  return { banDetails: null, timeoutDetails: typed('ChatTimeoutDetails', timeout) };
}

/** Writes a ban into the chatter's ban status and strike status, as far as the page has queried them. */
export function writeBan(cache: ApolloCache, channelID: string, ban: BanStatus | null | undefined): void {
  const targetUserID = ban?.bannedUser?.id;
  // A refused ban has no `ban` record, so nothing is written.
  if (!targetUserID) return;
  const variables = { channelID, targetUserID };

  const banStatus = readChatRoomBanStatus(cache, channelID, targetUserID);
  if (!banStatus) return;
  const chatRoomBanStatus = typed('ChatRoomBanStatus', ban);
  cache.writeQuery({ query: BAN_STATUS_QUERY, variables, data: { ...banStatus, chatRoomBanStatus } });

  const strikes = readChatModeratorStrikeStatus(cache, channelID, targetUserID)?.chatModeratorStrikeStatus;
  if (!strikes) return;
  // The old status goes first in the spread, so its `id` and `warningDetails` are kept while the
  // details and the user are replaced.
  const chatModeratorStrikeStatus = { ...strikes, ...strikeDetailsOf(ban), moderatedUser: ban.bannedUser };
  cache.writeQuery({ query: STRIKE_STATUS_QUERY, variables, data: { chatModeratorStrikeStatus } });
}

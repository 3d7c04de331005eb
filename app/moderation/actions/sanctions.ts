import type { ApolloClient } from '@apollo/client';
import {
  BAN_USER_FROM_CHAT_ROOM_MUTATION,
  buildStrikeStatusAfterAction,
  DELETE_CHAT_MESSAGE_MUTATION,
  foldStrikeStatus,
  payloadOf,
  type StrikeAction,
  UNBAN_USER_FROM_CHAT_ROOM_MUTATION,
} from '../operations';

// The requests behind commands, the message menu and the viewer card. None rejects, shows a notice or sends analytics.

export interface SanctionTarget {
  channelID: string;
  login: string;
  /** The user's id; defaults to the one in the response. */
  userID?: string;
}

export type SanctionOutcome =
  | { isDone: true; targetUserID: string | undefined; targetLogin: string }
  /** `code` is null when the response has no payload, or when the request failed with `error`. */
  | { isDone: false; code: string | null; error?: unknown };

const FAILED: SanctionOutcome = { isDone: false, code: null };

function writeStrike(
  { cache }: ApolloClient,
  action: StrikeAction,
  { channelID, userID: targetUserID }: SanctionTarget,
  times?: { createdAt?: string | null; expiresAt?: string | null } | null,
): void {
  if (!targetUserID) return;
  const pair = { channelID, targetUserID };
  foldStrikeStatus(cache, pair, (cached) =>
    buildStrikeStatusAfterAction(action, { ...times, ...pair }, cached),
  );
}

/** Bans a chatter and updates their cached strike status. With `expiresIn`, such as "600s", it is a timeout. */
export async function banChatter(
  client: ApolloClient,
  { expiresIn, reason, ...target }: SanctionTarget & { expiresIn?: string; reason?: string },
): Promise<SanctionOutcome> {
  const input = {
    channelID: target.channelID,
    bannedUserLogin: target.login,
    ...(expiresIn !== undefined && { expiresIn }),
    ...(reason && { reason }),
  };
  try {
    const { data } = await client.mutate({
      mutation: BAN_USER_FROM_CHAT_ROOM_MUTATION,
      variables: { input },
    });
    const payload = data?.banUserFromChatRoom;
    if (!payload) return FAILED;
    if (payload.error?.code) return { isDone: false, code: payload.error.code };
    const userID = target.userID || payload.ban?.bannedUser?.id;
    writeStrike(client, expiresIn === undefined ? 'ban' : 'timeout', { ...target, userID }, payload.ban);
    return {
      isDone: true,
      targetUserID: userID,
      targetLogin: payload.ban?.bannedUser?.login ?? target.login,
    };
  } catch (error) {
    return { isDone: false, code: null, error };
  }
}

/** Lifts a ban or a timeout and updates the chatter's cached strike status. */
export async function unbanChatter(client: ApolloClient, target: SanctionTarget): Promise<SanctionOutcome> {
  const variables = { input: { channelID: target.channelID, bannedUserLogin: target.login } };
  try {
    const { data } = await client.mutate({ mutation: UNBAN_USER_FROM_CHAT_ROOM_MUTATION, variables });
    const payload = data?.unbanUserFromChatRoom;
    if (!payload) return FAILED;
    const code = payload.error?.code;
    const userID = target.userID || payload.ban?.bannedUser?.id;
    // TARGET_NOT_BANNED: the cached strike is stale, as it has expired or another moderator lifted it.
    if (!code || code === 'TARGET_NOT_BANNED') writeStrike(client, 'unban', { ...target, userID });
    if (code) return { isDone: false, code };
    return {
      isDone: true,
      targetUserID: userID,
      targetLogin: payload.ban?.bannedUser?.login ?? target.login,
    };
  } catch (error) {
    return { isDone: false, code: null, error };
  }
}

/** Resolves with the response code, or null when the request failed or the response has none. */
export async function deleteChatMessage(
  client: ApolloClient,
  input: { channelID: string; messageID: string },
): Promise<string | null> {
  const request = client.mutate({ mutation: DELETE_CHAT_MESSAGE_MUTATION, variables: { input } });
  return (await payloadOf(request, 'deleteChatMessage'))?.responseCode || null;
}

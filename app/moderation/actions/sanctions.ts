import type { ApolloCache, ApolloClient } from '@apollo/client';
import { querySaved, showInCache } from '#app/graphql';
import { clock, noop, type SaveOutcome, saveLatest } from '#app/platform';
import {
  BAN_USER_FROM_CHAT_ROOM_MUTATION,
  buildStrikeStatusAfterAction,
  CHAT_MODERATOR_STRIKE_STATUS_QUERY,
  CHAT_USER_ID_QUERY,
  CHAT_USER_LOGIN_QUERY,
  DELETE_CHAT_MESSAGE_MUTATION,
  foldStrikeStatus,
  type StrikeAction,
  UNBAN_USER_FROM_CHAT_ROOM_MUTATION,
} from '../operations';

// The requests behind commands, the message menu and the viewer card. None rejects, shows a notice or sends analytics.

export interface SanctionTarget {
  channelID: string;
  /** The login that the viewer typed, or read in chat. */
  login: string;
  /** The user's id; defaults to the one in the response. The sanction is about them, whatever their login is now. */
  userID?: string;
}

/** The payload is whom the sanction is about. The id is missing if neither the caller nor the response has it. */
export type SanctionOutcome = SaveOutcome<{ id: string | undefined; login: string }>;

interface Sanction {
  action: StrikeAction;
  /** What the sanction consists of, when it isn't only the action. */
  details?: object;
  unchangedCode: string;
  /** Gets the login that the user has now. */
  send(login: string): Promise<SanctionPayload | null | undefined>;
}

interface SanctionPayload {
  error?: { code?: string | null } | null;
  ban?: {
    createdAt?: string | null;
    expiresAt?: string | null;
    bannedUser?: { id: string; login?: string | null } | null;
  } | null;
}

function writeStrike(
  cache: ApolloCache,
  action: StrikeAction,
  pair: { channelID: string; targetUserID: string },
  ban?: SanctionPayload['ban'],
): void {
  foldStrikeStatus(cache, pair, (cached) =>
    buildStrikeStatusAfterAction(action, { ...ban, ...pair }, cached),
  );
}

/**
 * Calls `send` with the user's present login. A line keeps the one that its author had, which may be somebody else's by
 * now.
 */
async function sendByLogin(
  client: ApolloClient,
  { login, userID }: SanctionTarget,
  send: Sanction['send'],
): Promise<SanctionPayload | null | undefined> {
  if (!userID) return send(login);
  const { data } = await client.query({
    query: CHAT_USER_LOGIN_QUERY,
    variables: { id: userID },
    fetchPolicy: 'network-only',
  });
  return data?.user?.login ? send(data.user.login) : { error: { code: 'TARGET_NOT_FOUND' } };
}

/** Sends a sanction, and updates the chatter's cached strike. The sanctions on one chatter are sent in their order. */
async function sanction(
  client: ApolloClient,
  target: SanctionTarget,
  { action, details, unchangedCode, send }: Sanction,
): Promise<SanctionOutcome> {
  const { channelID, login, userID: knownID } = target;
  const outcome = await saveLatest({
    subject: `sanction/${channelID}/${login.toLowerCase()}`,
    value: action + JSON.stringify(details ?? ''),
    show: knownID
      ? () => showInCache(client, (cache) => writeStrike(cache, action, { channelID, targetUserID: knownID }))
      : undefined,
    send: () => sendByLogin(client, target, send),
    unchangedCode,
  });
  // "Not banned" means that the cached strike is stale: it has expired, or another moderator has lifted it.
  const isLifted = outcome.status === 'refused' && outcome.code === 'TARGET_NOT_BANNED';
  if (outcome.status !== 'done' && !isLifted) return outcome as SanctionOutcome;

  const ban = outcome.payload?.ban;
  const targetUserID = knownID || ban?.bannedUser?.id;
  if (targetUserID) {
    const variables = { channelID, targetUserID };
    writeStrike(client.cache, action, variables, ban);
    // Another moderator may have acted before a late response, which says nothing about that.
    if (knownID)
      void querySaved(client, { query: CHAT_MODERATOR_STRIKE_STATUS_QUERY, variables }).catch(noop);
  }
  return { ...outcome, payload: { id: targetUserID, login: ban?.bannedUser?.login ?? login } };
}

/** Asks the service which ban, timeout and warning the chatter has. */
export async function readStrikes(client: ApolloClient, { channelID, login, userID }: SanctionTarget) {
  const targetUserID =
    userID || (await client.query({ query: CHAT_USER_ID_QUERY, variables: { login } })).data?.user?.id;
  if (!targetUserID) return null;
  const variables = { channelID, targetUserID };
  const strikes = await querySaved(client, { query: CHAT_MODERATOR_STRIKE_STATUS_QUERY, variables });
  return strikes?.chatModeratorStrikeStatus;
}

/** Asks the service whether it has timed out the chatter since then. */
async function isTimedOutSince(client: ApolloClient, target: SanctionTarget, time: number): Promise<boolean> {
  const timeout = (await readStrikes(client, target))?.timeoutDetails;
  if (!timeout?.createdAt || !timeout.expiresAt || timeout.expiresInMs == null) return false;
  // The phone's clock may differ from the service's, so both sides of the comparison are durations.
  const ageMs = Date.parse(timeout.expiresAt) - Date.parse(timeout.createdAt) - timeout.expiresInMs;
  return ageMs <= clock().now() - time;
}

/** Bans a chatter and updates their cached strike status. With `expiresIn`, such as "600s", it is a timeout. */
export function banChatter(
  client: ApolloClient,
  { expiresIn, reason, ...target }: SanctionTarget & { expiresIn?: string; reason?: string },
): Promise<SanctionOutcome> {
  const details = { ...(expiresIn !== undefined && { expiresIn }), ...(reason && { reason }) };
  let sentAt: number | undefined;
  return sanction(client, target, {
    action: expiresIn === undefined ? 'ban' : 'timeout',
    details,
    unchangedCode: 'TARGET_ALREADY_BANNED',
    async send(bannedUserLogin) {
      // After a lost response. Chat would announce a second timeout too.
      if (sentAt !== undefined && expiresIn !== undefined && (await isTimedOutSince(client, target, sentAt)))
        return {};
      sentAt ??= clock().now();
      const { data } = await client.mutate({
        mutation: BAN_USER_FROM_CHAT_ROOM_MUTATION,
        variables: { input: { channelID: target.channelID, bannedUserLogin, ...details } },
      });
      return data?.banUserFromChatRoom;
    },
  });
}

/** Lifts a ban or a timeout and updates the chatter's cached strike status. */
export function unbanChatter(client: ApolloClient, target: SanctionTarget): Promise<SanctionOutcome> {
  return sanction(client, target, {
    action: 'unban',
    unchangedCode: 'TARGET_NOT_BANNED',
    async send(bannedUserLogin) {
      const { data } = await client.mutate({
        mutation: UNBAN_USER_FROM_CHAT_ROOM_MUTATION,
        variables: { input: { channelID: target.channelID, bannedUserLogin } },
      });
      return data?.unbanUserFromChatRoom;
    },
  });
}

/** Deletes a chat message. The payload's response code tells a deletion from a refusal. */
export const deleteChatMessage = (
  client: ApolloClient,
  input: { channelID: string; messageID: string },
): Promise<SaveOutcome<{ responseCode: string }>> =>
  saveLatest({
    subject: `delete-message/${input.messageID}`,
    value: 'deleted',
    async send() {
      const { data } = await client.mutate({ mutation: DELETE_CHAT_MESSAGE_MUTATION, variables: { input } });
      const responseCode = data?.deleteChatMessage?.responseCode;
      return responseCode ? { responseCode, error: null } : null;
    },
  });

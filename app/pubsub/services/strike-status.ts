import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { clock, parseTime, toServiceTimeText } from '#app/platform';
import type { UserModerationAction } from '../topics';
import { cacheRecord } from './cache-record';

export const CURRENT_USER_STRIKE_STATUS_QUERY = graphql(`
  query CurrentUserStrikeStatus($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      self {
        chatModeratorStrikeStatus {
          id
          banDetails {
            id
            createdAt
            reason
          }
          timeoutDetails {
            id
            expiresAt
            expiresInMs
            reason
          }
          warningDetails {
            id
            reason
            chatRulesCited
          }
        }
      }
    }
  }
`);

export const CHAT_ROOM_BAN_STATUS_QUERY = graphql(`
  query ChatRoomBanStatus($channelID: ID!, $userID: ID!) {
    chatRoomBanStatus(channelID: $channelID, userID: $userID) {
      createdAt
      expiresAt
      isPermanent
    }
  }
`);

export type CurrentUserStrikeStatus = DocumentType<typeof CURRENT_USER_STRIKE_STATUS_QUERY>;
type Answer = CurrentUserStrikeStatus | null | undefined;
type Strikes = NonNullable<
  NonNullable<NonNullable<CurrentUserStrikeStatus['channel']>['self']>['chatModeratorStrikeStatus']
>;

const strikesOf = (answer: Answer): Strikes | null | undefined =>
  answer?.channel?.self?.chatModeratorStrikeStatus;

/** The viewer's strikes after one action; null when the action doesn't affect them. */
function strikesAfter(
  strikes: Strikes,
  action: UserModerationAction,
  channelID: string,
  now: number,
): Strikes | null {
  const { strikeID, reason } = action;
  switch (action.action) {
    case 'ban':
      return {
        ...strikes,
        banDetails: cacheRecord('ChatBanDetails', {
          id: strikeID ?? strikes.banDetails?.id ?? channelID,
          createdAt: toServiceTimeText(now),
          reason: reason || null,
        }),
      };
    case 'unban':
      return { ...strikes, banDetails: null, timeoutDetails: null };
    case 'timeout':
      return {
        ...strikes,
        timeoutDetails: cacheRecord('ChatTimeoutDetails', {
          id: strikeID ?? strikes.timeoutDetails?.id ?? channelID,
          expiresAt: null,
          expiresInMs: action.expiresInMs,
          reason,
        }),
      };
    case 'untimeout':
      return { ...strikes, timeoutDetails: null };
    case 'warn':
      return {
        ...strikes,
        warningDetails: cacheRecord('ChatWarningDetails', {
          // The service always has an id here; a pushed warning may come without.
          id: (strikeID ?? strikes.warningDetails?.id ?? null) as string,
          reason: reason || null,
          chatRulesCited: action.chatRulesCited,
        }),
      };
    case 'acknowledge_warning':
      return { ...strikes, warningDetails: null };
    default:
      return null;
  }
}

/**
 * Applies a pushed action against the viewer to the cached result, without a refetch. Returns the same object
 * when nothing changes.
 */
export function foldCurrentUserModAction<T extends Answer>(
  answer: T,
  action: UserModerationAction,
  channelID: string | null | undefined,
  now = clock().now(),
): T | CurrentUserStrikeStatus {
  if (!channelID || action.channelID !== channelID) return answer;
  const before =
    strikesOf(answer) ??
    cacheRecord('ChatModeratorStrikeStatus', {
      id: channelID,
      banDetails: null,
      timeoutDetails: null,
      warningDetails: null,
    });
  const strikes = strikesAfter(before, action, channelID, now);
  if (!strikes) return answer;
  const { id = channelID, self, ...channel } = answer?.channel ?? {};
  return {
    ...answer,
    channel: cacheRecord('User', {
      ...channel,
      id,
      self: cacheRecord('UserSelfConnection', { ...self, chatModeratorStrikeStatus: strikes }),
    }),
  };
}

/**
 * Whether a pushed strike may have replaced another one. A user has a ban or a timeout, never both, but the message doesn't
 * say what it replaces. Who knew of the other one then asks the service which of them stands.
 */
export const mayReplaceStrike = (
  action: UserModerationAction['action'],
  known: { isBanned: boolean; isTimedOut?: boolean },
): boolean => (action === 'timeout' && known.isBanned) || (action === 'ban' && known.isTimedOut === true);

/** Whether a pushed timeout doesn't tell its length. Only the service then knows when it ends. */
export const isOpenTimeout = ({ action, expiresInMs }: UserModerationAction): boolean =>
  action === 'timeout' && expiresInMs === null;

export const isViewerBanned = (answer: Answer): boolean => Boolean(strikesOf(answer)?.banDetails);
export const isViewerTimedOut = (answer: Answer): boolean =>
  (strikesOf(answer)?.timeoutDetails?.expiresInMs ?? 0) > 0;
export const isViewerWarned = (answer: Answer): boolean => Boolean(viewerWarning(answer));
export const viewerWarning = (answer: Answer) => strikesOf(answer)?.warningDetails ?? null;

export const viewerBanCreatedAtMs = (answer: Answer): number | null =>
  parseTime(strikesOf(answer)?.banDetails?.createdAt);
export const viewerTimeoutExpiresAtMs = (answer: Answer): number | null =>
  parseTime(strikesOf(answer)?.timeoutDetails?.expiresAt);

/** The timeout's remaining seconds as of the response; the caller counts down from when it arrived. */
export function viewerTimeoutSecondsRemaining(answer: Answer, now = clock().now()): number {
  const timeout = strikesOf(answer)?.timeoutDetails;
  const leftMs = timeout?.expiresInMs ?? (parseTime(timeout?.expiresAt) ?? now) - now;
  return Math.max(0, Math.ceil(leftMs / 1000));
}

/** A number that rises each time the viewer is banned, as a key for what must be recreated after a ban. */
export function useViewerBanRemint(channelLogin: string, enabled: boolean): number {
  const { data } = useQuery(CURRENT_USER_STRIKE_STATUS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
    skip: !enabled || channelLogin === '',
  });
  const [held, setHeld] = useState({ channelLogin, isBanned: false, generation: 0 });
  let current = held;
  if (held.channelLogin !== channelLogin) {
    current = { channelLogin, isBanned: false, generation: held.generation };
  } else if (data && isViewerBanned(data) !== held.isBanned) {
    const isBanned = !held.isBanned;
    current = { channelLogin, isBanned, generation: held.generation + (isBanned ? 1 : 0) };
  }
  if (current !== held) setHeld(current);
  return current.generation;
}

export const isViewerChatBanned = (
  answer: DocumentType<typeof CHAT_ROOM_BAN_STATUS_QUERY> | null | undefined,
): boolean => Boolean(answer?.chatRoomBanStatus);

/** Whether the viewer is banned; true until the query resolves. A failed query counts as not banned. */
export function useViewerChatBanned(channelID: string | null | undefined, userID?: string | null): boolean {
  const { data, loading, error } = useQuery(CHAT_ROOM_BAN_STATUS_QUERY, {
    variables: { channelID: channelID ?? '', userID: userID ?? '' },
    fetchPolicy: 'cache-first',
    skip: !channelID || !userID,
  });
  return isViewerChatBanned(data) || (!error && (loading || !data));
}

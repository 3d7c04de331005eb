import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { moderationActionsStrikeStatus, type StrikeStatusMessage, usePubsubTopicOptional } from '#app/pubsub';

/** A chatter's ban, timeout and warning in a channel, as its moderators see them. */
export const CHAT_MODERATOR_STRIKE_STATUS_QUERY = graphql(`
  query ChatModeratorStrikeStatus($targetUserID: ID!, $channelID: ID!) {
    chatModeratorStrikeStatus(channelID: $channelID, userID: $targetUserID) {
      id
      moderatedUser {
        id
      }
      roomOwner {
        id
      }
      banDetails {
        id
        bannedBy {
          id
        }
        createdAt
        reason
      }
      timeoutDetails {
        id
        timedOutBy {
          id
        }
        createdAt
        expiresAt
        expiresInMs
        reason
      }
      warningDetails {
        id
        warnedBy {
          id
        }
        createdAt
        reason
        chatRulesCited
      }
    }
  }
`);

type Answer = DocumentType<typeof CHAT_MODERATOR_STRIKE_STATUS_QUERY>;
export type ChatModeratorStrikeStatus = NonNullable<Answer['chatModeratorStrikeStatus']>;
type Cached = ChatModeratorStrikeStatus | null | undefined;

/** Adds the `__typename` that the cache needs on a hand-built record. */
const record = <T extends object>(__typename: string, fields: T): T => ({ __typename, ...fields });
const userOf = (id: string) => record('User', { id });
const toTime = (ms: number) => new Date(ms).toISOString();

const emptyStatus = (channelID: string, targetUserID: string): ChatModeratorStrikeStatus =>
  record('ChatModeratorStrikeStatus', {
    id: `${channelID};${targetUserID}`,
    moderatedUser: userOf(targetUserID),
    roomOwner: null,
    banDetails: null,
    timeoutDetails: null,
    warningDetails: null,
  });

export type StrikeAction = 'ban' | 'timeout' | 'unban';

export interface StrikeFacts {
  channelID: string;
  targetUserID: string;
  createdAt?: string | null;
  expiresAt?: string | null;
}

/** The status after the viewer's own action. An untimeout is an unban. */
export function buildStrikeStatusAfterAction(
  action: StrikeAction,
  { channelID, targetUserID, createdAt, expiresAt }: StrikeFacts,
  cached: Cached,
): ChatModeratorStrikeStatus {
  const status = {
    ...(cached ?? emptyStatus(channelID, targetUserID)),
    banDetails: null,
    timeoutDetails: null,
  };
  if (action === 'unban') return status;
  const now = toTime(clock().now());
  const strike = { createdAt: createdAt ?? now, reason: '' };
  if (action === 'ban') {
    const banDetails = record('ChatBanDetails', { id: `ban-${now}`, bannedBy: null, ...strike });
    return { ...status, banDetails };
  }
  const lengthMs = createdAt && expiresAt ? Date.parse(expiresAt) - Date.parse(createdAt) : Number.NaN;
  const timeoutDetails = record('ChatTimeoutDetails', {
    id: `timeout-${now}`,
    timedOutBy: null,
    expiresAt: expiresAt ?? null,
    expiresInMs: Number.isNaN(lengthMs) ? null : lengthMs,
    ...strike,
  });
  return { ...status, timeoutDetails };
}

/** The status after what any moderator did; null for an action that leaves it as it is. */
export function updateStrikeStatusFromModerationAction(
  { actionType, id, targetUserID, moderatorUserID, args }: StrikeStatusMessage,
  channelID: string,
  cached: Cached,
): ChatModeratorStrikeStatus | null {
  const before: ChatModeratorStrikeStatus = {
    ...emptyStatus(channelID, targetUserID),
    moderatedUser: null,
    ...cached,
  };
  const [, second, third, ...rest] = args;
  const now = clock().now();
  const moderator = userOf(moderatorUserID);
  const strike = { id, createdAt: toTime(now) };
  const moderatedUser = userOf(targetUserID);
  switch (actionType) {
    case 'unban':
      return { ...before, banDetails: null, timeoutDetails: null };
    case 'untimeout':
      return { ...before, timeoutDetails: null };
    case 'acknowledge_warning':
      return { ...before, warningDetails: null };
    case 'ban': {
      const reason = second ?? '';
      const banDetails = record('ChatBanDetails', { ...strike, bannedBy: moderator, reason });
      return { ...before, moderatedUser, banDetails };
    }
    case 'timeout': {
      const lengthMs = Number(second) * 1000;
      const isKnown = Number.isFinite(lengthMs);
      const timeoutDetails = record('ChatTimeoutDetails', {
        ...strike,
        timedOutBy: moderator,
        expiresAt: isKnown ? toTime(now + lengthMs) : null,
        expiresInMs: isKnown ? lengthMs : null,
        reason: third ?? '',
      });
      return { ...before, moderatedUser, timeoutDetails };
    }
    case 'warn': {
      const chatRulesCited = third === undefined ? [] : [third, ...rest];
      const reason = second ?? '';
      const warning = { ...strike, warnedBy: moderator, reason, chatRulesCited };
      return { ...before, moderatedUser, warningDetails: record('ChatWarningDetails', warning) };
    }
    default:
      return null;
  }
}

type Fold = (status: Cached) => ChatModeratorStrikeStatus | null;

export interface StrikeStatusWriter {
  writeStrikeStatus(
    action: StrikeAction,
    target: { id: string },
    ban?: { createdAt?: string | null; expiresAt?: string | null } | null,
  ): void;
}

/** Keeps a chatter's cached status in sync with moderation actions, including the viewer's own. */
export function useLiveStrikeStatus({
  channelID,
  targetUserID,
  currentUserID,
  canViewStrikeStatus,
}: {
  channelID: string | null | undefined;
  targetUserID: string | null | undefined;
  currentUserID: string | null | undefined;
  canViewStrikeStatus: boolean;
}): StrikeStatusWriter {
  const { cache } = useApolloClient();
  const fold = useCallback(
    (targetUserID: string, change: Fold) => {
      if (!channelID) return;
      const query = CHAT_MODERATOR_STRIKE_STATUS_QUERY;
      const variables = { channelID, targetUserID };
      const cached = cache.readQuery({ query, variables })?.chatModeratorStrikeStatus;
      const status = change(cached);
      if (status) cache.writeQuery({ query, variables, data: { chatModeratorStrikeStatus: status } });
    },
    [cache, channelID],
  );
  usePubsubTopicOptional(
    moderationActionsStrikeStatus(
      canViewStrikeStatus ? currentUserID : null,
      canViewStrikeStatus ? channelID : null,
    ),
    (message) => {
      if (!channelID || !targetUserID || message.targetUserID !== targetUserID) return;
      fold(targetUserID, (status) => updateStrikeStatusFromModerationAction(message, channelID, status));
    },
  );
  const writeStrikeStatus = useCallback<StrikeStatusWriter['writeStrikeStatus']>(
    (action, { id }, ban) => {
      if (!channelID) return;
      const facts = { channelID, targetUserID: id, createdAt: ban?.createdAt, expiresAt: ban?.expiresAt };
      fold(id, (status) => buildStrikeStatusAfterAction(action, facts, status));
    },
    [fold, channelID],
  );
  return { writeStrikeStatus };
}

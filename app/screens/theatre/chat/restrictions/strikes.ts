import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import {
  clock,
  parseTime,
  toPhoneTimeText,
  useDeadline,
  useKeyedState,
  useLatestRef,
  type ViewerId,
} from '#app/platform';
import {
  activeSharedChatParticipantIDs,
  CURRENT_USER_STRIKE_STATUS_QUERY,
  type CurrentUserStrikeStatus,
  chatRoomsUser,
  foldCurrentUserModAction,
  isOpenTimeout,
  mayReplaceStrike,
  SHARED_CHAT_SESSION_QUERY,
  type UserModerationAction,
  usePushedFact,
} from '#app/pubsub';
import type { ActiveStrike } from './gate';

type Maybe<T> = T | null | undefined;

interface StrikeDetails {
  banDetails?: Maybe<{ id: string; createdAt?: Maybe<string>; reason?: Maybe<string> }>;
  warningDetails?: Maybe<{ id: string; reason?: Maybe<string>; chatRulesCited?: Maybe<string[]> }>;
  timeoutDetails?: Maybe<{
    id: string;
    expiresAt?: Maybe<string>;
    expiresInMs?: Maybe<number>;
    reason?: Maybe<string>;
  }>;
}

/** The most severe active strike. A timeout's remainder counts from when it was received. */
function strikeOf(
  details: Maybe<StrikeDetails>,
  channelID: string,
  toldAtMs: number,
  channelName?: string,
): ActiveStrike | null {
  const { banDetails: ban, warningDetails: warning, timeoutDetails: timeout } = details ?? {};
  const found = ban ?? warning ?? timeout;
  if (!found) return null;
  const strike = {
    id: found.id,
    reason: found.reason || null,
    channelID,
    channelName,
    chatRulesCited: [],
    createdAtMs: parseTime(ban?.createdAt),
    endsAtMs: null,
  };
  if (ban) return { ...strike, type: 'ban' };
  if (warning) return { ...strike, type: 'warning', chatRulesCited: warning.chatRulesCited ?? [] };
  const endsAtMs = parseTime(toPhoneTimeText(timeout?.expiresAt)) ?? toldAtMs + (timeout?.expiresInMs ?? 0);
  return { ...strike, type: 'timeout', endsAtMs };
}

/** When the value arrived; stable while the value is the same. */
function useArrival(value: unknown): number {
  const [held, setHeld] = useState(() => ({ value, atMs: clock().now() }));
  if (held.value === value) return held.atMs;
  const next = { value, atMs: clock().now() };
  setHeld(next);
  return next.atMs;
}

interface StrikeWatch {
  channelLogin: string;
  channelID: string | null | undefined;
  currentUserID: ViewerId;
  enabled: boolean;
}

/** Applies an action to the cached strikes of the viewer. An action of another channel changes nothing. */
function useFoldStrikeAction({ channelLogin, channelID }: Pick<StrikeWatch, 'channelLogin' | 'channelID'>) {
  const { cache } = useApolloClient();
  return useMemo(
    () => (action: UserModerationAction) => {
      cache.updateQuery(
        { query: CURRENT_USER_STRIKE_STATUS_QUERY, variables: { channelLogin } },
        (cached): CurrentUserStrikeStatus | undefined => {
          const folded = foldCurrentUserModAction(cached, action, channelID);
          return folded && folded !== cached ? folded : undefined;
        },
      );
    },
    [cache, channelLogin, channelID],
  );
}

/** Builds an action locally, ahead of the push message. */
export const ownAction = (
  action: UserModerationAction['action'],
  channelID: string,
  targetID: string,
): UserModerationAction => ({
  type: 'user_moderation_action',
  action,
  channelID,
  targetID,
  expiresInMs: null,
  reason: null,
  chatRulesCited: null,
  strikeID: null,
});

/** Applies actions at once, and again after a response that was in flight, which may predate them. */
function useFoldAcrossLoad(watch: StrikeWatch, isLoading: boolean) {
  const fold = useFoldStrikeAction(watch);
  const isLoadingRef = useLatestRef(isLoading);
  const pending = useRef<UserModerationAction[]>([]);
  useEffect(() => {
    if (isLoading) return;
    for (const action of pending.current.splice(0)) {
      if (action.targetID === watch.currentUserID) fold(action);
    }
  }, [isLoading, fold, watch.currentUserID]);
  return useCallback(
    (action: UserModerationAction) => {
      if (isLoadingRef.current || pending.current.length > 0) pending.current.push(action);
      fold(action);
    },
    [fold, isLoadingRef],
  );
}

/** The viewer's strike in this channel. A timeout expires locally. */
export function useOwnStrike(watch: StrikeWatch) {
  const { channelLogin, channelID, currentUserID, enabled } = watch;
  const query = useQuery(CURRENT_USER_STRIKE_STATUS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
    skip: !enabled || channelLogin === '',
  });
  const { data, error, loading } = query;
  // Stays, so that the viewer is told once, however often the request is repeated.
  const [hasFailed, setFailed] = useKeyedState(channelLogin, false);
  if (error && !data && !hasFailed) setFailed(true);
  const details = enabled ? data?.channel?.self?.chatModeratorStrikeStatus : null;
  const toldAtMs = useArrival(details?.timeoutDetails);
  const strike = useMemo(() => strikeOf(details, channelID ?? '', toldAtMs), [details, channelID, toldAtMs]);
  const fold = useFoldAcrossLoad(watch, loading);
  const timeout = strikeOf({ timeoutDetails: details?.timeoutDetails }, '', toldAtMs);
  useDeadline(channelID ? timeout?.endsAtMs : null, () => {
    if (channelID) fold(ownAction('untimeout', channelID, currentUserID ?? ''));
  });
  return { strike, fold, query, hasFailed };
}

// Channels that share their chats share their bans too.

export const SHARED_CHAT_MODERATOR_STRIKES_QUERY = graphql(`
  query SharedChatModeratorStrikes($channelIDs: [ID!]!) {
    users(ids: $channelIDs) {
      id
      displayName
      login
      self {
        chatModeratorStrikeStatus {
          id
          banDetails {
            id
            reason
          }
          warningDetails {
            id
            reason
            chatRulesCited
          }
          timeoutDetails {
            id
            expiresInMs
            reason
          }
        }
      }
    }
  }
`);

type SharedStrikes = DocumentType<typeof SHARED_CHAT_MODERATOR_STRIKES_QUERY>;

/** Moderator actions since the query's response, by channel id. */
export type SharedStrikeOverrides = ReadonlyMap<
  string,
  readonly { action: UserModerationAction; atMs: number }[]
>;

const NO_OVERRIDES: SharedStrikeOverrides = new Map();

export const foldModAction = (
  overrides: SharedStrikeOverrides,
  action: UserModerationAction,
): SharedStrikeOverrides =>
  new Map(overrides).set(action.channelID, [
    ...(overrides.get(action.channelID) ?? []),
    { action, atMs: clock().now() },
  ]);

/** A participant channel with the viewer's strikes there, and when they were received. */
interface ParticipantStrikes extends StrikeDetails {
  channelID: string;
  channelName: string;
  toldAtMs: number;
}

export function mergeLiveOverrides(
  answer: Maybe<SharedStrikes>,
  overrides: SharedStrikeOverrides,
  answeredAtMs: number,
): ParticipantStrikes[] {
  return (answer?.users ?? []).flatMap((user) => {
    if (!user) return [];
    const actions = overrides.get(user.id) ?? [];
    let folded: CurrentUserStrikeStatus = { channel: user as CurrentUserStrikeStatus['channel'] };
    for (const { action, atMs } of actions) folded = foldCurrentUserModAction(folded, action, user.id, atMs);
    return {
      ...folded.channel?.self?.chatModeratorStrikeStatus,
      channelID: user.id,
      channelName: user.displayName || user.login || '',
      toldAtMs: actions.findLast(({ action }) => action.action === 'timeout')?.atMs ?? answeredAtMs,
    };
  });
}

const WEIGHTS = { ban: 0, warning: 1, timeout: 2 };

/** The viewer's strike in another channel of the shared chat. Expired timeouts are ignored. */
export function getSharedChatChannelStrikesStatus(
  participants: readonly ParticipantStrikes[],
  channelID: string,
  nowMs = clock().now(),
): ActiveStrike | null {
  const strikes = participants
    .filter((participant) => participant.channelID !== channelID)
    .flatMap((participant) => {
      const { toldAtMs, channelName } = participant;
      return strikeOf(participant, participant.channelID, toldAtMs, channelName) ?? [];
    })
    .filter(({ endsAtMs }) => endsAtMs === null || endsAtMs > nowMs);
  return strikes.sort((a, b) => WEIGHTS[a.type] - WEIGHTS[b.type])[0] ?? null;
}

export function useSharedChatStrike(
  channelID: string | null | undefined,
  currentUserID: ViewerId,
  enabled: boolean,
  fetchNow = true,
) {
  const session = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !enabled || !channelID || !fetchNow,
  });
  const participants = activeSharedChatParticipantIDs(session.data) ?? [];
  const inSharedChat = participants.length > 1 && participants.includes(channelID ?? '');
  const isActive = enabled && Boolean(currentUserID) && inSharedChat;
  // The service may name them in another order each time.
  const participantKey = [...participants].sort().join(',');
  const channelIDs = useMemo(() => participantKey.split(',').filter(Boolean), [participantKey]);
  const strikes = useQuery(SHARED_CHAT_MODERATOR_STRIKES_QUERY, {
    variables: { channelIDs },
    fetchPolicy: 'cache-and-network',
    skip: !isActive || !fetchNow,
  });

  const [overrides, setOverrides] = useState(NO_OVERRIDES);
  const isGone = [...overrides.keys()].some((id) => !channelIDs.includes(id));
  if (isGone) setOverrides(new Map([...overrides].filter(([id]) => channelIDs.includes(id))));
  const latest = useLatestRef({ currentUserID, channelIDs });
  const fold = useCallback(
    (action: UserModerationAction) => {
      const { currentUserID, channelIDs } = latest.current;
      if (action.targetID !== currentUserID || !channelIDs.includes(action.channelID)) return;
      setOverrides((last) => foldModAction(last, action));
    },
    [latest],
  );
  const answeredAtMs = useArrival(strikes.data);
  const [endedAtMs, setEndedAtMs] = useState(0);
  const strike = useMemo(() => {
    if (!isActive) return null;
    const merged = mergeLiveOverrides(strikes.data, overrides, answeredAtMs);
    return getSharedChatChannelStrikesStatus(merged, channelID ?? '', Math.max(endedAtMs, clock().now()));
  }, [isActive, strikes.data, overrides, answeredAtMs, channelID, endedAtMs]);
  useDeadline(strike?.endsAtMs, () => setEndedAtMs(clock().now()));
  usePushedFact(chatRoomsUser(isActive && currentUserID), {
    fold(action, reread) {
      fold(action);
      if (isOpenTimeout(action) || mayReplaceStrike(action.action, { isBanned: strike?.type === 'ban' }))
        reread();
    },
    query: strikes,
    onReread: () => setOverrides(NO_OVERRIDES),
    newStreamOf: null,
  });

  const isSettled = ({ data, error, loading }: { data?: unknown; error?: unknown; loading: boolean }) =>
    Boolean(error) || (data !== undefined && !loading);
  const resolved =
    !enabled || !currentUserID || !channelID || (isSettled(session) && (!inSharedChat || isSettled(strikes)));
  return { strike, fold, resolved };
}

import type { ApolloClient } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { type DocumentType, graphql, noteChange, rereadQueries } from '#app/graphql';
import {
  clock,
  toPhoneTime,
  useFactRead,
  useInterval,
  useKeyedState,
  useOnReturnFromBackground,
  usePlatformOrNull,
  useSharedDeadline,
  useTicks,
  type ViewerId,
} from '#app/platform';
import {
  channelFLCIssued,
  eventsOf,
  type FactReader,
  type FactTopic,
  streamChatRoomModes,
  usePubsubTopic,
  usePushedFact,
  userFLCIssued,
} from '#app/pubsub';
import { type AccountRestrictionGate, enforcedAccountReasons } from './account-reasons';

graphql(`
  fragment ChatPartialVerification on ChatPartialVerificationConfig {
    minimumAccountAgeInMinutes
    minimumFollowerAgeInMinutes
    shouldRestrictBasedOnAccountAge
    shouldRestrictBasedOnFollowerAge
    shouldRestrictFirstTimeChatters
  }
`);

graphql(`
  fragment ChatVerificationOptions on ChatAccountVerificationOptions {
    emailVerificationMode
    phoneVerificationMode
    isModeratorExempt
    isSubscriberExempt
    isVIPExempt
    partialEmailVerificationConfig {
      ...ChatPartialVerification
    }
    partialPhoneVerificationConfig {
      ...ChatPartialVerification
    }
  }
`);

const CHAT_RESTRICTED_REASONS_QUERY = graphql(`
  query ChatRestrictedReasons($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      self {
        chatRestrictedReasons
        isModerator
        isVIP
        isFirstTimeChatter
        follower {
          followedAt
        }
        subscriptionBenefit {
          id
        }
      }
      chatSettings {
        accountVerificationOptions {
          ...ChatVerificationOptions
        }
      }
    }
    currentUser {
      id
      createdAt
      isEmailVerified
      isPhoneNumberVerified
    }
  }
`);

/**
 * Reads again why the viewer's account may not chat, after the service has refused what they sent. When a channel begins to
 * want verified accounts, nobody reads by themselves: it would be the whole audience at once.
 */
export function rereadAccountReasons(client: ApolloClient): void {
  // It may have begun just now.
  noteChange(client)();
  rereadQueries(client, ['ChatRestrictedReasons']);
}

const NO_REASONS: readonly string[] = Object.freeze([]);
/** How often to re-check reasons that depend on the age of an account or a follow. */
const RECHECK_MS = 60_000;
/** How often to ask about a consequence whose end is unknown, because the viewer came after its message. */
const UNKNOWN_END_RECHECK_MS = 5 * 60_000;
/** What a channel asks for, or its consequence, ends for all its viewers at once. */
const END_SPREAD_MS = 5000;

export function selectAccountRestrictionGate(
  answer: DocumentType<typeof CHAT_RESTRICTED_REASONS_QUERY> | null | undefined,
): AccountRestrictionGate | null {
  const channel = answer?.channel;
  if (!channel) return null;
  const { self } = channel;
  const viewer = answer.currentUser;
  return {
    options: channel.chatSettings?.accountVerificationOptions ?? null,
    isEmailVerified: viewer?.isEmailVerified === true,
    isPhoneNumberVerified: viewer?.isPhoneNumberVerified === true,
    accountCreatedAt: viewer?.createdAt ?? null,
    isModerator: self?.isModerator === true,
    isVIP: self?.isVIP === true,
    isSubscriber: Boolean(self?.subscriptionBenefit),
    isFirstTimeChatter: self?.isFirstTimeChatter === true,
    followedAt: self?.follower?.followedAt ?? null,
  };
}

/** Subscribes to the consequences that the service places on the viewer's account or on the channel. */
export function useFlcPubsub({
  currentUserID,
  channelID,
  onUserFLC,
  onChannelFLC,
}: {
  currentUserID: ViewerId;
  channelID: string | null | undefined;
  onUserFLC?(update: { kind: string; expiresAt?: string }): void;
  onChannelFLC?(update: { kind: string; expiresAt?: string }): void;
}): void {
  usePubsubTopic(eventsOf(userFLCIssued(currentUserID)), (update) => onUserFLC?.(update));
  usePubsubTopic(eventsOf(channelFLCIssued(channelID)), (update) => onChannelFLC?.(update));
}

/** Reads the reasons again when a consequence is issued, and when it has ended: no message tells of that. */
function useConsequence(
  topic: FactTopic<{ expiresAt?: string }>,
  query: FactReader['query'],
  isInForce: boolean,
): void {
  const [endsAt, setEndsAt] = useKeyedState<number | null>(topic.topic, null);
  const reread = usePushedFact(topic, {
    fold({ expiresAt }, reread) {
      setEndsAt(toPhoneTime(Date.parse(expiresAt ?? '')) || null);
      reread();
    },
    query,
    newStreamOf: null,
  });
  useInterval(isInForce && endsAt === null ? UNKNOWN_END_RECHECK_MS : null, reread);
  useSharedDeadline(isInForce ? endsAt : null, END_SPREAD_MS, () => {
    reread();
    // The phone's clock may be ahead of the service's.
    setEndsAt(clock().now() + RECHECK_MS);
  });
}

/** Why the viewer's account may not chat here. */
export function useChatRestrictedReasonList(
  channelLogin: string,
  enabled: boolean,
  channelID: string | null | undefined,
) {
  const isAsked = enabled && channelLogin !== '';
  const query = useQuery(CHAT_RESTRICTED_REASONS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
    skip: !isAsked,
  });
  const { data, refetch } = query;
  const currentUserID = usePlatformOrNull()?.session.userId;
  const all = data?.channel?.self?.chatRestrictedReasons ?? NO_REASONS;
  useConsequence(userFLCIssued(isAsked && currentUserID), query, all.includes('USER_HAS_CHAT_CONSEQUENCE'));
  useConsequence(channelFLCIssued(isAsked && channelID), query, all.includes('CHANNEL_HAS_CONSEQUENCE'));
  const gate = useMemo(() => selectAccountRestrictionGate(data), [data]);
  const [now, setNow] = useKeyedState(gate, clock().now());
  const isHeld = all.length > 0;
  useTicks(isHeld ? RECHECK_MS : null, () => setNow(clock().now()));
  const read = useFactRead(refetch);
  // The viewer may have verified their address in another app, or on another device.
  useOnReturnFromBackground(() => isHeld && read.start());
  /** The reasons that apply right now. */
  const getReasons = useCallback(() => enforcedAccountReasons(all, gate, clock().now()), [all, gate]);
  const reasons = useMemo(() => enforcedAccountReasons(all, gate, now), [all, gate, now]);
  // The channel may no longer want verified accounts. The message reaches its whole audience, so only who is held back reads.
  usePushedFact(streamChatRoomModes(isAsked && reasons.length > 0 && channelID), {
    fold: (_, reread) => reread(END_SPREAD_MS),
    query,
    newStreamOf: null,
  });
  /** When the viewer followed the channel; undefined until the service has answered. */
  const followedAt = gate?.followedAt;
  return { reasons, getReasons, followedAt, refetch };
}

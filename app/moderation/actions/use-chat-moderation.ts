/*
 * Turns a moderator's taps into requests and passes on a text when one fails. The hook binds the
 * Apollo client, the translations and the channel into a set of plain functions, which start the
 * work and return nothing to await. Bans, lifts and deletions go through the shared sanction
 * requests, while decisions on held messages are saved here. A held message's caller also learns
 * through `done` whether the decision was taken.
 */
import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { isFailure, saveLatest, timeoutDuration } from '#app/platform';
import {
  ALLOW_REJECTED_CHAT_MESSAGE_MUTATION,
  DENY_REJECTED_CHAT_MESSAGE_MUTATION,
  deleteGenericError,
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
} from '../operations';
import { banChatter, deleteChatMessage, unbanChatter } from './sanctions';

/**
 * Ten minutes, for a `timeoutUser` call without `seconds`.
 */
const DEFAULT_TIMEOUT_DURATION_SECONDS = 600;

/**
 * The keys are the actions of `decide`, which looks its error text up by them.
 */
const messages = defineMessages({
  allow: { id: 'HeldMessage.notAllowed', defaultMessage: 'Unable to allow this message.' },
  deny: { id: 'HeldMessage.notDenied', defaultMessage: 'Unable to deny this message.' },
});

interface ChatModerationInput {
  channelID: string | undefined;
  onError?(text: string): void;
  onInfo?(text: string): void;
}

/**
 * With the id, the sanction follows the user through a change of login. Without it, whoever has
 * the login now is meant.
 */
interface Target {
  userID?: string;
}

type Completion = (isTaken: boolean) => void;

function createChatModeration(
  client: ApolloClient,
  intl: IntlShape,
  { channelID, onError, onInfo }: ChatModerationInput & { channelID: string },
) {
  // A missing `expiresIn` makes it a permanent ban, and also picks the wording of the error.
  async function ban(login: string, { userID }: Target, expiresIn?: string): Promise<void> {
    const outcome = await banChatter(client, { channelID, login, userID, expiresIn });
    if (!isFailure(outcome)) return;
    const isTimeout = expiresIn !== undefined;
    onError?.(formatBanUserErrorMessage(intl, { code: outcome.code, login, isTimeout }));
  }

  // Bans and timeouts are lifted by the same request; `isUntimeout` changes only the error text.
  async function lift(login: string, { userID }: Target, isUntimeout: boolean): Promise<void> {
    const outcome = await unbanChatter(client, { channelID, login, userID });
    if (isFailure(outcome))
      onError?.(formatUnbanUserErrorMessage(intl, { code: outcome.code, login, isUntimeout }));
  }

  async function remove(messageID: string, senderDisplayName: string): Promise<void> {
    if (!messageID) return;
    const outcome = await deleteChatMessage(client, { channelID, messageID });
    if (outcome.status === 'replaced' || outcome.status === 'declined') return;
    if (isFailure(outcome)) return onError?.(deleteGenericError(intl));
    // A finished request can still be a refusal, which only the response code tells. The formatter
    // sorts it into an error or an information, and without a message nothing is said.
    const code = outcome.payload?.responseCode;
    const { kind, message } = formatDeleteChatMessageResponseCode(intl, code, senderDisplayName);
    if (message) (kind === 'error' ? onError : onInfo)?.(message);
  }

  /** Calls `done` exactly once: callers have marked the message as resolved and wait for it. */
  async function decide(action: 'allow' | 'deny', id: string, done?: Completion): Promise<void> {
    // Nothing is sent without an id, but the caller is still released.
    if (!id) return done?.(false);
    const variables = { input: { id } };
    // Allowing and denying one message share a subject, so a second decision supersedes the first
    // instead of racing it.
    const outcome = await saveLatest({
      subject: `held-message/${id}`,
      value: action,
      async send() {
        const message =
          action === 'allow'
            ? (await client.mutate({ mutation: ALLOW_REJECTED_CHAT_MESSAGE_MUTATION, variables })).data
                ?.allowRejectedChatMessage?.message
            : (await client.mutate({ mutation: DENY_REJECTED_CHAT_MESSAGE_MUTATION, variables })).data
                ?.denyRejectedChatMessage?.message;
        // Only the presence of the message counts: an empty object stands for it, and a missing
        // one is passed on as it came.
        return message && {};
      },
    });
    if (isFailure(outcome)) onError?.(intl.formatMessage(messages[action]));
    // "replaced" counts as taken, because a later decision on the same message is under way.
    done?.(outcome.status === 'done' || outcome.status === 'replaced');
  }

  return {
    banUser: (login: string, target: Target) => void ban(login, target),
    timeoutUser: (login: string, target: Target, seconds = DEFAULT_TIMEOUT_DURATION_SECONDS) =>
      void ban(login, target, timeoutDuration(seconds)),
    unbanUser: (login: string, target: Target) => void lift(login, target, false),
    removeTimeout: (login: string, target: Target) => void lift(login, target, true),
    deleteMessage: (messageID: string, senderDisplayName = '') => void remove(messageID, senderDisplayName),
    allowHeldMessage: (id: string, done?: Completion) => void decide('allow', id, done),
    denyHeldMessage: (id: string, done?: Completion) => void decide('deny', id, done),
  };
}

/** The moderator's actions that start with a tap; null without a channel id. Only failures are reported. */
export function useChatModeration({ channelID, onError, onInfo }: ChatModerationInput) {
  const client = useApolloClient();
  const intl = useIntl();
  // A new `onError` or `onInfo` rebuilds all the functions, so callers that need stable ones have
  // to memoize their callbacks.
  return useMemo(
    () => (channelID ? createChatModeration(client, intl, { channelID, onError, onInfo }) : null),
    [client, intl, channelID, onError, onInfo],
  );
}

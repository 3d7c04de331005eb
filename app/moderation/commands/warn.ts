import { defineMessages } from '#app/components/format';
import { graphql } from '#app/graphql';
import { noop, outcomeOfRequest } from '#app/platform';
import { readStrikes, withNotice } from '../actions';
import { type Code, type Formatter, ofCode } from '../operations';
import { parseBanArgs } from './arguments';
import type { ModerationContext } from './context';
import { warnGenericError, warnMissingReason, warnMissingUser, warnSuccess } from './notices';

export const WARN_USER_MUTATION = graphql(`
  mutation WarnUser($input: WarnUserInChatRoomInput!) {
    warnUserInChatRoom(input: $input) {
      warnedUser {
        id
        login
        displayName
      }
      warningDetails {
        id
        warnedBy {
          id
          login
          displayName
        }
        reason
        createdAt
        chatRulesCited
      }
      error {
        code
      }
    }
  }
`);

const messages = defineMessages({
  rateExceeded: {
    id: 'WarnUser.rateExceeded',
    defaultMessage: 'You are attempting to warn too quickly, please try again later.',
  },
  conflictOperation: {
    id: 'WarnUser.conflictOperation',
    defaultMessage: 'Your action conflicted with another warning operation, please try again later.',
  },
  forbidden: { id: 'WarnUser.forbidden', defaultMessage: "You don''t have permission to warn {login}." },
  targetIsAnonymous: { id: 'WarnUser.targetIsAnonymous', defaultMessage: 'You cannot warn anonymous users.' },
  targetIsBroadcaster: {
    id: 'WarnUser.targetIsBroadcaster',
    defaultMessage: 'You cannot warn the broadcaster.',
  },
  targetIsBot: { id: 'WarnUser.targetIsBot', defaultMessage: 'You cannot warn a bot.' },
  targetIsMod: {
    id: 'WarnUser.targetIsMod',
    defaultMessage: 'You cannot warn moderator {login} unless you are the owner of this channel.',
  },
  targetIsSelf: { id: 'WarnUser.targetIsSelf', defaultMessage: 'You cannot warn yourself.' },
  targetNotFound: {
    id: 'WarnUser.targetNotFound',
    defaultMessage: "The user you are trying to warn doesn''t exist.",
  },
  reasonFailsModeration: {
    id: 'WarnUser.reasonFailsModeration',
    defaultMessage: "The reason for warning does not adhere to Vexora''s moderation standards.",
  },
  generic: { id: 'WarnUser.generic', defaultMessage: 'Unable to warn {login}.' },
});

type WarnUserErrorMessageKey = keyof typeof messages;

const KEYS: Record<string, WarnUserErrorMessageKey> = {
  RATE_EXCEEDED: 'rateExceeded',
  CONFLICT_OPERATION: 'conflictOperation',
  FORBIDDEN: 'forbidden',
  TARGET_IS_ANONYMOUS: 'targetIsAnonymous',
  TARGET_IS_BROADCASTER: 'targetIsBroadcaster',
  TARGET_IS_BOT: 'targetIsBot',
  TARGET_IS_MOD: 'targetIsMod',
  TARGET_IS_SELF: 'targetIsSelf',
  TARGET_NOT_FOUND: 'targetNotFound',
  REASON_FAILS_MODERATION: 'reasonFailsModeration',
};

export const selectWarnUserErrorMessageKey = (code: Code): WarnUserErrorMessageKey =>
  ofCode(KEYS, code) ?? 'generic';

export const formatWarnUserErrorMessage = (
  intl: Formatter,
  { code, login }: { code: Code; login: string },
): string => intl.formatMessage(messages[selectWarnUserErrorMessageKey(code)], { login });

export function runWarn(context: ModerationContext, args: string) {
  const { intl, graphqlClient, channelID } = context;
  const { targetLogin: login, reason } = parseBanArgs(args) ?? {};
  if (!login) return context.surfaceInfo(warnMissingUser(intl));
  if (!reason) return context.surfaceInfo(warnMissingReason(intl));
  const variables = { input: { channelID, targetUserLogin: login, reason } };
  const warn = async () => {
    const outcome = await outcomeOfRequest(async () => {
      const { data } = await graphqlClient.mutate({ mutation: WARN_USER_MUTATION, variables });
      return data?.warnUserInChatRoom;
    });
    if (outcome.status !== 'unknown') return outcome;
    // The response may have been lost, and a second request would warn twice.
    const strikes = await readStrikes(graphqlClient, { channelID, login }).catch(noop);
    return strikes?.warningDetails?.reason === reason ? { status: 'done' as const } : outcome;
  };
  const change = warn().then((outcome) => {
    context.giveBackReason(reason, outcome);
    return withNotice(outcome, '', (code) =>
      code ? formatWarnUserErrorMessage(intl, { code, login }) : warnGenericError(intl),
    );
  });
  context.runChange(change, ({ payload }) => {
    const warnedUser = payload?.warnedUser;
    const warnedLogin = warnedUser?.login ?? login;
    context.surfaceSuccess(warnSuccess(intl, warnedLogin));
    if (warnedUser) context.trackChatModeration('warn', warnedUser.id, warnedLogin);
  });
}

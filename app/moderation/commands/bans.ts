/*
 * Bans, times out and readmits chatters from typed commands. Each runner parses its text and
 * answers unusable input with an info notice, sending nothing. Otherwise it starts the request and
 * passes the promise to one shared function, which offers an undelivered reason back, turns the
 * outcome into a notice and tracks a success through the context.
 */
import { banChatter, type SanctionOutcome, unbanChatter, withNotice } from '../actions';
import {
  banSuccess,
  type Code,
  formatBanUserErrorMessage,
  formatUnbanUserErrorMessage,
  timeoutSuccess,
  unbanSuccess,
  untimeoutSuccess,
} from '../operations';
import { parseBanArgs, parseTimeoutArgs, resolveTimeoutDuration, timeoutExpiresIn } from './arguments';
import type { ModerationContext } from './context';
import {
  banMissingUser,
  banUsage,
  timeoutInvalidDuration,
  timeoutMissingUser,
  timeoutUsage,
  unbanMissingUser,
  untimeoutMissingUser,
} from './notices';

/**
 * `success` is ready-made text, while `refusal` is a function because its wording depends on a
 * code that only arrives with the answer.
 */
interface Sanction {
  actionType: 'ban' | 'timeout' | 'unban' | 'untimeout';
  durationSeconds?: number;
  reason?: string;
  success: string;
  refusal(code?: Code): string;
}

function runSanction(
  context: ModerationContext,
  request: Promise<SanctionOutcome>,
  sanction: Sanction,
): void {
  const { actionType, durationSeconds, reason, success, refusal } = sanction;
  const change = request.then((outcome) => {
    // Works on the outcome before withNotice converts it, because the decision depends on the
    // failure code.
    context.giveBackReason(reason, outcome);
    return withNotice(outcome, success, refusal);
  });
  context.runChange(change, ({ notice, payload: target }) => {
    context.surfaceFeedEchoedSuccess(notice);
    // Without a user id the success is still shown, but not tracked. The tracked login comes from
    // the answer, so a typed "MIRA" is recorded as "mira".
    if (target?.id) context.trackChatModeration(actionType, target.id, target.login, durationSeconds);
  });
}

export function runBan(context: ModerationContext, args: string) {
  const { intl, graphqlClient, channelID } = context;
  const typed = parseBanArgs(args);
  if (!typed) return context.surfaceInfo(banUsage(intl));
  const { targetLogin: login, reason } = typed;
  if (!login) return context.surfaceInfo(banMissingUser(intl));
  runSanction(context, banChatter(graphqlClient, { channelID, login, reason }), {
    actionType: 'ban',
    reason,
    success: banSuccess(intl, login),
    refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: false }),
  });
}

export function runTimeout(context: ModerationContext, args: string) {
  const { intl, graphqlClient, channelID } = context;
  const typed = parseTimeoutArgs(args);
  if (!typed) return context.surfaceInfo(timeoutUsage(intl));
  const { targetLogin: login, reason, rawDuration: enteredDuration } = typed;
  if (!login) return context.surfaceInfo(timeoutMissingUser(intl));
  const { duration, durationInSeconds } = resolveTimeoutDuration(typed);
  // Catches negative numbers such as "-5". Zero never gets here: "0s" is falsy once parsed and
  // resolves to the default of 600 seconds.
  if (durationInSeconds <= 0) return context.surfaceInfo(timeoutInvalidDuration(intl));
  const expiresIn = timeoutExpiresIn(duration);
  runSanction(context, banChatter(graphqlClient, { channelID, login, expiresIn, reason }), {
    actionType: 'timeout',
    durationSeconds: durationInSeconds,
    reason,
    success: timeoutSuccess(intl, login, durationInSeconds),
    refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: true, enteredDuration }),
  });
}

export function runUnbanOrUntimeout(context: ModerationContext, args: string, isUntimeout: boolean) {
  const { intl, graphqlClient, channelID } = context;
  // Borrows the ban parser for its first word and ignores the rest. No text gives undefined and a
  // lone "@" an empty login, so both end in the same notice.
  const login = parseBanArgs(args)?.targetLogin;
  if (!login) return context.surfaceInfo((isUntimeout ? untimeoutMissingUser : unbanMissingUser)(intl));
  runSanction(context, unbanChatter(graphqlClient, { channelID, login }), {
    actionType: isUntimeout ? 'untimeout' : 'unban',
    success: (isUntimeout ? untimeoutSuccess : unbanSuccess)(intl, login),
    refusal: (code) => formatUnbanUserErrorMessage(intl, { code, login, isUntimeout }),
  });
}

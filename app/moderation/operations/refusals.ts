import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { parseMagicDuration } from '#app/platform';
import settings from '../../../settings.json';
import { type Code, type Formatter, ofCode } from './texts';

const shared = defineMessages({
  rateExceeded: {
    id: 'Moderation.rateExceeded',
    defaultMessage: 'You are attempting to ban or timeout too quickly, please try again later.',
  },
  conflictOperation: {
    id: 'Moderation.conflictOperation',
    defaultMessage: 'Your action conflicted with another ban operation, please try again later.',
  },
  reasonFailsModeration: {
    id: 'Moderation.reasonFailsModeration',
    defaultMessage: 'Your reason contains language that is not allowed here. Please change it and try again.',
  },
  badDurationNoInput: {
    id: 'Moderation.badDurationNoInput',
    defaultMessage: 'That timeout duration is not valid.',
  },
  badDurationWithInput: {
    id: 'Moderation.badDurationWithInput',
    defaultMessage: '{duration} is not a valid timeout duration. Try something like 10m or 1h30m.',
  },
  badDurationBetween: {
    id: 'Moderation.badDurationBetween',
    defaultMessage: 'A timeout can last from 1 second to 2 weeks.',
  },
});

// Bans and timeouts

const BAN_KEYS = {
  RATE_EXCEEDED: 'rateExceeded',
  CONFLICT_OPERATION: 'conflictOperation',
  FORBIDDEN: 'forbidden',
  TARGET_IS_ADMIN: 'targetIsAdmin',
  TARGET_ALREADY_BANNED: 'targetAlreadyBanned',
  TARGET_IS_ANONYMOUS: 'targetIsAnonymous',
  TARGET_IS_BROADCASTER: 'targetIsBroadcaster',
  TARGET_IS_GLOBAL_MOD: 'targetIsGlobalMod',
  TARGET_IS_MOD: 'targetIsMod',
  TARGET_IS_SELF: 'targetIsSelf',
  TARGET_IS_STAFF: 'targetIsStaff',
  TARGET_NOT_FOUND: 'targetNotFound',
  REASON_FAILS_MODERATION: 'reasonFailsModeration',
} as const;

export type BanUserErrorMessageKey =
  | (typeof BAN_KEYS)[keyof typeof BAN_KEYS]
  | 'badDurationNoInput'
  | 'badDurationWithInput'
  | 'badDurationBetween'
  | 'generic';

export function selectBanUserErrorMessageKey({
  code,
  enteredDuration,
  minTimeoutDuration: min,
  maxTimeoutDuration: max,
}: {
  code: Code;
  /** The duration as the moderator typed it. */
  enteredDuration?: string | null;
  minTimeoutDuration?: number;
  maxTimeoutDuration?: number;
}): BanUserErrorMessageKey {
  if (code !== 'DURATION_INVALID') return ofCode(BAN_KEYS, code) ?? 'generic';
  if (!enteredDuration) return 'badDurationNoInput';
  const seconds = parseMagicDuration(enteredDuration);
  const isOutside =
    min !== undefined && max !== undefined && seconds !== null && (seconds < min || seconds > max);
  return isOutside ? 'badDurationBetween' : 'badDurationWithInput';
}

const banMessages: Record<BanUserErrorMessageKey, MessageDescriptor> = {
  ...shared,
  forbidden: {
    id: 'Moderation.banForbidden',
    defaultMessage: "You don''t have permission to {isTimeout, select, true {timeout} other {ban}} {login}.",
  },
  targetIsAdmin: {
    id: 'Moderation.targetIsAdmin',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} admin {login}.',
  },
  targetAlreadyBanned: {
    id: 'Moderation.targetAlreadyBanned',
    defaultMessage: '{login} is already banned in this channel.',
  },
  targetIsAnonymous: {
    id: 'Moderation.targetIsAnonymous',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} anonymous users.',
  },
  targetIsBroadcaster: {
    id: 'Moderation.targetIsBroadcaster',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} the broadcaster.',
  },
  targetIsGlobalMod: {
    id: 'Moderation.targetIsGlobalMod',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} global moderator {login}.',
  },
  targetIsMod: {
    id: 'Moderation.targetIsMod',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} moderator {login}.',
  },
  targetIsSelf: {
    id: 'Moderation.targetIsSelf',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} yourself.',
  },
  targetIsStaff: {
    id: 'Moderation.targetIsStaff',
    defaultMessage: 'You cannot {isTimeout, select, true {timeout} other {ban}} staff {login}.',
  },
  targetNotFound: {
    id: 'Moderation.banTargetNotFound',
    defaultMessage:
      "The user you are trying to {isTimeout, select, true {timeout} other {ban}} doesn''t exist.",
  },
  generic: {
    id: 'Moderation.banRefused',
    defaultMessage: 'Unable to {isTimeout, select, true {timeout} other {ban}} {login}.',
  },
};

/** The timeout range that the service accepts, in seconds. */
const TIMEOUT_BOUNDS = { minTimeoutDuration: 1, maxTimeoutDuration: 1_209_600 };

export function formatBanUserErrorMessage(
  intl: Formatter,
  {
    code,
    login,
    isTimeout,
    enteredDuration,
  }: { code: Code; login: string; isTimeout: boolean; enteredDuration?: string | null },
): string {
  const key = selectBanUserErrorMessageKey({ code, enteredDuration, ...TIMEOUT_BOUNDS });
  return intl.formatMessage(banMessages[key], {
    login,
    isTimeout: String(isTimeout),
    duration: enteredDuration,
  });
}

// Unbans and lifted timeouts

const UNBAN_KEYS = {
  RATE_EXCEEDED: 'rateExceeded',
  CONFLICT_OPERATION: 'conflictOperation',
  FORBIDDEN: 'forbidden',
  TARGET_NOT_FOUND: 'targetNotFound',
  TARGET_NOT_BANNED: 'targetNotBanned',
} as const;

export type UnbanUserErrorMessageKey = (typeof UNBAN_KEYS)[keyof typeof UNBAN_KEYS] | 'generic';

export const selectUnbanUserErrorMessageKey = (code: Code): UnbanUserErrorMessageKey =>
  ofCode(UNBAN_KEYS, code) ?? 'generic';

const unbanMessages: Record<UnbanUserErrorMessageKey, MessageDescriptor> = {
  rateExceeded: {
    id: 'Moderation.unbanRateExceeded',
    defaultMessage: 'You are attempting to unban or untimeout too quickly, please try again later.',
  },
  conflictOperation: shared.conflictOperation,
  forbidden: {
    id: 'Moderation.unbanForbidden',
    defaultMessage:
      "You don''t have permission to {isUntimeout, select, true {untimeout} other {unban}} {login}.",
  },
  targetNotFound: {
    id: 'Moderation.unbanTargetNotFound',
    defaultMessage:
      "The user you are trying to {isUntimeout, select, true {untimeout} other {unban}} doesn''t exist.",
  },
  targetNotBanned: {
    id: 'Moderation.targetNotBanned',
    defaultMessage:
      '{login} is not currently {isUntimeout, select, true {timed out} other {banned}} from this channel.',
  },
  generic: {
    id: 'Moderation.unbanRefused',
    defaultMessage: 'Unable to {isUntimeout, select, true {untimeout} other {unban}} {login}.',
  },
};

export const formatUnbanUserErrorMessage = (
  intl: Formatter,
  { code, login, isUntimeout }: { code: Code; login: string; isUntimeout: boolean },
): string =>
  intl.formatMessage(unbanMessages[selectUnbanUserErrorMessageKey(code)], {
    login,
    isUntimeout: String(isUntimeout),
  });

// Deleted messages

export interface DeleteChatMessageResult {
  kind: 'success' | 'info' | 'error';
  message?: string;
}

const DELETE_RESULTS = {
  FORBIDDEN: 'forbidden',
  TARGET_IS_BROADCASTER: 'targetIsBroadcaster',
  TARGET_IS_MODERATOR: 'targetIsModerator',
  SUCCESS_STAFF: 'successStaff',
} as const;

type DeleteText = (typeof DELETE_RESULTS)[keyof typeof DELETE_RESULTS];

export function processDeleteChatMessageResponseCode(
  responseCode: Code,
  texts: Readonly<Record<DeleteText, string>>,
): DeleteChatMessageResult {
  const text = ofCode<DeleteText>(DELETE_RESULTS, responseCode);
  if (!text) return { kind: 'success' };
  return { kind: text === 'successStaff' ? 'info' : 'error', message: texts[text] };
}

const deleteMessages = defineMessages({
  forbidden: {
    id: 'Moderation.deleteForbidden',
    defaultMessage: "You don''t have permission to delete messages.",
  },
  targetIsBroadcaster: {
    id: 'Moderation.deleteFromBroadcaster',
    defaultMessage: "You cannot delete the broadcaster''s messages.",
  },
  targetIsModerator: {
    id: 'Moderation.deleteFromModerator',
    defaultMessage: 'You cannot delete messages from moderator {senderDisplayName}',
  },
  successStaff: {
    id: 'Moderation.deletedFromStaff',
    defaultMessage:
      'You deleted a message from staff {senderDisplayName}. If a staff member is being abusive, please write to {supportAddress}.',
  },
});

export function formatDeleteChatMessageResponseCode(
  intl: Formatter,
  responseCode: Code,
  senderDisplayName = '',
): DeleteChatMessageResult {
  const text = (name: DeleteText) =>
    intl.formatMessage(deleteMessages[name], { senderDisplayName, supportAddress: settings.supportAddress });
  return processDeleteChatMessageResponseCode(responseCode, {
    forbidden: text('forbidden'),
    targetIsBroadcaster: text('targetIsBroadcaster'),
    targetIsModerator: text('targetIsModerator'),
    successStaff: text('successStaff'),
  });
}

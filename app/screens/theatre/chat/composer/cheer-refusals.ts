import { defineMessages } from '#app/components';

const messages = defineMessages({
  balance: { id: 'SendCheer.balance', defaultMessage: "You don't have enough Zibs for that cheer." },
  amount: { id: 'SendCheer.amount', defaultMessage: "That Zibs amount isn't allowed here." },
  unavailable: {
    id: 'SendCheer.unavailable',
    defaultMessage: "Cheering isn't available on this channel right now.",
  },
  banned: { id: 'SendCheer.banned', defaultMessage: "You can't cheer in this channel." },
  throttled: {
    id: 'SendCheer.throttled',
    defaultMessage: "You're cheering too quickly. Please wait a moment.",
  },
  held: { id: 'SendCheer.held', defaultMessage: 'Your cheer message was held by VodeDer.' },
  tooLong: { id: 'SendCheer.tooLong', defaultMessage: 'Your cheer message is too long.' },
  unconfirmed: {
    id: 'SendCheer.unconfirmed',
    defaultMessage: "We couldn't confirm your cheer. Sending the same one again won't cost you twice.",
  },
  failed: { id: 'SendCheer.failed', defaultMessage: "Couldn't send your cheer. Please try again." },
});

const REFUSALS = new Map<string | undefined, [errorType: string, message: keyof typeof messages]>([
  ['INSUFFICIENT_BALANCE', ['zibs_unavailable', 'balance']],
  ['AMOUNT_BELOW_MIN_ZIBS', ['below_min', 'amount']],
  ['AMOUNT_BELOW_MIN_ZIBS_TO_PIN', ['unknown', 'amount']],
  ['EMOTE_AMOUNT_BELOW_MIN_ZIBS', ['below_min_emote', 'amount']],
  ['INVALID_ZIBS_AMOUNT', ['invalid_zibs_message', 'amount']],
  ['CHANNEL_INELIGIBLE', ['channel_ineligible', 'unavailable']],
  ['PINNED_CHEERS_DISABLED', ['unknown', 'unavailable']],
  ['ANONYMOUS_CHEERMOTE_NOT_ALLOWED', ['unknown', 'unavailable']],
  ['USER_BANNED', ['user_banned', 'banned']],
  ['USER_HAS_CONSEQUENCE', ['unknown', 'banned']],
  ['REQUEST_THROTTLED', ['request_throttled', 'throttled']],
  ['AUTO_MOD_MESSAGE', ['unknown', 'held']],
  ['AUTO_MOD_PENDING', ['unknown', 'held']],
  ['CHANNEL_BLOCKED_TERMS', ['channel_blocked_terms', 'held']],
  ['MESSAGE_LENGTH_EXCEEDED', ['input_above_max_length', 'tooLong']],
]);

/** The analytics name and the viewer's text for a cheer that was refused, or whose response was lost. */
export function describeCheerFailure(outcome: { status: 'refused'; code?: string } | { status: 'unknown' }) {
  if (outcome.status === 'unknown') return { errorType: 'unknown', message: messages.unconfirmed };
  const [errorType, message] = REFUSALS.get(outcome.code) ?? ['unknown', 'failed'];
  return { errorType, message: messages[message] };
}

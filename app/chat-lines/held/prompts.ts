/*
 * Words the reason why a message was held, for the transcript, the log and the place with Allow
 * and Deny buttons. `heldForText` fits a reason into one of three sentence forms, and
 * `vodeDerPromptText` picks the form for a transcript row. `vodeDerRejectedPromptText` stands
 * apart: it takes the reason codes of `CAUGHT_REASON` and has sentences of its own.
 */
import type { VodeDerLine } from '#app/chat';
import { defineMessages } from '#app/components/format';
import { CAUGHT_REASON } from '#app/pubsub';
import { type Formatter, formatRejectionCategoryTitle } from './categories';

export type HoldReason = VodeDerLine['caughtReason'];

const messages = defineMessages({
  baseline: {
    id: 'HeldPrompt.baseline',
    defaultMessage: 'This message was held because it is in violation of our Community Guidelines.',
  },
  tap: { id: 'HeldPrompt.tap', defaultMessage: 'Held for {reason}. Tap to view.' },
  swipe: { id: 'HeldPrompt.swipe', defaultMessage: 'Held for {reason}. Swipe to Allow or Deny.' },
  logged: { id: 'HeldPrompt.logged', defaultMessage: 'Held for {reason}.' },
  // A reason in "Held for {reason}."
  blockedTerms: { id: 'HeldPrompt.blockedTerms', defaultMessage: 'channel blocked terms' },
  // A reason in "Held for {reason}."
  review: { id: 'HeldPrompt.review', defaultMessage: 'review' },
  rejectedForCategory: {
    id: 'HeldPrompt.rejectedForCategory',
    defaultMessage: 'Held a message for reason: {category}. Allow will post it to chat.',
  },
  rejectedForTerm: {
    id: 'HeldPrompt.rejectedForTerm',
    defaultMessage: 'Held a message for using channel blocked terms. Allow will post it to chat.',
  },
  rejected: {
    id: 'HeldPrompt.rejected',
    defaultMessage: 'Message is being held for review. Allow will post it to chat.',
  },
});

/** Why a message was held. `form` picks the hint that follows the reason. */
export function heldForText(
  intl: Formatter,
  form: 'tap' | 'swipe' | 'logged',
  caughtReason: HoldReason,
  categoryTitle: string | undefined,
): string {
  // The baseline text is a full sentence without a hint, so `form` has no effect on it.
  if (caughtReason === 'baseline') return intl.formatMessage(messages.baseline);
  // A category title counts for `vodeder` alone. With `swipe`, "Swearing" gives "Held for
  // Swearing. Swipe to Allow or Deny.", and no title gives "Held for review." with the same hint.
  const reason =
    caughtReason === 'vodeder'
      ? (categoryTitle ?? intl.formatMessage(messages.review))
      : intl.formatMessage(messages.blockedTerms);
  return intl.formatMessage(messages[form], { reason });
}

/** The prompt of a held message in the transcript. */
export const vodeDerPromptText = (intl: Formatter, category: string | undefined, caughtReason: HoldReason) =>
  heldForText(
    intl,
    caughtReason === 'privateblockedterm' ? 'tap' : 'swipe',
    caughtReason,
    formatRejectionCategoryTitle(intl, category),
  );

/** The prompt of a held message beside Allow and Deny buttons. `caughtReason` is one of `CAUGHT_REASON`. */
export function vodeDerRejectedPromptText(
  intl: Formatter,
  { caughtReason, category }: { caughtReason: string; category?: string },
): string {
  // These two reasons return before the category is read, so a category sent along with them
  // changes nothing.
  if (caughtReason === CAUGHT_REASON.channelBlockedTerm) return intl.formatMessage(messages.rejectedForTerm);
  if (caughtReason === CAUGHT_REASON.baseline) return intl.formatMessage(messages.baseline);
  // False for any other reason and undefined for an unknown category; both lead to the general
  // text.
  const title = caughtReason === CAUGHT_REASON.vodeDer && formatRejectionCategoryTitle(intl, category);
  return title
    ? intl.formatMessage(messages.rejectedForCategory, { category: title })
    : intl.formatMessage(messages.rejected);
}

/*
 * Labels for the actions on a held message and for the ways a hold can end.
 */
import { defineMessages } from '#app/components/format';

export const heldActionMessages = defineMessages({
  allow: { id: 'HeldLine.allow', defaultMessage: 'Allow' },
  deny: { id: 'HeldLine.deny', defaultMessage: 'Deny' },
  feedback: { id: 'HeldLine.feedback', defaultMessage: 'Held by mistake' },
});

/**
 * The keys match the values of `HeldMessage.status` other than `PENDING`.
 */
export const heldOutcomeMessages = defineMessages({
  ALLOWED: { id: 'HeldLine.allowed', defaultMessage: 'Allowed' },
  DENIED: { id: 'HeldLine.denied', defaultMessage: 'Denied' },
  EXPIRED: { id: 'HeldLine.expired', defaultMessage: 'Expired' },
});

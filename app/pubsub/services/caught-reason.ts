import type { VodeDerQueueEntry } from '../topics';

/** The type names of the reasons for which the service holds a message. */
export const CAUGHT_REASON = {
  vodeDer: 'VodeDerCaughtMessageReason',
  channelBlockedTerm: 'ChannelBlockedTermCaughtMessageReason',
  baseline: 'BaselineCaughtMessageReason',
} as const;

/** A missing reason counts as known: it is VodeDer's. */
export const isKnownCaughtReason = (reason: string | undefined): boolean =>
  !reason || Object.values<string>(CAUGHT_REASON).includes(reason);

/** The kind of a held message, as chat lines and the moderator's filters name it. */
export function caughtReasonKind(held: Pick<VodeDerQueueEntry, 'caughtReason' | 'blockedTermIsPrivate'>) {
  if (held.caughtReason === CAUGHT_REASON.baseline) return 'baseline';
  if (held.caughtReason !== CAUGHT_REASON.channelBlockedTerm) return 'vodeder';
  return held.blockedTermIsPrivate ? 'privateblockedterm' : 'blockedterm';
}

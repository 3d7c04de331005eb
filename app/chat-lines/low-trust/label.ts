import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components/format';
import type { SuspiciousUserType } from '#app/pubsub';
import type { LowTrustSnapshot } from './snapshots';

type Formatter = Pick<IntlShape, 'formatMessage'>;

const messages = defineMessages({
  RESTRICTED: { id: 'LowTrust.restricted', defaultMessage: 'Restricted' },
  ACTIVE_MONITORING: { id: 'LowTrust.monitoring', defaultMessage: 'Monitoring' },
  likelyEvader: { id: 'LowTrust.likelyEvader', defaultMessage: 'Likely Ban Evader' },
  possibleEvader: { id: 'LowTrust.possibleEvader', defaultMessage: 'Possible Ban Evader' },
  likelyHarasser: { id: 'LowTrust.likelyHarasser', defaultMessage: 'Likely Harasser' },
  possibleHarasser: { id: 'LowTrust.possibleHarasser', defaultMessage: 'Possible Harasser' },
  sharedBan: { id: 'LowTrust.sharedBan', defaultMessage: 'Shared Ban Info' },
  sharedBanInOne: { id: 'LowTrust.sharedBanInOne', defaultMessage: 'Shared Ban Info • Banned in {channel}' },
  sharedBanInMany: {
    id: 'LowTrust.sharedBanInMany',
    defaultMessage: 'Shared Ban Info • Banned in {channel} and more',
  },
  suspicious: { id: 'LowTrust.suspicious', defaultMessage: 'Suspicious User' },
  caption: { id: 'LowTrust.caption', defaultMessage: '{subject}, {treatment}' },
  withComments: { id: 'LowTrust.withComments', defaultMessage: '{base}, Mod Comments: {countInfo}' },
  sharedCount: { id: 'LowTrust.sharedCount', defaultMessage: '{count} (+{shared} shared)' },
});

/** The text for a likelihood; empty unless that is "LIKELY" or "POSSIBLE". */
function likelihoodString(intl: Formatter, likelihood: string, type: SuspiciousUserType): string {
  const isEvader = type === 'ban_evader';
  if (likelihood === 'LIKELY')
    return intl.formatMessage(isEvader ? messages.likelyEvader : messages.likelyHarasser);
  if (likelihood !== 'POSSIBLE') return '';
  return intl.formatMessage(isEvader ? messages.possibleEvader : messages.possibleHarasser);
}

function subjectOf(intl: Formatter, snapshot: LowTrustSnapshot, type: SuspiciousUserType): string {
  if (type === 'ban_evader') return likelihoodString(intl, snapshot.banEvasion.likelihood, type);
  if (type === 'potential_harasser')
    return likelihoodString(intl, snapshot.potentialHarasser.likelihood, type);
  if (type !== 'banned_in_shared_channel') return '';
  const [first, second] = snapshot.sharedBanChannels;
  // The channel's name is loaded separately, and may still be missing.
  if (!first?.name) return intl.formatMessage(messages.sharedBan);
  return intl.formatMessage(second ? messages.sharedBanInMany : messages.sharedBanInOne, {
    channel: first.name,
  });
}

const formatCommentCount = (intl: Formatter, count: number, shared: number): string =>
  shared > 0 ? intl.formatMessage(messages.sharedCount, { count, shared }) : String(count);

/** The caption of a watched chatter, such as "Likely Ban Evader, Monitoring"; null for any other. */
export function lowTrustLabel(
  intl: Formatter,
  snapshot: LowTrustSnapshot,
  type: SuspiciousUserType,
  { modCommentCount = 0, sharedModCommentCount = 0, showCounts = false } = {},
): string | null {
  const { treatment } = snapshot;
  if (treatment !== 'RESTRICTED' && treatment !== 'ACTIVE_MONITORING') return null;
  const base = intl.formatMessage(messages.caption, {
    subject: subjectOf(intl, snapshot, type) || intl.formatMessage(messages.suspicious),
    treatment: intl.formatMessage(messages[treatment]),
  });
  if (!showCounts || modCommentCount + sharedModCommentCount === 0) return base;
  const countInfo = formatCommentCount(intl, modCommentCount, sharedModCommentCount);
  return intl.formatMessage(messages.withComments, { base, countInfo });
}

/*
 * Picks and formats the words of the drops card from the state of a featured drop. The headline
 * follows the first state that applies, while the body follows the kind of requirement and may end
 * with the progress. Both use a NimboCopyVariant as a message key, so a new variant needs an entry
 * in headlines and in bodies.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { type FeaturedDrop, type NimboCopyVariant, nimboCopyVariant } from '../model';

const headlines = defineMessages({
  selectTrack: {
    id: 'DropsHighlight.selectTrack',
    defaultMessage: 'Select a badge to progress in your Drops panel',
  },
  connect: { id: 'DropsHighlight.connect', defaultMessage: 'Connect to claim {rewardName}' },
  claim: { id: 'DropsHighlight.claim', defaultMessage: 'Claim {rewardName}' },
  // A headline, here and below: what viewers do, and the reward that they get for it.
  sub: { id: 'DropsHighlight.sub', defaultMessage: 'Sub for {rewardName}' },
  gift: { id: 'DropsHighlight.giftNimbo', defaultMessage: 'Gift Nimbo for {rewardName}' },
  try: { id: 'DropsHighlight.tryNimbo', defaultMessage: 'Try Nimbo for {rewardName}' },
  purchase: { id: 'DropsHighlight.getNimbo', defaultMessage: 'Get Nimbo for {rewardName}' },
  open: { id: 'DropsHighlight.watchToOpen', defaultMessage: 'Watch to open {rewardName}' },
  watch: { id: 'DropsHighlight.watch', defaultMessage: 'Watch for {rewardName}' },
});

const bodies = defineMessages({
  gift: {
    id: 'DropsHighlight.giftNimboBody',
    defaultMessage: '{channel} has enabled Drops for the community! Gift Nimbo to earn the rewards.',
  },
  try: {
    id: 'DropsHighlight.tryNimboBody',
    defaultMessage: '{channel} has enabled Drops for the community! Try Nimbo to earn the rewards.',
  },
  purchase: {
    id: 'DropsHighlight.purchaseNimboBody',
    defaultMessage: '{channel} has enabled Drops for the community! Purchase Nimbo to earn the rewards.',
  },
  watchAndSubs: {
    id: 'DropsHighlight.watchAndSubsBody',
    defaultMessage:
      '{channel} has enabled Drops for the community! Watch the stream and support with subscriptions to claim the rewards.',
  },
  subs: {
    id: 'DropsHighlight.subsBody',
    defaultMessage:
      '{channel} has enabled Drops for the community! Support with subscriptions and claim the rewards.',
  },
  watch: {
    id: 'DropsHighlight.watchBody',
    defaultMessage: '{channel} has enabled Drops for the community! Watch the stream and claim the rewards.',
  },
});

/**
 * The message withProgress joins two finished texts, which leaves their order to the translation.
 */
export const messages = defineMessages({
  badgeReward: { id: 'DropsHighlight.badgeReward', defaultMessage: '{displayName} Badge Reward' },
  drop: { id: 'DropsHighlight.drop', defaultMessage: '{displayName} Drop' },
  more: { id: 'DropsHighlight.more', defaultMessage: '+{count} more' },
  options: { id: 'DropsHighlight.options', defaultMessage: 'More options' },
  dismissMessage: { id: 'DropsHighlight.dismissMessage', defaultMessage: 'Dismiss This Message' },
  icon: { id: 'DropsHighlight.icon', defaultMessage: 'Drop icon' },
  withProgress: { id: 'DropsHighlight.withProgress', defaultMessage: '{body} {progress}' },
  progress: { id: 'DropsHighlight.progress', defaultMessage: 'Keep it up! You are {percent}% away.' },
  endsOn: { id: 'DropsHighlight.endsOn', defaultMessage: 'Ends on {date}.' },
  neverAgain: { id: 'DropsHighlight.neverAgain', defaultMessage: "Don't show again" },
  viewDetails: { id: 'DropsHighlight.viewDetails', defaultMessage: 'View Details' },
  dismiss: { id: 'DropsHighlight.dismiss', defaultMessage: 'Dismiss' },
  hideFailed: {
    id: 'DropsHighlight.hideFailed',
    defaultMessage: 'Couldn’t hide this campaign. Please try again.',
  },
});

/**
 * The order of the checks is the priority: choosing a badge, then claiming, then what is still to
 * be done. A claimable drop with the requirement SUB therefore says "Claim Cape" and not "Sub for
 * Cape". The flag needsAccountLink has an effect on claimable drops alone; the card sets it when
 * its action is to connect.
 */
export function headlineFor(
  drop: FeaturedDrop,
  hasNimbo: boolean,
  hasFreeTrial: boolean,
  { formatMessage }: IntlShape,
  needsAccountLink = false,
): string {
  // Each message gets the reward's name. The one for selectTrack has no place for it and ignores
  // the value.
  const say = (name: keyof typeof headlines) =>
    formatMessage(headlines[name], { rewardName: drop.rewardName });
  if (drop.needsTrackSelection) return say('selectTrack');
  if (drop.isClaimable) return say(needsAccountLink ? 'connect' : 'claim');
  if (drop.requirementType === 'SUB') return say('sub');
  if (drop.requirementType === 'NIMBO') return say(nimboCopyVariant(hasNimbo, hasFreeTrial));
  return say(drop.isPoolReward ? 'open' : 'watch');
}

/**
 * NIMBO is checked first, so its variant wins even if the drop lists subs or watching as well.
 */
function bodyNameOf({ requirementType, requirements }: FeaturedDrop, variant: NimboCopyVariant) {
  if (requirementType === 'NIMBO') return variant;
  // A drop that requires neither subs nor watching ends here too, so there is a body for each
  // combination. With both it gets watchAndSubs.
  if (!requirements.subs) return 'watch';
  return requirements.watch ? 'watchAndSubs' : 'subs';
}

export function bodyFor(
  drop: FeaturedDrop,
  channel: string,
  variant: NimboCopyVariant,
  intl: IntlShape,
): string {
  const body = intl.formatMessage(bodies[bodyNameOf(drop, variant)], { channel });
  // The headline asks to claim a reward. How far the next one is would contradict it.
  if (drop.isClaimable || drop.progressPercentAway <= 0) return body;
  // The number is the share that is missing, not the share that is done: a progressPercentAway of
  // 60 adds "Keep it up! You are 60% away." At 0 or below the body stands alone.
  const progress = intl.formatMessage(messages.progress, { percent: drop.progressPercentAway });
  return intl.formatMessage(messages.withProgress, { body, progress });
}

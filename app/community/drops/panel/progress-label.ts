import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { CampaignCardKind, RewardTier } from '../model';

const messages = defineMessages({
  completed: { id: 'DropsPanel.completed', defaultMessage: 'Completed' },
  minutesLeft: {
    id: 'DropsPanel.minutesLeft',
    defaultMessage: '{remaining, plural, one {# minute left} other {# minutes left}}',
  },
  subsLeft: {
    id: 'DropsPanel.subsLeft',
    defaultMessage: '{remaining, plural, one {# subscription left} other {# subscriptions left}}',
  },
});

type TierProgress = Pick<RewardTier, 'claimState' | 'current' | 'required'>;

export const isTierComplete = ({ claimState, current, required }: TierProgress): boolean =>
  claimState === 'claimed' || claimState === 'earned' || current >= required;

/** What is left to do for a tier. */
export function progressLabel(
  { formatMessage }: IntlShape,
  tier: TierProgress,
  kind: CampaignCardKind,
): string {
  if (isTierComplete(tier)) return formatMessage(messages.completed);
  const remaining = tier.required - tier.current;
  return formatMessage(kind === 'watch' ? messages.minutesLeft : messages.subsLeft, { remaining });
}

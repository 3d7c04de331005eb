import type { IntlShape } from 'react-intl';
import { type ColorRole, defineMessages, IconHeart, IconStar, IconZibs } from '#app/components';
import type { CreatorGoalContributionType, CreatorGoalEvent } from '#app/pubsub';

const ICONS = {
  FOLLOWERS: IconHeart,
  SUBS: IconStar,
  NEW_SUBS: IconStar,
  SUB_POINTS: IconStar,
  NEW_SUB_POINTS: IconStar,
  NEW_ZIBS: IconZibs,
  NEW_CHEERERS: IconZibs,
} as const;

export function GoalIcon({
  contributionType,
  color,
}: {
  contributionType: CreatorGoalContributionType;
  color: ColorRole;
}) {
  const Icon = ICONS[contributionType];
  return <Icon size={20} fillColor={color} />;
}

const messages = defineMessages({
  progress: {
    id: 'GoalHighlight.progress',
    defaultMessage:
      '{current, number} / {target, number} {type, select, FOLLOWERS {followers} SUBS {subs} NEW_SUBS {new subs} SUB_POINTS {sub points} NEW_SUB_POINTS {new sub points} NEW_ZIBS {Zibs} other {cheerers}}',
  },
});

/** A goal's progress as text, such as "47 / 50 new subs". */
export const goalProgressText = (
  intl: IntlShape,
  goal: Pick<CreatorGoalEvent, 'contributionType' | 'currentContributions' | 'targetContributions'>,
): string =>
  intl.formatMessage(messages.progress, {
    type: goal.contributionType,
    current: goal.currentContributions,
    target: goal.targetContributions,
  });

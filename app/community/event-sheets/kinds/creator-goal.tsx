import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import type { CreatorGoalContributionType } from '#app/pubsub';
import { MobileCommerceSource } from '#app/telemetry';
import { useChatHandle, useHasComposer, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import type { CreatorGoalCategory } from '../../events-bar';
import { NoticeProgress } from '../../highlights/notice';
import { GoalCTA } from '../../leaderboards/views';
import { type EventSheetFragment, type EventSheetProps, SheetCountdownBar, SheetRow } from '../contract';

const messages = defineMessages({
  progress: {
    id: 'GoalSheet.progress',
    defaultMessage:
      '{current, number} / {target, number}{type, select, follow { followers} sub { subs} zibs { Zibs} cheer { cheerers} other {}}',
  },
  met: { id: 'GoalSheet.met', defaultMessage: 'Goal met!' },
  countdown: { id: 'GoalSheet.countdown', defaultMessage: 'Goal notice time remaining' },
});

/** One contribution type of each category: the button is the same for all of them. */
const CONTRIBUTION_TYPES: Record<CreatorGoalCategory, CreatorGoalContributionType> = {
  follow: 'FOLLOWERS',
  sub: 'SUBS',
  zibs: 'NEW_ZIBS',
  cheer: 'NEW_CHEERERS',
};

function Contribute({
  category,
  closeThen,
}: { category: CreatorGoalCategory } & Pick<EventSheetProps, 'closeThen'>) {
  const chat = useChatHandle();
  const { canSubscribe, isSubscribed, openSubscribePanel } = useTheatreSubscribe();
  const { canGift, openCommunityGift } = useTheatreGift();
  const offer = (isOffered: boolean, action: () => void) => (isOffered ? () => closeThen(action) : undefined);
  return (
    <GoalCTA
      contributionType={CONTRIBUTION_TYPES[category]}
      onCheer={offer(useHasComposer(), () => chat.openTray('cheer'))}
      onSubscribe={offer(canSubscribe, () => openSubscribePanel())}
      onGiftSub={offer(isSubscribed && canGift, () =>
        openCommunityGift(MobileCommerceSource.CreatorGoalDetail),
      )}
    />
  );
}

function CreatorGoalSheet({ event, privilege, onClose, closeThen }: EventSheetProps<'creator-goal'>) {
  const { goalType, currentAmount: current, targetAmount: target, isAchieved, description } = event.payload;
  const { formatMessage } = useIntl();
  const canContribute = goalType && !isAchieved && privilege !== 'broadcaster';
  return (
    <>
      {description && <CoreText bold>{description}</CoreText>}
      <SheetRow end={canContribute && <Contribute category={goalType} closeThen={closeThen} />}>
        <NoticeProgress
          {...{ current, target }}
          label={formatMessage(messages.progress, { current, target, type: goalType })}
        />
      </SheetRow>
      <SheetCountdownBar
        countdown={event.countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
        onComplete={onClose}
      />
    </>
  );
}

export const creatorGoalSheetFragment: EventSheetFragment<'creator-goal'> = {
  content: CreatorGoalSheet,
  title: ({ payload }, intl) => (payload.isAchieved ? intl.formatMessage(messages.met) : undefined),
};

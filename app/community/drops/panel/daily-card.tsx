/*
 * Renders one campaign's daily drops as a card, with a row per drop and, below the rows, a summary
 * of the rewards still queued. A row takes the day in focus from the model, shows that day's
 * reward, and hands its figures and window times to `DayProgress`. Nothing here keeps state: `now`
 * and `onAction` come from the panel and pass through the card to its rows. A press on a row's
 * button goes back up with the drop's ID as the reward group ID.
 */
import { useIntl } from 'react-intl';
import { Button, CoreText, defineMessages, Layout } from '#app/components';
import {
  claimAction,
  type DailyDrop,
  type DailyDropCard,
  type DropAction,
  dayInFocus,
  dropActionLabel,
  isDayDone,
} from '../model';
import { CardFrame, CardHeading } from '../views';
import { DayProgress } from './day-progress';
import { RewardRow } from './reward-rows';
import { RewardThumbnailStack } from './thumbnail-stack';

const messages = defineMessages({
  subtitle: { id: 'DailyDrop.subtitle', defaultMessage: 'Watch each day to earn rewards' },
  minutes: { id: 'DailyDrop.minutes', defaultMessage: '{current}/{required}min' },
  progress: { id: 'DailyDrop.progress', defaultMessage: '{reward}, {day} of {days}' },
  queued: {
    id: 'DailyDrop.queued',
    defaultMessage: '{count, plural, one {# more reward up next} other {# more rewards up next}}',
  },
});

interface DailyDropProps {
  now: number;
  onAction(action: DropAction, rewardGroupID: string): void;
}

function DailyDropRow({ drop, now, onAction }: DailyDropProps & { drop: DailyDrop }) {
  const intl = useIntl();
  const { formatMessage } = intl;
  const { days, windowExpiresAt, nextWindowStartsAt } = drop;
  const today = dayInFocus(days);
  // Everything below reads `today`, so a drop without a day in focus gets no row. `useIntl` has to
  // stay above this return, as hooks must run in the same order on every render.
  if (!today) return null;
  // The bar covers all days, while the amount beside it covers the focused day alone. The focused
  // day's requirement stands for every day: with three days of 60 minutes and 60, 30 and 0
  // watched, the bar is at 90 / (60 * 3) = 50%, and the text reads 30/60min.
  const minutes = days.reduce((sum, day) => sum + day.currentMinutes, 0);
  // This is `false` until the drop can be claimed, which leaves the button out. After that,
  // `claimAction` chooses the action from the account link.
  const action = drop.isClaimable && claimAction(drop.accountLinkURL);
  const testID = `daily-drop-${drop.id}`;
  return (
    <Layout gap="s0100" testID={testID}>
      <RewardRow reward={today.reward} caption={drop.categoryLabel} />
      <DayProgress
        day={today.day}
        totalDays={days.length}
        percent={(minutes / (today.requiredMinutes * days.length)) * 100}
        amount={formatMessage(messages.minutes, {
          current: today.currentMinutes,
          required: today.requiredMinutes,
        })}
        window={{ goalMet: isDayDone(today), windowExpiresAt, nextWindowStartsAt }}
        now={now}
        describe={(day) =>
          formatMessage(messages.progress, { reward: today.reward.name, day, days: days.length })
        }
        testID={testID}
      />
      {action && (
        <Button fullWidth onPress={() => onAction(action, drop.id)} testID={`${testID}-action`}>
          {dropActionLabel(intl, action)}
        </Button>
      )}
    </Layout>
  );
}

/** A brand's daily drops, and the rewards that wait behind them. */
export function DailyDropCampaignCard({ card, now, onAction }: DailyDropProps & { card: DailyDropCard }) {
  // Queued rewards without an icon drop out of the thumbnails but still count in the text: three
  // queued, one of them without an icon, give two thumbnails and "3 more rewards up next".
  const { formatMessage } = useIntl();
  const testID = `daily-drop-card-${card.id}`;
  return (
    <CardFrame testID={testID}>
      <CardHeading title={card.title} subtitle={formatMessage(messages.subtitle)} />
      {card.rows.map((drop) => (
        <DailyDropRow key={drop.id} drop={drop} now={now} onAction={onAction} />
      ))}
      {card.queued.length > 0 && (
        <Layout flexDirection="row" alignItems="center" gap="s0100">
          <RewardThumbnailStack
            urls={card.queued.flatMap(({ iconURL }) => iconURL || [])}
            testID={`${testID}-queued`}
          />
          <CoreText type="caption" color="alt-2">
            {formatMessage(messages.queued, { count: card.queued.length })}
          </CoreText>
        </Layout>
      )}
    </CardFrame>
  );
}

/*
 * Shows the points icon in its sizes and the rewards, goals and balance held by the channel points
 * context. PointsIcons needs only a channel login, while Rewards reads the context and hands the
 * whole value on to sendPointsEvents. The sole local state is whether the learn-more card is
 * expanded.
 */
import { use, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { SourceIconGift } from '#web/core-ui/icons';
import { TextElement } from '#web/core-ui/layout';
import { RECAP_ASSETS } from '#web/features/annual-recap';
import {
  ChannelPointsContext,
  CommunityPointsIcon,
  RewardsLearnMoreCard,
  summarizeReward,
} from '#web/features/community-points';
import { HelpArticle, helpArticleUrl } from '#web/platform';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';
import { sendPointsEvents } from './points-events';

/**
 * The const assertion keeps the literal types, so each entry can be passed as iconSize; a plain
 * array would widen to string.
 */
const ICON_SIZES = ['xsmall', 'small', 'medium', 'large', 'xlarge'] as const;

/** Belongs outside the provider, where the icon has to query its image. */
export function PointsIcons({ channel }: { channel: SceneChannel }) {
  // The last two icons get no channel login, which shows the component without a channel and with
  // the Zibs type.
  return (
    <Section title="Points icon">
      <Row>
        {ICON_SIZES.map((size) => (
          <CommunityPointsIcon key={size} channelLogin={channel.login} iconSize={size} />
        ))}
        <CommunityPointsIcon />
        <CommunityPointsIcon iconType="zibs" />
      </Row>
    </Section>
  );
}

export function Rewards({ channel }: { channel: SceneChannel }) {
  const points = use(ChannelPointsContext.Context);
  // The context value also stays whole in points, because the action below passes it on. Changed
  // reward IDs are spread into an array for display.
  const { isLoaded, hasLoadFailed, balance, pointName, communityGoals, rewardMap, changedRewardIDs } = points;
  const [isExpanded, setExpanded] = useState(false);
  // Goals are joined into one line such as "30 of 100, 5 of 50". With no goals the join gives an
  // empty string, which is falsy, so "none" is shown.
  return (
    <Section title="Rewards">
      <Value
        name="points"
        value={{ isLoaded, hasLoadFailed, balance, pointName, changed: [...changedRewardIDs] }}
      />
      <Value
        name="goals"
        value={
          communityGoals.map((goal) => `${goal.pointsContributed} of ${goal.amountNeeded}`).join(', ') ||
          'none'
        }
      />
      {Object.keys(rewardMap).map((id) => {
        // The summary is treated as optional: without one, the row falls back to the points icon
        // and leaves the cost and name blank.
        const summary = summarizeReward(rewardMap, id);
        return (
          <Row key={id}>
            <CommunityPointsIcon
              iconType={summary?.pricingType === 'ZIBS' ? 'zibs' : 'points'}
              iconSize="small"
            />
            <TextElement bold={summary?.isHighlighted}>
              {summary?.cost} · {summary?.name}
            </TextElement>
          </Row>
        );
      })}
      <RewardsLearnMoreCard
        expanded={isExpanded}
        title="Power-ups"
        description="Spend Zibs on effects that everybody in chat can see."
        imageURL={RECAP_ASSETS.wizardHat}
        imageAlt=""
        icon={<SourceIconGift size={20} />}
        button={<Button linkTo={helpArticleUrl(HelpArticle.PowerUps)}>Learn more</Button>}
        onHeaderClick={() => setExpanded(true)}
        onBodyClick={() => setExpanded(false)}
      />
      <Action label="Send the points events" run={() => sendPointsEvents(channel, points)} />
    </Section>
  );
}

import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { BOOST_MILESTONE_PERCENTAGE, type CommunityBoostEvent } from '#app/pubsub';
import { BoostArt, NoticeCard, NoticeProgress } from '../notice';
import type { HighlightRendererProps } from '../registry';

const messages = defineMessages({
  title: {
    id: 'BoostHighlight.title',
    defaultMessage:
      '{percent, plural, =0 {A Community Boost has started!} =100 {Community Boost complete!} other {Community Boost is #% there}}',
  },
  running: {
    id: 'BoostHighlight.running',
    defaultMessage: 'This stream is being recommended to new viewers.',
  },
  finished: {
    id: 'BoostHighlight.finished',
    defaultMessage: 'Say hello to everyone who just found this stream.',
  },
  progress: {
    id: 'BoostHighlight.progress',
    defaultMessage: '{current, number} of {target, number} recommendations',
  },
});

export function CommunityBoostHighlightRenderer(card: HighlightRendererProps<CommunityBoostEvent>) {
  const { milestone, totalGoalProgress: current, totalGoalTarget: target } = card.highlight.event.payload;
  const { formatMessage } = useIntl();
  return (
    <NoticeCard
      card={card}
      picture={<BoostArt />}
      title={formatMessage(messages.title, { percent: BOOST_MILESTONE_PERCENTAGE[milestone] })}
      subtitle={formatMessage(milestone === '100_percent' ? messages.finished : messages.running)}
      testID="highlight-community-boost"
    >
      <NoticeProgress
        current={current}
        target={target}
        label={formatMessage(messages.progress, { current, target })}
      />
    </NoticeCard>
  );
}

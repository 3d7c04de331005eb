import { useIntl } from 'react-intl';
import { CoreText, defineMessages, IconChannelPoints } from '#app/components';
import type { CommunityChallengeEvent } from '#app/pubsub';
import { NoticeCard, NoticeProgress } from '../notice';
import type { HighlightRendererProps } from '../registry';

const messages = defineMessages({
  started: { id: 'ChallengeHighlight.started', defaultMessage: 'A new community challenge has started!' },
  reached: {
    id: 'ChallengeHighlight.reached',
    defaultMessage: 'The community has raised {share, number, percent}',
  },
  progress: {
    id: 'ChallengeHighlight.progress',
    defaultMessage: '{current, number} of {target, number} points',
  },
});

export function CommunityChallengeHighlightRenderer(card: HighlightRendererProps<CommunityChallengeEvent>) {
  const {
    title,
    description,
    milestone,
    pointsContributed: current,
    goalAmount: target,
  } = card.highlight.event.payload;
  const { formatMessage } = useIntl();
  return (
    <NoticeCard
      card={card}
      picture={<IconChannelPoints size={24} fillColor="textLink" />}
      title={title}
      subtitle={
        milestone === 'started'
          ? formatMessage(messages.started)
          : // Rounded down: 100% would say that the challenge is over.
            formatMessage(messages.reached, { share: Math.floor((current * 100) / target) / 100 })
      }
      testID="highlight-community-challenge"
    >
      {!!description && <CoreText color="alt-2">{description}</CoreText>}
      <NoticeProgress
        current={current}
        target={target}
        label={formatMessage(messages.progress, { current, target })}
      />
    </NoticeCard>
  );
}

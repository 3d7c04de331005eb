import { useIntl } from 'react-intl';
import { CoreText, defineMessages, formatDigitalDuration, useTimeoutCountdown } from '#app/components';
import type { LofterOpportunityEvent } from '#app/pubsub';
import { BoostArt, NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';

const messages = defineMessages({
  title: { id: 'LofterHighlight.title', defaultMessage: 'Lofter is boosting this stream' },
  timeLeft: { id: 'LofterHighlight.timeLeft', defaultMessage: '{time} left' },
  explanation: {
    id: 'LofterHighlight.explanation',
    defaultMessage:
      'While the boost runs, the stream is recommended to more viewers. {count, plural, =0 {} one {# recommendation so far.} other {# recommendations so far.}}',
  },
});

export function LofterHighlightRenderer(card: HighlightRendererProps<LofterOpportunityEvent>) {
  const { event, expiresAt } = card.highlight;
  const { formatMessage } = useIntl();
  return (
    <NoticeCard
      card={card}
      picture={<BoostArt />}
      title={formatMessage(messages.title)}
      subtitle={expiresAt !== undefined && <TimeLeft endMs={expiresAt} />}
      testID="highlight-lofter"
    >
      <CoreText color="alt-2">
        {formatMessage(messages.explanation, { count: event.payload.impressionsContributed })}
      </CoreText>
    </NoticeCard>
  );
}

/** The time left. It is a separate component, so that a tick doesn't re-render the card. */
function TimeLeft({ endMs }: { endMs: number }) {
  const { formatMessage, locale } = useIntl();
  const { secondsRemaining } = useTimeoutCountdown(endMs);
  const time = formatDigitalDuration(locale, secondsRemaining, { unpaddedLeading: true });
  return formatMessage(messages.timeLeft, { time });
}

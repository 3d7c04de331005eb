/*
 * Tells that a shared chat has started or that somebody has joined it. The event is first turned
 * into a string, which is then wrapped in Sentence and shown as a muted caption in a StatusLine.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { Sentence } from '../parts/sentence';
import { StatusLine } from '../shells/status-line';

const messages = defineMessages({
  started: { id: 'SharedChatLine.started', defaultMessage: 'Shared Chat started!' },
  joined: { id: 'SharedChatLine.joined', defaultMessage: '{login} Joined the Shared Chat!' },
  somebodyJoined: { id: 'SharedChatLine.somebodyJoined', defaultMessage: 'Joined the Shared Chat!' },
});

type SharedChatEvent = LineOf<'sharedchat'>;

export function sharedChatMessage(intl: IntlShape, event: SharedChatEvent): string {
  const { detail, participantDisplayName: login } = event;
  // "start" is the one detail with its own text; whatever else arrives is told as a joining.
  if (detail === 'start') return intl.formatMessage(messages.started);
  // A missing or empty name gives the sentence without one, so the line doesn't begin with a gap.
  return login ? intl.formatMessage(messages.joined, { login }) : intl.formatMessage(messages.somebodyJoined);
}

export const SharedChatLine = ({ event }: { event: SharedChatEvent }) => (
  <StatusLine testID="chat-sharedchat-line">
    <CoreText type="caption" color="alt-2">
      <Sentence>{sharedChatMessage(useIntl(), event)}</Sentence>
    </CoreText>
  </StatusLine>
);

export const sharedChatLines = {
  sharedchat: (event) => <SharedChatLine event={event} />,
} satisfies LineRenderers;

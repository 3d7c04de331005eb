import { useIntl } from 'react-intl';
import type { InlinePrivateCalloutLine } from '#app/chat';
import { useInlineCalloutCta } from '#app/chat-lines';
import { darkTheme, defineMessages, ThemeProvider } from '#app/components';
import { CorvaleInlineCalloutCard } from './inline-card';

const messages = defineMessages({ onlyYou: { id: 'hldcSV', defaultMessage: 'Only visible to you' } });

/** A callout's echo in the transcript: a card that is dark in every theme. */
export function CorvaleInlineCalloutLine({ line }: { line: InlinePrivateCalloutLine }) {
  const { formatMessage } = useIntl();
  const onPressCta = useInlineCalloutCta(line);
  return (
    <ThemeProvider theme={darkTheme}>
      <CorvaleInlineCalloutCard
        line={line}
        lockLabel={formatMessage(messages.onlyYou)}
        onPressCta={onPressCta}
        testID="corvale-inline-callout-line"
      />
    </ThemeProvider>
  );
}

import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { useChannelBadges } from '#app/chat-lines';
import { CoreImage, defineMessages } from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { LoadingPlaceholder, LogList, ModLogsDateSeparator, TextPlaceholder } from '../list';
import { ModLogsMessageLine } from './message-line';
import { buildVCMLListItems } from './model';
import { type MessageSources, useModLogsLiveMessages } from './use-live-messages';

const TEST_ID = 'mod-logs-messages';
const SLEEPING_EMOTE_ID = '29';
const EMOTE_STYLE = { width: 28, height: 28 };

const texts = defineMessages({
  error: { id: 'ModLogs.messagesError', defaultMessage: 'Unable to load messages.' },
  empty: { id: 'ModLogs.messagesEmpty', defaultMessage: "This user hasn't chatted in the channel." },
  // The name of an emote.
  emote: { id: 'ModLogs.emptyEmote', defaultMessage: 'Snoozle' },
});

export function MessagesPage({ channelLogin, ...sources }: MessageSources & { channelLogin: string }) {
  const { formatMessage } = useIntl();
  const { badgeRegistry } = useChannelBadges(channelLogin);
  const { messages, isLoading, hasFailed, hasMore, loadMore, retry } = useModLogsLiveMessages(sources);
  const items = useMemo(() => buildVCMLListItems(messages), [messages]);

  if (isLoading) return <LoadingPlaceholder testID={TEST_ID} />;
  if (hasFailed)
    return <TextPlaceholder text={formatMessage(texts.error)} onRetry={retry} testID={`${TEST_ID}-error`} />;
  if (items.length === 0) {
    const emote = (
      <CoreImage
        src={makeEmoteURL(SLEEPING_EMOTE_ID, 2)}
        alt={formatMessage(texts.emote)}
        style={EMOTE_STYLE}
      />
    );
    return <TextPlaceholder image={emote} text={formatMessage(texts.empty)} testID={`${TEST_ID}-empty`} />;
  }
  return (
    <LogList
      items={items}
      keyOf={({ key }) => key}
      renderRow={(item) =>
        item.kind === 'date' ? (
          <ModLogsDateSeparator date={item.date} testID={`${TEST_ID}-date`} />
        ) : (
          <ModLogsMessageLine message={item.message} badgeRegistry={badgeRegistry} />
        )
      }
      hasMore={hasMore}
      loadMore={loadMore}
      testID={TEST_ID}
    />
  );
}

import { ChatDisplaySettingsProvider } from '#app/chat-lines';
import { TheatreSessionEventsBar } from '#app/community/event-sheets';
import { useChannel } from '#app/theatre-session';
import { useChatDisplaySettingsValue } from '../chat';

export function EventsBarServices() {
  const { id, login } = useChannel();
  return (
    // For the pinned message's sheet, which shows a line of chat.
    <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
      <TheatreSessionEventsBar channelId={id} channelLogin={login} />
    </ChatDisplaySettingsProvider>
  );
}

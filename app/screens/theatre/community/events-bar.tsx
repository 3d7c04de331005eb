import { TheatreSessionEventsBar } from '#app/community/event-sheets';
import { useChannel } from '#app/theatre-session';

export function EventsBarServices() {
  const { id, login } = useChannel();
  return <TheatreSessionEventsBar channelId={id} channelLogin={login} />;
}

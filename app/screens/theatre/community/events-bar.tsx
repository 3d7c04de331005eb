import { TheatreSessionEventsBar } from '#app/community/events-bar/session';
import { useChannel } from '#app/theatre-session';

export function EventsBarServices() {
  const { id, login, isLive, viewer } = useChannel();
  return (
    <TheatreSessionEventsBar channelId={id} channelLogin={login} currentUserID={viewer.id} isLive={isLive} />
  );
}

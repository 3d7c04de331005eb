import { AnnouncementTimer, ExpiryReaper, useEventsBar } from '../events-bar';
import { PipSheetDismissManager } from '../kernel';
import type { EventSheetSession } from './contract';
import { EventSheet } from './event-sheet';

/** Keeps the nearest events bar in time, and hosts its sheet. The kinds' services fill it. */
export function TheatreSessionEventsBar({
  channelId,
  ...session
}: Omit<EventSheetSession, 'channelId'> & { channelId: string | undefined }) {
  const { clearSelectedEvent } = useEventsBar();
  if (!channelId) return null;
  return (
    <>
      <AnnouncementTimer />
      <ExpiryReaper />
      <PipSheetDismissManager onEnterPip={clearSelectedEvent} />
      <EventSheet key={channelId} {...session} channelId={channelId} />
    </>
  );
}

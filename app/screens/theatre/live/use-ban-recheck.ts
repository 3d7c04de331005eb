import { useRef } from 'react';
import { usePlatform } from '#app/platform';
import { chatRoomsUser, usePubsubTopic } from '#app/pubsub';
import { useChannel, useTheatreStoreApi } from '#app/theatre-session';
import { useTheatrePlayerControls } from '../video';

/**
 * Reloads the stream when the viewer is banned or unbanned: the new playback token raises or lifts the ban
 * gate. Listens to the push topic itself, because the chat panel may be unmounted.
 */
export function useBanRecheck(): void {
  const channelId = useChannel().id;
  const { restart } = useTheatrePlayerControls();
  const store = useTheatreStoreApi();
  const { userId } = usePlatform().session;
  /** The channel of a pushed ban, whose gate may not be up yet. */
  const bannedIn = useRef<string | null>(null);
  usePubsubTopic(chatRoomsUser(userId), ({ action, channelID, targetID }) => {
    if (channelID !== channelId || targetID !== userId) return;
    const theatre = store.getState();
    if (action === 'ban') {
      bannedIn.current = channelID;
      // The archive has its own playback token, which a ban doesn't revoke. Return to live, where the gate applies.
      if (theatre.dvrContent) theatre.setDvrContent(null);
      restart();
    } else if (action === 'unban' && (theatre.playerError || bannedIn.current === channelID)) {
      // "unban" also ends a timeout, which must not interrupt the video.
      bannedIn.current = null;
      restart();
    }
  });
}

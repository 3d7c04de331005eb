import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import { mediaSession, type PlayerLoad } from '#app/player';

const ALBUM = 'Vexora';

export interface MediaSessionManagerProps {
  ownerId: string;
  title: string;
  subtitle?: string | null;
  artworkUrl?: string | null;
  isPlaying: boolean;
  /** Whether playback has started once. Nothing is published before. */
  hasPlayed?: boolean;
  enabled?: boolean;
  isParticipatingDJ?: boolean;
  /** The load that the player's view can't get now. */
  heldLoad?: PlayerLoad | null;
  onPlay?(): void;
  onPause?(): void;
  onStop?(): void;
}

/** Publishes a player's entry in the system's media controls, and receives their commands. */
export function MediaSessionManager(props: MediaSessionManagerProps): null {
  const { ownerId, title, subtitle, artworkUrl, isPlaying } = props;
  const { hasPlayed = true, enabled = true, isParticipatingDJ = false, heldLoad } = props;

  const isPublished = useRef(false);
  useEffect(() => {
    const wasPublished = isPublished.current;
    isPublished.current = enabled && hasPlayed;
    if (isPublished.current) {
      const metadata = {
        title,
        ...(subtitle ? { artist: subtitle } : {}),
        album: ALBUM,
        ...(artworkUrl ? { artworkUrl } : {}),
        participatingDJ: isParticipatingDJ,
        ...(heldLoad ? { stream: heldLoad } : {}),
      };
      mediaSession.setMetadata(metadata, ownerId);
    } else if (!enabled || wasPublished) {
      mediaSession.clear(ownerId);
    }
  }, [ownerId, enabled, hasPlayed, title, subtitle, artworkUrl, isParticipatingDJ, heldLoad]);

  useEffect(() => {
    if (enabled && hasPlayed) mediaSession.setPlaybackState(isPlaying ? 'playing' : 'paused', ownerId);
  }, [ownerId, enabled, hasPlayed, isPlaying]);

  useEffect(() => () => void mediaSession.clear(ownerId), [ownerId]);

  const latest = useLatestRef({ ...props, enabled });
  useEffect(() => {
    const subscription = mediaSession.onRemoteCommand((received) => {
      const { isPlaying, enabled, onPlay, onPause, onStop } = latest.current;
      const toggled = isPlaying ? 'pause' : 'play';
      const command = received === 'togglePlayPause' ? toggled : received;
      if (command === 'play') onPlay?.();
      if (command === 'pause' && enabled) onPause?.();
      if (command === 'stop' && enabled) onStop?.();
    });
    return () => subscription.remove();
  }, [latest]);
  return null;
}

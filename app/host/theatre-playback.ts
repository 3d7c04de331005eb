import { lifecycle, type Subscription } from '#app/platform';
import { subscribeHostTheatrePlayback } from './subscriptions';

let isStopped = false;

/** Notes whether the host has stopped the theatre's playback, for a player that mounts after the event. */
export const startTheatrePlaybackSync = (): Subscription =>
  subscribeHostTheatrePlayback((isPlaying) => {
    isStopped = !isPlaying;
  });

/**
 * Whether a player that mounts now must wait for the host. With the app in front of the viewer none does, even if the host
 * stopped a theatre that has closed since, and never said more.
 */
export const isTheatrePlaybackStopped = (): boolean => isStopped && lifecycle().getState() !== 'active';

import { lifecycle, type Subscription } from '#app/platform';
import { subscribeHostTheatrePlayback } from './subscriptions';

let isStopped = false;

/** Notes whether the host has stopped the theatre's playback, for a player that mounts after the event. */
export const startTheatrePlaybackSync = (): Subscription =>
  subscribeHostTheatrePlayback((isPlaying) => {
    isStopped = !isPlaying;
  });

/**
 * Whether a player that mounts now must wait for the host. Never while the app is active: a host whose theatre has closed
 * may not report that the viewer is back, so its last event can be out of date.
 */
export const isTheatrePlaybackStopped = (): boolean => isStopped && lifecycle().getState() !== 'active';

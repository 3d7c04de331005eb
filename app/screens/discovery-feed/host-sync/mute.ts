import { createStore } from 'zustand/vanilla';
import { isReceiverPlaying, pictureInPicture } from '#app/player';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';
import { isMiniPlayerHeard } from '#app/theatre-session/entry';

export const isFeedMuted = (): boolean => getStorageValue(feedMuted);
export const setFeedMuted = (isMuted: boolean): void => setStorageValue(feedMuted, isMuted);

const mutedByHost = createStore(() => false);

/** Whether the latest mute came from the host. Raising the volume doesn't undo such a mute. */
export const getFeedMutedByNative = mutedByHost.getState;
export const setFeedMutedByNative = (isMuted: boolean): void => mutedByHost.setState(isMuted);

/**
 * Whether a stream beside the feed has the sound, also on a television. Unless the viewer asks for it, the feed must not take
 * it: that pauses a stream on the phone, and sounds together with the television.
 */
export const isStreamHeard = (): boolean =>
  pictureInPicture.getState() !== 'inactive' || isMiniPlayerHeard() || isReceiverPlaying();

/** Unmutes the feed without storing that as the viewer's choice. */
export function unmuteFeedForThisRun(): void {
  setFeedMutedByNative(false);
  setStorageValue(feedMuted, false, { forceExplicit: true, persist: false });
}

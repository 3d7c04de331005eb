import { createStore } from 'zustand/vanilla';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';

export const isFeedMuted = (): boolean => getStorageValue(feedMuted);
export const setFeedMuted = (isMuted: boolean): void => setStorageValue(feedMuted, isMuted);

const mutedByHost = createStore(() => false);

/** Whether the latest mute came from the host. Raising the volume doesn't undo such a mute. */
export const getFeedMutedByNative = mutedByHost.getState;
export const setFeedMutedByNative = (isMuted: boolean): void => mutedByHost.setState(isMuted);

/** Unmutes the feed without storing that as the viewer's choice. */
export function unmuteFeedForThisRun(): void {
  setFeedMutedByNative(false);
  setStorageValue(feedMuted, false, { forceExplicit: true, persist: false });
}

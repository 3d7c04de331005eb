/*
 * Carries the host's mute-by-default setting over to the feed's own mute state. `muteIfOn` runs at
 * mount and on each return from the background, and can only mute. The subscription handles
 * changes in between, and both share `lastApplied`, the host value acted on last.
 */
import { useCallback, useEffect, useRef } from 'react';
import { muteFeedByDefault } from '#app/host';
import { useOnReturnFromBackground } from '#app/platform';
import { feedMuted } from '#app/settings';
import { setStorageValue } from '#app/storage';
import { isStreamHeard } from './mute';

const apply = (isMuted: boolean) => setStorageValue(feedMuted, isMuted, { forceExplicit: true });

/** While the host's setting is on, the feed is silent at every mount and every return from the background. */
export function useApplyMuteFeedByDefault(): void {
  const lastApplied = useRef(false);
  const muteIfOn = useCallback(() => {
    lastApplied.current = muteFeedByDefault.getMuteFeedByDefault();
    if (lastApplied.current) apply(true);
  }, []);
  useEffect(() => {
    const subscription = muteFeedByDefault.subscribe((isOn) => {
      // A repeated value is dropped, so a second "off" can't undo a mute that the viewer chose.
      if (typeof isOn !== 'boolean' || isOn === lastApplied.current) return;
      lastApplied.current = isOn;
      // Turning it on mutes in any case. Turning it off unmutes only if no other stream has the
      // sound.
      if (isOn || !isStreamHeard()) apply(isOn);
    });
    muteIfOn();
    return () => subscription.remove();
  }, [muteIfOn]);
  useOnReturnFromBackground(muteIfOn);
}

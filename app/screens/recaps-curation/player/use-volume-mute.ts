import { useEffect, useState } from 'react';
import { joinSubscriptions, noop } from '#app/platform';
import { subscribeVolumeOutput, systemVolume } from '#app/player';
import { isMiniPlayerHeard } from '#app/theatre-session/entry';

/**
 * A muted flag that follows the volume keys: silence mutes, and turning the volume up unmutes. Beside a mini player that is
 * heard, it begins muted and leaves the keys to that.
 */
export function useVolumeMute() {
  const [isMuted, setMuted] = useState(false);

  useEffect(() => {
    let lastVolume: number | null = null;
    let isMounted = true;
    if (isMiniPlayerHeard()) setMuted(true);
    function onVolume(volume: number, isByViewer = true): void {
      if (volume <= 0) setMuted(true);
      else if (isByViewer && lastVolume !== null && volume > lastVolume && !isMiniPlayerHeard())
        setMuted(false);
      lastVolume = volume;
    }
    const subscription = joinSubscriptions(
      systemVolume.subscribe((volume) => onVolume(volume)),
      subscribeVolumeOutput((volume) => onVolume(volume, false)),
    );
    systemVolume.getVolume().then((volume) => {
      if (isMounted && lastVolume === null) onVolume(volume);
    }, noop);
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, []);

  return [isMuted, setMuted] as const;
}

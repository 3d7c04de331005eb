import { useEffect, useState } from 'react';
import { joinSubscriptions, noop } from '#app/platform';
import { subscribeVolumeOutput, systemVolume } from '#app/player';

/** A muted flag that follows the volume keys: silence mutes, and turning the volume up unmutes. */
export function useVolumeMute() {
  const [isMuted, setMuted] = useState(false);

  useEffect(() => {
    let lastVolume: number | null = null;
    let isMounted = true;
    function onVolume(volume: number, isByViewer = true): void {
      if (volume <= 0) setMuted(true);
      else if (isByViewer && lastVolume !== null && volume > lastVolume) setMuted(false);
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

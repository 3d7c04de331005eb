import { type RefObject, useEffect, useState } from 'react';
import { audioOnlyRendition, backgroundSound } from '#app/host';
import { joinSubscriptions, useLatestRef } from '#app/platform';
import { adState, type PlayerAPI, type PlayerQualities, pictureInPicture } from '#app/player';
import { AUDIO_ONLY_QUALITY } from './names';

/** The quality that the viewer wants, now or in their preferences: null for automatic, absent while it isn't known. */
export type PickedQualityRef = RefObject<string | null | undefined>;

interface BackgroundAudioRenditionOptions {
  playerApiRef: RefObject<PlayerAPI | null>;
  pickedQualityRef: PickedQualityRef;
  qualities: PlayerQualities | null;
  /** Whether the viewer is in audio-only mode. */
  audioOnly: boolean;
  /** Whether playback may continue in the background. */
  canPlayInBackground: boolean;
}

/** Switches to the audio-only rendition while video isn't needed, and restores the quality afterwards. */
export function useBackgroundAudioRendition(options: BackgroundAudioRenditionOptions): void {
  const latest = useLatestRef(options);
  const [rendition] = useState(() => {
    let isOn = false;

    function switchOn(qualities: PlayerQualities | null): void {
      if (adState.getState().playing || !qualities?.names.includes(AUDIO_ONLY_QUALITY)) return;
      const { pickedQualityRef } = latest.current;
      isOn = true;
      // A quality that was just picked may not be in the report yet.
      if (pickedQualityRef.current === undefined)
        pickedQualityRef.current = (!qualities.auto && qualities.current) || null;
      if (audioOnlyRendition.setAudioOnlyRendition(true, null)) return;
      latest.current.playerApiRef.current?.setQuality(AUDIO_ONLY_QUALITY);
    }

    function switchOff(): void {
      isOn = false;
      const { qualities, playerApiRef, pickedQualityRef } = latest.current;
      const { current: picked } = pickedQualityRef;
      const pinned = picked && qualities?.names.includes(picked) ? picked : null;
      if (audioOnlyRendition.setAudioOnlyRendition(false, pinned)) return;
      if (pinned) playerApiRef.current?.setQuality(pinned);
      else playerApiRef.current?.setAutoQuality();
    }

    return {
      evaluate(): void {
        const { audioOnly, canPlayInBackground, qualities } = latest.current;
        const isWanted = audioOnly || (backgroundSound.isAllowed() && canPlayInBackground);
        // Picture-in-picture needs the video.
        if (isWanted && pictureInPicture.getState() === 'inactive') {
          if (!isOn) switchOn(qualities);
        } else if (isOn) {
          switchOff();
        }
      },
    };
  });

  useEffect(() => {
    const subscription = joinSubscriptions(
      backgroundSound.subscribe(rendition.evaluate),
      pictureInPicture.subscribe(rendition.evaluate),
      adState.subscribe(rendition.evaluate),
    );
    return () => subscription.remove();
  }, [rendition]);
  const { audioOnly, canPlayInBackground, qualities } = options;
  // biome-ignore lint/correctness/useExhaustiveDependencies: `evaluate` reads these through a ref
  useEffect(rendition.evaluate, [rendition, audioOnly, canPlayInBackground, qualities]);
}

/*
 * Connects two ad transparency sheets to the theatre session, which holds whether each is open.
 * The first is driven by a flag, the second by the ad itself, where null means closed.
 */
import { useState } from 'react';
import { SdaDsaSheet, TheatreAdDSASheet } from '#app/ads/transparency';
import { useTrack } from '#app/platform';
import { adState } from '#app/player';
import { useChannel, useTheatreSelector } from '#app/theatre-session';

export function TheatreAdTransparencySheet() {
  return (
    <TheatreAdDSASheet
      visible={useTheatreSelector((state) => state.dsaSheetOpen)}
      onClose={useTheatreSelector((state) => state.closeDsaSheet)}
      adState={adState}
      track={useTrack()}
      channelName={useChannel().login}
    />
  );
}

export function TheatreDisplayAdSheet() {
  const ad = useTheatreSelector((state) => state.displayAdSheet);
  const setAd = useTheatreSelector((state) => state.setDisplayAdSheet);
  const track = useTrack();
  const { login } = useChannel();
  // Outlives `ad`, for the exit animation.
  const [opened, setOpened] = useState(ad);
  // Setting state while rendering makes React render again at once with the new ad. The comparison
  // stops the loop, and a null ad leaves the last one in place.
  if (ad && ad !== opened) setOpened(ad);
  return (
    opened && (
      <SdaDsaSheet
        visible={ad !== null}
        onClose={() => setAd(null)}
        ad={opened}
        track={track}
        channelName={login}
      />
    )
  );
}

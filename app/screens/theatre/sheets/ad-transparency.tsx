import { TheatreAdDSASheet } from '#app/ads/transparency';
import { useAnalytics } from '#app/platform';
import { adState } from '#app/player';
import { useChannel, useTheatreSelector } from '#app/theatre-session';

export function TheatreAdTransparencySheet() {
  return (
    <TheatreAdDSASheet
      visible={useTheatreSelector((state) => state.dsaSheetOpen)}
      onClose={useTheatreSelector((state) => state.closeDsaSheet)}
      adState={adState}
      track={useAnalytics().track}
      channelName={useChannel().login}
    />
  );
}

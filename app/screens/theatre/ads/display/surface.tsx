import { StreamDisplayAdSurface, type StreamDisplayAdSurfaceProps } from '#app/ads/display';
import { useTrack } from '#app/platform';
import { useChannel, useTheatreSelector } from '#app/theatre-session';
import { useDisplayAdsStore } from './store';

/** A display-ad surface, connected to the theatre. */
export function TheatreSdaSurface(
  props: Omit<StreamDisplayAdSurfaceProps, 'impressionLatch' | 'onPressDSA' | 'track' | 'channelName'>,
) {
  return (
    <StreamDisplayAdSurface
      {...props}
      impressionLatch={useDisplayAdsStore().getState().impressionLatch}
      onPressDSA={useTheatreSelector((state) => state.setDisplayAdSheet)}
      track={useTrack()}
      channelName={useChannel().login}
    />
  );
}

import { StreamDisplayAdSurface, type StreamDisplayAdSurfaceProps } from '#app/ads/display';
import { usePlatform } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { useSdaImpressionLatch } from './latch';

/** A display-ad surface with the theatre's latch and channel. */
export function TheatreSdaSurface(
  props: Omit<StreamDisplayAdSurfaceProps, 'impressionLatch' | 'track' | 'channelName'>,
) {
  return (
    <StreamDisplayAdSurface
      {...props}
      impressionLatch={useSdaImpressionLatch()}
      track={usePlatform().analytics.track}
      channelName={useChannel().login}
    />
  );
}

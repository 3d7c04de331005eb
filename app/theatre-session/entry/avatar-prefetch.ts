import { useEffect } from 'react';
import { Image } from 'react-native';
import { usePreloadedChannel } from './preloaded-theatre';

/** Has the channel's picture ready before the service has told of the channel. */
export function useTheatreAvatarPrefetch(channelLogin: string): void {
  const url = usePreloadedChannel(channelLogin)?.profileImageURL;
  useEffect(() => {
    if (url) Image.prefetch(url).catch(() => {});
  }, [url]);
}

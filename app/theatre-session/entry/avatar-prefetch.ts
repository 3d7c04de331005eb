import { useEffect } from 'react';
import { Image } from 'react-native';
import { noop } from '#app/platform';
import { usePreloadedChannel } from './preloaded-theatre';

/** Prefetches the channel's avatar before the channel's query has loaded. */
export function useTheatreAvatarPrefetch(channelLogin: string): void {
  const url = usePreloadedChannel(channelLogin)?.profileImageURL;
  useEffect(() => {
    if (url) Image.prefetch(url).catch(noop);
  }, [url]);
}

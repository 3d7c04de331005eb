import { useEffect } from 'react';
import { Image } from 'react-native';
import { parsePreloadedTheatre, usePreloadedTheatre } from './preloaded-theatre';

/** Has the channel's picture ready before the service has told of the channel. */
export function useTheatreAvatarPrefetch(channelLogin: string): void {
  const theatre = parsePreloadedTheatre(usePreloadedTheatre());
  const isThisOne = theatre?.login.toLowerCase() === channelLogin.toLowerCase();
  const url = isThisOne ? theatre?.profileImageURL : undefined;
  useEffect(() => {
    if (url) Image.prefetch(url).catch(() => {});
  }, [url]);
}

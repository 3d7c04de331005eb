import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo, useRef, useState } from 'react';
import type { PlaybackError, PlayerContent } from '#app/player';
import { pickClipSourceUrl } from '../../cards/playback';
import type { ClipAsset, ClipContent } from '../../model';
import { DEEP_LINKED_CLIP_QUERY } from '../../store';

/** A clip's signed URL. The player can't renew the token of a plain URL, so a refused one is renewed here, once. */
export function useClipSource(clip: ClipContent, asset: ClipAsset | undefined, isActive: boolean) {
  const client = useApolloClient();
  const [{ token, attempt }, setLoad] = useState({ token: clip.playbackAccessToken, attempt: 0 });
  const [hasFailed, setFailed] = useState(false);
  const mayRenew = useRef(true);
  const content = useMemo((): PlayerContent | undefined => {
    const url = pickClipSourceUrl(asset, token);
    return url ? { type: 'url', url } : undefined;
  }, [asset, token]);

  async function reload(): Promise<void> {
    mayRenew.current = false;
    setFailed(false);
    const response = await client
      .query({ query: DEEP_LINKED_CLIP_QUERY, variables: { slug: clip.slug ?? '' }, fetchPolicy: 'no-cache' })
      .catch(() => undefined);
    const renewed = response?.data?.clip?.playbackAccessToken;
    if (renewed) setLoad((before) => ({ token: renewed, attempt: before.attempt + 1 }));
    else setFailed(true);
  }

  // A clip that failed while it was only warming up gets another try when the viewer reaches it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on activation
  useEffect(() => {
    if (isActive && hasFailed) void reload();
  }, [isActive]);

  return {
    /** Undefined for a clip without an asset or a token. */
    content,
    attempt,
    hasFailed,
    reload,
    onPlaying(): void {
      mayRenew.current = true;
      setFailed(false);
    },
    onError({ reason }: PlaybackError): void {
      if (reason === 'unauthorized' && mayRenew.current) void reload();
      else setFailed(true);
    },
  };
}

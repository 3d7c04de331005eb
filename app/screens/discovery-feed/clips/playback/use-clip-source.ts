import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo, useRef, useState } from 'react';
import { clock } from '#app/platform';
import type { PlaybackError, PlayerContent } from '#app/player';
import { pickClipSourceUrl } from '../../cards/playback';
import type { ClipAsset, ClipContent } from '../../model';
import { DEEP_LINKED_CLIP_QUERY } from '../../store';

/** A load that fails sooner, as without a network, leaves the failure message in place. */
const RELOAD_SHOWS_MS = 500;

/** A clip's signed URL. The player can't renew the token of a plain URL, so a refused one is renewed here, once. */
export function useClipSource(clip: ClipContent, asset: ClipAsset | undefined, isActive: boolean) {
  const client = useApolloClient();
  const [{ token, attempt }, setLoad] = useState({ token: clip.playbackAccessToken, attempt: 0 });
  // "reloading" is a failed clip that the player loads again by itself.
  const [outcome, setOutcome] = useState<'none' | 'failed' | 'reloading'>('none');
  const hasFailed = outcome !== 'none';
  const mayRenew = useRef(true);
  const content = useMemo((): PlayerContent | undefined => {
    const url = pickClipSourceUrl(asset, token ?? clip.playbackAccessToken);
    return url ? { type: 'url', url } : undefined;
  }, [asset, token, clip.playbackAccessToken]);

  async function reload(): Promise<void> {
    mayRenew.current = false;
    setOutcome('none');
    const response = await client
      .query({
        query: DEEP_LINKED_CLIP_QUERY,
        variables: { slug: clip.slug ?? '' },
        fetchPolicy: 'no-cache',
        // Only the token matters here.
        errorPolicy: 'all',
      })
      .catch(() => undefined);
    const renewed = response?.data?.clip?.playbackAccessToken;
    if (renewed) setLoad((before) => ({ token: renewed, attempt: before.attempt + 1 }));
    else setOutcome('failed');
  }

  useEffect(() => {
    if (outcome !== 'reloading') return;
    const timer = clock().setTimeout(() => setOutcome('none'), RELOAD_SHOWS_MS);
    return () => clock().clearTimeout(timer);
  }, [outcome]);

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
    /** Call this when a player starts to load the clip. */
    onLoad(): void {
      setOutcome((before) => (before === 'failed' ? 'reloading' : before));
    },
    onPlaying(): void {
      mayRenew.current = true;
      setOutcome('none');
    },
    onError({ reason }: PlaybackError): void {
      if (reason === 'unauthorized' && mayRenew.current) void reload();
      else setOutcome('failed');
    },
  };
}

import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { graphql } from '#app/graphql';
import { noop } from '#app/platform';
import type { ClipDownloadSource } from './source';

const CLIP_DOWNLOAD_QUERY = graphql(`
  query ClipDownload($slug: ID!) {
    clip(slug: $slug) {
      id
      slug
      createdAt
      assets {
        id
        aspectRatio
        createdAt
        creationState
        downloadQualities {
          quality
          videoCodec
          sourceURL
        }
        videoQualities(params: { supportedCodecs: [AVC, HEVC] }) {
          frameRate
          quality
          videoCodec
          sourceURL
        }
      }
      playbackAccessToken(params: { platform: "web", playerType: "clips-download" }) {
        signature
        value
      }
    }
  }
`);

/** What a refresh found: null when the clip is gone, "unchanged" when the request failed. */
type RefreshResult = ClipDownloadSource | null | 'unchanged';
export type RefreshClipDownload = (onResult: (result: RefreshResult) => void) => void;

const refreshingSlugs = new Set<string>();

export const isClipDownloadRefreshing = (slug: string): boolean => refreshingSlugs.has(slug);
export const __resetClipDownloadRefreshForTests = (): void => refreshingSlugs.clear();

/** Reads a clip's assets with a new token. Never rejects; "joined" while a refresh of the same clip runs. */
export async function refreshClipDownloadSource(
  client: ApolloClient,
  slug: string,
): Promise<RefreshResult | 'joined'> {
  if (refreshingSlugs.has(slug)) return 'joined';
  refreshingSlugs.add(slug);
  try {
    const { data, error } = await client.query({
      query: CLIP_DOWNLOAD_QUERY,
      variables: { slug },
      fetchPolicy: 'no-cache',
    });
    if (!data || error) return 'unchanged';
    if (!data.clip) return null;
    const { createdAt, assets, playbackAccessToken: token } = data.clip;
    return { slug, createdAt, assets, token };
  } catch {
    return 'unchanged';
  } finally {
    refreshingSlugs.delete(slug);
  }
}

/** A caller that joins a running refresh gets no result: check `isClipDownloadRefreshing` first. */
export function useRefreshClipDownloadSource(slug: string): RefreshClipDownload {
  const client = useApolloClient();
  return useCallback(
    (onResult) => {
      refreshClipDownloadSource(client, slug)
        .then((result) => result !== 'joined' && onResult(result))
        .catch(noop);
    },
    [client, slug],
  );
}

import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { graphql } from '#app/graphql';
import { noop } from '#app/platform';
import type { EditorClip } from './operations';

const CLIP_TOKEN_QUERY = graphql(`
  query ClipToken($slug: ID!) {
    clip(slug: $slug) {
      id
      playbackAccessToken(params: { platform: "web", playerType: "clips-download" }) { signature value }
    }
  }
`);

type ClipToken = EditorClip['playbackAccessToken'];

/**
 * The token that signs a clip's files. It ends after some minutes: `readToken` resolves with a new one, if there is one,
 * and `renew` also makes it the current one, which loads the playing file again.
 */
export function useClipToken(slug: string, first: ClipToken) {
  const client = useApolloClient();
  const [token, setToken] = useState(first);

  async function readToken(): Promise<ClipToken | undefined> {
    const request = { query: CLIP_TOKEN_QUERY, variables: { slug }, fetchPolicy: 'no-cache' } as const;
    return (await client.query(request).catch(noop))?.data?.clip?.playbackAccessToken;
  }

  async function renew(): Promise<ClipToken | undefined> {
    const renewed = await readToken();
    if (renewed) setToken(renewed);
    return renewed;
  }
  return { token, readToken, renew };
}

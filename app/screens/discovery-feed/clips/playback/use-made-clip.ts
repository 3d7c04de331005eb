import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { noop, usePlatform, useRepeat } from '#app/platform';
import { type ClipContent, isClipBeingMade, resolveSupportedClipVideoCodecs } from '../../model';
import { DEEP_LINKED_CLIP_QUERY } from '../../store';

/** Returns the clip, and reads it again until its video is made: a link can be opened seconds after the clip was cut. */
export function useMadeClip(clip: ClipContent | null, isActive: boolean): ClipContent | null {
  const client = useApolloClient();
  const { flags } = usePlatform();
  const [latest, setLatest] = useState(clip);
  const read = () =>
    client
      .query({
        query: DEEP_LINKED_CLIP_QUERY,
        variables: {
          slug: clip?.slug ?? '',
          supportedCodecs: resolveSupportedClipVideoCodecs(flags)?.slice(),
        },
        fetchPolicy: 'no-cache',
        errorPolicy: 'all',
      })
      .then(({ data }) => data?.clip && setLatest(data.clip), noop);
  useRepeat(isActive && isClipBeingMade(latest?.assets), read, { canWait: true });
  return isClipBeingMade(clip?.assets) ? latest : clip;
}

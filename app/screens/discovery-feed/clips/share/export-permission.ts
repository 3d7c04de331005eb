/*
 * Decides whether the viewer may export a channel's clips, from the two logins alone when they
 * match and otherwise from a query.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';

const CLIP_EXPORT_PERMISSION_QUERY = graphql(`
  query ClipExportPermission($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      self {
        isEditor
      }
      channel {
        id
        clipsSettings {
          isViewerExportingEnabled
        }
      }
    }
  }
`);

type Login = string | null | undefined;

/** Whether the viewer may export a channel's clips: as its owner or editor, or because it lets everybody. */
export function useCanExportClipVideo(channelLogin: Login, viewerLogin: Login, enabled = true): boolean {
  // Two missing logins would be equal, so the viewer's has to be present first.
  const isOwnChannel = Boolean(viewerLogin) && viewerLogin === channelLogin;
  // After the first fetch, later renders read only the cache.
  const { data } = useQuery(CLIP_EXPORT_PERMISSION_QUERY, {
    variables: { channelLogin: channelLogin ?? '' },
    skip: !enabled || isOwnChannel || !channelLogin,
    nextFetchPolicy: 'cache-only',
  });
  // Until an answer arrives, or if the query fails, both fields are undefined and the result is
  // false.
  const { self, channel } = data?.user ?? {};
  return isOwnChannel || Boolean(self?.isEditor || channel?.clipsSettings?.isViewerExportingEnabled);
}

import type { DocumentType } from '#app/graphql';
import { withoutNulls } from '#app/platform';
import type { CORVALE_VOD_METADATA_QUERY } from './queries';

/** A stretch of a video whose audio the service has muted, in seconds. */
export interface MutedSegment {
  offset: number;
  duration: number;
}

type Video = NonNullable<DocumentType<typeof CORVALE_VOD_METADATA_QUERY>['video']>;

export interface VodMetadataModel {
  id: string;
  title: string;
  /** Whether it is a whole broadcast, a highlight or an upload. */
  broadcastType: Video['broadcastType'] | null;
  categoryName: string | null;
  viewCount: number;
  durationSeconds: number;
  recordedAt: string | null;
  previewThumbnailUrl: string | null;
  owner: { id: string; login: string; displayName: string; profileImageUrl: string | null };
  renditions: { isPortrait: boolean }[];
  mutedSegments: MutedSegment[];
  contentLabels: { id: string; name: string }[];
}

export function mapVodMetadata(video: Video | null | undefined): VodMetadataModel | null {
  if (!video) return null;
  const { game, owner } = video;
  return {
    id: video.id,
    title: video.title ?? '',
    broadcastType: video.broadcastType ?? null,
    categoryName: game?.displayName ?? game?.name ?? null,
    viewCount: video.viewCount ?? 0,
    durationSeconds: video.lengthSeconds ?? 0,
    recordedAt: video.recordedAt ?? null,
    previewThumbnailUrl: video.previewThumbnailURL ?? null,
    owner: {
      id: owner?.id ?? '',
      login: owner?.login ?? '',
      displayName: owner?.displayName ?? '',
      profileImageUrl: owner?.profileImageURL ?? null,
    },
    renditions: withoutNulls(video.renditions).map(({ type }) => ({ isPortrait: type === 'PORTRAIT' })),
    mutedSegments: withoutNulls(video.muteInfo?.mutedSegmentConnection?.nodes).map(
      ({ offset, duration }) => ({
        offset: offset ?? 0,
        duration: duration ?? 0,
      }),
    ),
    contentLabels: withoutNulls(video.contentClassificationLabels).map(({ id, localizedName }) => ({
      id,
      name: localizedName ?? '',
    })),
  };
}

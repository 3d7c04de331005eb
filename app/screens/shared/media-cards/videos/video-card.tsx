import { memo } from 'react';
import { useIntl } from 'react-intl';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { defineMessages, IconReport, ProgressBar, useOpenSheet } from '#app/components';
import { type DocumentType, graphql } from '#app/graphql';
import { useAppNavigation } from '#app/navigation';
import { useIsOwnChannel } from '#app/platform';
import { ReportWizard } from '#app/portal/report';
import { useAuthOptional } from '#app/session';
import { vodThumbnailUrl } from '../image-templates';
import { MediaCard } from '../media-card';
import { useMediaCardText } from '../media-card-text';
import { resumeFraction } from '../resume-fraction';
import { ThumbnailPicture } from '../thumbnail-picture';
import { noteOpenedVideo, useHasOpenedVideo, WatchedPositionSync } from './watched-position';

export const SHELF_VIDEO_CARD_WIDTH = 260;

const messages = defineMessages({
  report: { id: 'VideoCard.report', defaultMessage: 'Report video' },
});

const VIDEO_CARD_FRAGMENT = graphql(`
  fragment BrowseCategoryVideoCard on Video {
    id
    previewThumbnailURL
    videoTitle: title
    lengthSeconds
    videoViewCount: viewCount
    publishedAt
    game { id displayName boxArtURL name slug }
    owner { id login displayName profileImageURL(width: 50) }
    self { viewingHistory { position } }
  }
`);

export type VideoCardNode = DocumentType<typeof VIDEO_CARD_FRAGMENT>;

interface CategoryVideoCardProps {
  video: VideoCardNode;
  width: number;
  hideOptions?: boolean;
  onPress(video: VideoCardNode): void;
  /** Called when the owner's avatar or name is pressed. Without it, they open the video too. */
  onOpenProfile?(login: string): void;
}

/** A video's media card, with a bar for how much of it the viewer has watched. */
export const CategoryVideoCard = memo(function CategoryVideoCard({
  video,
  width,
  hideOptions = false,
  onPress,
  onOpenProfile,
}: CategoryVideoCardProps) {
  const { formatMessage } = useIntl();
  const navigation = useAppNavigation();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  const openSheet = useOpenSheet();
  const { id, owner, lengthSeconds, publishedAt } = video;
  const text = useMediaCardText({
    kind: 'video',
    lengthSeconds,
    publishedAt,
    viewCount: video.videoViewCount,
  });
  const watched = resumeFraction(video.self?.viewingHistory?.position, lengthSeconds);
  const uri = vodThumbnailUrl(video.previewThumbnailURL, width, PixelRatio.get());
  const login = owner?.login;
  const name = owner?.displayName || login || '';
  const testID = `video-card-${id}`;
  const isOwnVideo = useIsOwnChannel(owner?.id);
  const hasOpened = useHasOpenedVideo(id);
  const report = owner &&
    !isOwnVideo && {
      key: 'report',
      label: formatMessage(messages.report),
      icon: IconReport,
      onPress: () =>
        isLoggedIn
          ? openSheet(ReportWizard, id, {
              contentType: 'VOD_REPORT',
              contentID: id,
              targetUserID: owner.id,
              channelDisplayName: name,
            })
          : navigation.navigate('Login'),
    };

  return (
    <View style={{ width }}>
      <MediaCard
        media={
          <>
            <ThumbnailPicture source={{ uri, vertical: false }} />
            {watched !== null && (
              <View aria-hidden style={styles.resume} testID={`${testID}-resume`}>
                <ProgressBar value={watched * 100} size="xs" borderRadius="none" />
              </View>
            )}
          </>
        }
        text={text}
        title={video.videoTitle}
        broadcaster={{
          name,
          login,
          avatarURL: owner?.profileImageURL,
          onPress: login && onOpenProfile ? () => onOpenProfile(login) : undefined,
        }}
        options={report && !hideOptions ? [report] : undefined}
        onPress={() => {
          noteOpenedVideo(id);
          onPress(video);
        }}
        testID={testID}
      />
      {hasOpened && isLoggedIn && <WatchedPositionSync videoId={id} />}
    </View>
  );
});

const styles = StyleSheet.create({ resume: { position: 'absolute', bottom: 0, width: '100%' } });

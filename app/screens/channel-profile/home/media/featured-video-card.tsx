import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText } from '#app/components';
import type { ChannelProfileHomeVideo } from '../data';
import { Thumbnail } from './thumbnail';

export function ChannelProfileFeaturedVideoCard({
  video,
  onPress,
}: {
  video: ChannelProfileHomeVideo;
  onPress(): void;
}) {
  const title = video.videoTitle ?? '';
  return (
    <CoreInteractive
      onPress={onPress}
      accessibilityLabel={title}
      style={styles.card}
      testID={`channel-profile-home-featured-${video.id}`}
    >
      <Thumbnail src={video.previewThumbnailURL} size={styles.image} />
      <CoreText bold numberOfLines={2}>
        {title}
      </CoreText>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({ card: { width: 176, gap: 4 }, image: { aspectRatio: 16 / 9 } });

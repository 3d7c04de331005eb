import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, defineMessages, spacing, Title } from '#app/components';
import type { ChannelProfileHomeVideo } from '../data';
import { Thumbnail } from './thumbnail';
import { videoFactsOf } from './video-facts';

const messages = defineMessages({
  title: { id: 'ProfileHome.recentBroadcasts', defaultMessage: 'Recent broadcasts' },
});

interface RecentBroadcastsProps {
  items: readonly ChannelProfileHomeVideo[];
  onPress(video: ChannelProfileHomeVideo): void;
}

export function ChannelProfileRecentBroadcasts({ items, onPress }: RecentBroadcastsProps) {
  const intl = useIntl();
  return (
    <View style={styles.list}>
      <Title size="title">{intl.formatMessage(messages.title)}</Title>
      {items.map((video) => (
        <CoreInteractive
          key={video.id}
          onPress={() => onPress(video)}
          style={styles.row}
          testID={`channel-profile-home-broadcast-${video.id}`}
        >
          <Thumbnail
            src={video.previewThumbnailURL}
            lengthSeconds={video.lengthSeconds}
            size={styles.image}
          />
          <View style={styles.texts}>
            <CoreText bold numberOfLines={2}>
              {video.videoTitle}
            </CoreText>
            <CoreText type="caption" muted numberOfLines={2}>
              {videoFactsOf(intl, video)}
            </CoreText>
          </View>
        </CoreInteractive>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.s0100, marginTop: spacing.s0200, paddingHorizontal: spacing.s0200 },
  row: { flexDirection: 'row', gap: spacing.s0150 },
  image: { width: 144, aspectRatio: 16 / 9 },
  texts: { flex: 1, gap: spacing.s0025 },
});

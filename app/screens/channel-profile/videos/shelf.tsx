import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreImage, CoreText, spacing } from '#app/components';
import { SHELF_VIDEO_CARD_WIDTH, VideoShelfHeader } from '#app/screens/shared/media-cards/videos';
import type { VideoCollection } from './query';

interface VideoShelfProps {
  title: string;
  onViewAll?(): void;
  /** Makes the shelf a Tab stop, so that the keyboard can scroll cards that are no controls. */
  isFocusable?: boolean;
  children: ReactNode;
}

export const VideoShelf = ({ isFocusable, children, ...header }: VideoShelfProps) => (
  <View>
    <VideoShelfHeader {...header} viewAllTestID="channel-profile-videos-view-all" />
    <ScrollView
      horizontal
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      scrollsToTop={false}
      tabIndex={isFocusable ? 0 : undefined}
      contentContainerStyle={styles.cards}
    >
      {children}
    </ScrollView>
  </View>
);

export const CollectionCard = ({
  collection: { id, title, thumbnailURL },
}: {
  collection: VideoCollection;
}) => (
  <View style={styles.collection} testID={`profile-collection-${id}`}>
    {!!thumbnailURL && <CoreImage src={thumbnailURL} alt="" style={styles.thumbnail} />}
    <CoreText bold numberOfLines={2}>
      {title}
    </CoreText>
  </View>
);

const styles = StyleSheet.create({
  cards: { gap: spacing.s0100, paddingHorizontal: spacing.s0200 },
  collection: { width: SHELF_VIDEO_CARD_WIDTH, gap: 4 },
  thumbnail: { width: SHELF_VIDEO_CARD_WIDTH, height: 146, borderRadius: 6 },
});

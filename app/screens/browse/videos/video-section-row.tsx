import { useCallback } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';
import {
  CATEGORY_LIST_INITIAL_NUM_TO_RENDER,
  CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH,
  CATEGORY_LIST_WINDOW_SIZE,
} from '#app/screens/shared/media-cards';
import {
  CategoryVideoCard,
  SHELF_VIDEO_CARD_WIDTH,
  type VideoCardNode,
  VideoShelfHeader,
} from '#app/screens/shared/media-cards/videos';
import type { CategoryNavigation } from '../category';
import type { CategoryVideoSection } from './use-category-video-section';

interface VideoSectionRowProps {
  section: CategoryVideoSection;
  title: string;
  navigation: CategoryNavigation;
  onViewAll(): void;
}

export function VideoSectionRow({ section, title, navigation, onViewAll }: VideoSectionRowProps) {
  const testID = `category-videos-${section.type}`;
  const open = useCallback(({ id }: VideoCardNode) => navigation.openVod(id), [navigation]);
  return (
    <View style={styles.section}>
      <VideoShelfHeader title={title} onViewAll={onViewAll} viewAllTestID={`${testID}-view-all`} />
      <FlatList
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        scrollsToTop={false}
        data={section.videos}
        renderItem={({ item }) => (
          <View style={styles.cell}>
            <CategoryVideoCard
              video={item}
              width={SHELF_VIDEO_CARD_WIDTH}
              onPress={open}
              onOpenProfile={navigation.openProfile}
            />
          </View>
        )}
        contentContainerStyle={styles.cards}
        initialNumToRender={CATEGORY_LIST_INITIAL_NUM_TO_RENDER}
        maxToRenderPerBatch={CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH}
        windowSize={CATEGORY_LIST_WINDOW_SIZE}
        onEndReached={section.loadMore}
        onEndReachedThreshold={1}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingBottom: spacing.s0200 },
  cards: { paddingHorizontal: spacing.s0150 },
  // Padding, since a virtualised list doesn't count a `gap` when it replaces cells with spacers.
  cell: { paddingHorizontal: spacing.s0050 },
});

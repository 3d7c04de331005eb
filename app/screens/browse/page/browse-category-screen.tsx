import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { PemmaroWatermark, SafeAreaView, useTheme } from '#app/components';
import { useAppRoute } from '#app/navigation';
import {
  type CategoryKey,
  useCategoryLoadErrorSnackbar,
  useReportFirstPageFailure,
} from '#app/screens/shared/media-cards';
import {
  PreviousTrackingIdContext,
  useCategoryDetail,
  useCategoryNavigation,
  useGameFollow,
} from '../category';
import { BrowseFiltersProvider } from '../filters';
import { useCategoryStreams } from '../live';
import { CategoryPage } from './category-page';
import { UnknownCategory } from './unknown-category';

const SAFE_EDGES = ['top', 'left', 'right'] as const;

/** One category: its header, and its live channels, videos and clips. */
export function BrowseCategoryScreen() {
  const { categorySlug, categoryId, categoryName, previousTrackingId, categoryTab } =
    useAppRoute<'BrowseCategory'>().params ?? {};
  const categoryKey = useMemo(
    () => ({ categorySlug, categoryId, categoryName }),
    [categorySlug, categoryId, categoryName],
  );
  return (
    <PreviousTrackingIdContext.Provider value={previousTrackingId}>
      <BrowseFiltersProvider categoryKey={categoryKey}>
        <BrowseCategoryContent categoryKey={categoryKey} initialTab={categoryTab} />
      </BrowseFiltersProvider>
    </PreviousTrackingIdContext.Provider>
  );
}

function BrowseCategoryContent({
  categoryKey,
  initialTab,
}: {
  categoryKey: CategoryKey;
  initialTab?: string;
}) {
  const { colors } = useTheme();
  const navigation = useCategoryNavigation();
  const detail = useCategoryDetail(categoryKey);
  const game = detail.status === 'ready' ? detail.game : undefined;
  const follow = useGameFollow(categoryKey, game, navigation.requireLogin);
  const reportStreamsError = useCategoryLoadErrorSnackbar('streams');
  const streams = useCategoryStreams(categoryKey, reportStreamsError);
  // Trying again can't help an unknown category, which has a message of its own.
  useReportFirstPageFailure(streams.isUnknownCategory ? undefined : streams.failure, reportStreamsError);

  /** A pull on the live tab also retries a header that failed to load. */
  function onRefresh(): void {
    if (detail.status === 'error') detail.retry();
    streams.onRefresh();
  }

  return (
    <SafeAreaView
      edges={SAFE_EDGES}
      style={[styles.screen, { backgroundColor: colors.backgroundBody }]}
      testID="browse-category-screen"
    >
      {detail.status === 'error' && detail.isUnknown ? (
        <UnknownCategory onBack={navigation.goBack} />
      ) : (
        <CategoryPage
          categoryKey={categoryKey}
          initialTab={initialTab}
          game={game}
          detailLoading={detail.status === 'loading'}
          navigation={navigation}
          follow={follow}
          streams={{ ...streams, onRefresh }}
        />
      )}
      <PemmaroWatermark />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });

import { useIntl } from 'react-intl';
import {
  type CategoryKey,
  useCategoryLoadErrorSnackbar,
  useRefreshControlState,
  useReportFirstPageFailure,
} from '#app/screens/shared/media-cards';
import { type ListedVideoType, videoTypeTitles } from '#app/screens/shared/media-cards/videos';
import type { CategoryGame, CategoryNavigation } from '../category';
import { RefreshableState } from '../tab-message';
import { NoVideos } from './no-videos';
import { useCategoryVideoSection } from './use-category-video-section';
import { VideoSectionRow } from './video-section-row';

const CATEGORY_VIDEO_SECTION_TYPES = ['ARCHIVE', 'UPLOAD', 'HIGHLIGHT'] as const;

interface VideosTabProps {
  categoryKey: CategoryKey;
  game?: CategoryGame;
  navigation: CategoryNavigation;
}

/** A category's videos, in one row for each type that has any. */
export function VideosTab({ categoryKey, game, navigation }: VideosTabProps) {
  const { formatMessage } = useIntl();
  const reportError = useCategoryLoadErrorSnackbar('videos');
  const [first, second, third] = CATEGORY_VIDEO_SECTION_TYPES;
  const sections = [
    useCategoryVideoSection(categoryKey, first, reportError),
    useCategoryVideoSection(categoryKey, second, reportError),
    useCategoryVideoSection(categoryKey, third, reportError),
  ];
  const isLoading = sections.some((section) => section.initialLoading);
  const filled = sections.filter(({ videos }) => videos.length > 0);
  const failure = sections.find((section) => section.failed)?.failure;
  // Sections that fail one after the other still make one snackbar.
  useReportFirstPageFailure(isLoading ? undefined : failure, reportError);

  const refresh = useRefreshControlState(async () => {
    const results = await Promise.allSettled(sections.map((section) => section.refetch()));
    // A section without a list reports through its new `failure`.
    if (!failure && results.some(({ status }) => status === 'rejected')) reportError();
  });

  const viewAll = (broadcastType: ListedVideoType) =>
    navigation.openVideosList({
      ...categoryKey,
      ...(game && { categoryId: game.id, categoryName: game.name ?? undefined }),
      broadcastType,
      title: game?.displayName ?? categoryKey.categoryName,
    });

  return (
    <RefreshableState {...refresh}>
      {filled.length > 0 ? (
        filled.map((section) => (
          <VideoSectionRow
            key={section.type}
            section={section}
            title={formatMessage(videoTypeTitles[section.type])}
            navigation={navigation}
            onViewAll={() => viewAll(section.type)}
          />
        ))
      ) : (
        <NoVideos
          loading={isLoading}
          failed={Boolean(failure)}
          onRetry={refresh.onRefresh}
          testID="category-videos"
        />
      )}
    </RefreshableState>
  );
}

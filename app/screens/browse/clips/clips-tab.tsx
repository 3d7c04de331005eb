import { useContext } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import {
  type CategoryKey,
  useCategoryLoadErrorSnackbar,
  useReportFirstPageFailure,
} from '#app/screens/shared/media-cards';
import { ClipsGrid } from '#app/screens/shared/media-cards/clips';
import { type CategoryGame, PreviousTrackingIdContext } from '../category';
import {
  type ClipsPeriod,
  clipsEmptyTitle,
  clipsSourceFor,
  periodForSelection,
  useBrowseFilters,
} from '../filters';
import { CategoryTabFailure, CategoryTabMessage, ClipGlowIllustration, TabSpinner } from '../tab-message';
import { type CategoryClips, useCategoryClips } from './use-category-clips';
import { useCategoryRecommendedClips, useRecommendedClipsAvailable } from './use-recommended-clips';

const CLIPS_MEDIUM = 'directory_game#clips';

const messages = defineMessages({
  failed: { id: 'ClipsTab.failed', defaultMessage: 'Clips didn’t load' },
  allTime: { id: 'ClipsTab.allTime', defaultMessage: 'Show all time' },
});

interface ClipsTabProps {
  categoryKey: CategoryKey;
  game?: CategoryGame;
  detailLoading: boolean;
}

/** A category's clips of the period that the filters hold. */
export function ClipsTab({ categoryKey, game, detailLoading }: ClipsTabProps) {
  const previousTrackingId = useContext(PreviousTrackingIdContext);
  const selection = useBrowseFilters((state) => state.clipsPeriod);
  const period = periodForSelection(selection);
  const categoryId = game?.id ?? categoryKey.categoryId;
  const source = clipsSourceFor({
    recommendedAvailable: useRecommendedClipsAvailable(),
    selection,
    categoryId,
    categoryIdPending: detailLoading,
  });

  const reportError = useCategoryLoadErrorSnackbar('clips');
  const ofPeriod = useCategoryClips(categoryKey, source === 'period' ? period : undefined, reportError);
  const recommended = useCategoryRecommendedClips(source === 'recommended' ? categoryId : undefined);
  const list = source === 'period' ? ofPeriod : recommended;
  useReportFirstPageFailure(list.failure, reportError);

  return (
    <ClipsGrid
      list={list}
      filterKey={selection}
      placeholder={<NoClips list={list} period={period} />}
      medium={CLIPS_MEDIUM}
      source="category"
      context={previousTrackingId}
      onLoadError={reportError}
      testID="category-clips"
    />
  );
}

function NoClips({ list, period }: { list: CategoryClips; period: ClipsPeriod }) {
  const intl = useIntl();
  const setPeriod = useBrowseFilters((state) => state.setClipsPeriod);
  if (list.initialLoading) return <TabSpinner />;
  const showAllTime = { label: intl.formatMessage(messages.allTime), onPress: () => setPeriod('ALL_TIME') };
  return list.failure ? (
    <CategoryTabFailure
      illustration={<ClipGlowIllustration />}
      text={intl.formatMessage(messages.failed)}
      onRetry={list.onRefresh}
      testID="category-clips-error"
    />
  ) : (
    <CategoryTabMessage
      illustration={<ClipGlowIllustration />}
      text={clipsEmptyTitle(intl, period)}
      action={period === 'ALL_TIME' ? undefined : showAllTime}
      testID="category-clips-empty"
    />
  );
}

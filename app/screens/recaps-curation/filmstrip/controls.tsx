import type { ReactNode, Ref } from 'react';
import { useIntl } from 'react-intl';
import { Animated, type HostInstance, StyleSheet, View } from 'react-native';
import { CoreText, LoadingSpinner, spacing, useTheme } from '#app/components';
import {
  type CandidateClip,
  type CandidateSort,
  MAX_RECAP_CLIPS,
  type RecapClip,
  type RecapPositions,
} from '../data';
import { STRIP_HEIGHT, THUMBNAIL } from './geometry';
import { messages } from './messages';
import { ClipThumbnailStrip } from './strip';
import { type FilmstripView, useFilmstripViewTransition } from './use-view-transition';
import { FilmstripViewToggle } from './view-toggle';

interface CurationControlsProps {
  candidateClips: readonly CandidateClip[];
  recapClips: readonly RecapClip[];
  recapPositionBySlug: RecapPositions;
  activeView: FilmstripView;
  focusedSlug: string | null;
  onSelectClip(slug: string): void;
  onPreviewClip(slug: string | null): void;
  onChangeView(view: FilmstripView): void;
  loadingCandidateConnection: boolean;
  candidateSort: CandidateSort;
  hasFilteredEmptyState: boolean;
  interactionDisabled: boolean;
  removingSlug: string | null;
  isRendering(slug: string): boolean;
  filterControl: ReactNode;
  headingAnchorRef: Ref<HostInstance>;
  recapStackPulseID: number;
  action: ReactNode;
}

/** The heading with the filter, the active view's strip beside the other view's stack, and the action. */
export function CurationControls(props: CurationControlsProps) {
  const { candidateClips, recapClips, activeView, interactionDisabled } = props;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { isTransitioning, stripStyle, stackStyle, changeView } = useFilmstripViewTransition(
    activeView,
    props.onChangeView,
  );
  const isRecapView = activeView === 'recap';
  const otherView = isRecapView ? 'available' : 'recap';
  const fill = formatMessage(messages.fill, { count: recapClips.length, max: MAX_RECAP_CLIPS });

  return (
    <View style={styles.controls}>
      <View ref={props.headingAnchorRef} collapsable={false} style={styles.heading}>
        <CoreText bold accessibilityRole="header" numberOfLines={1}>
          {formatMessage(messages[activeView])}
        </CoreText>
        <View style={styles.fill}>
          <CoreText type="caption" color="alt" numberOfLines={1} testID="recaps-curation-fill">
            {fill}
          </CoreText>
        </View>
        {!isRecapView && props.loadingCandidateConnection && <LoadingSpinner size="small" />}
        {!isRecapView && props.filterControl}
      </View>
      <View style={styles.row}>
        <Animated.View
          pointerEvents={interactionDisabled || isTransitioning ? 'none' : 'auto'}
          style={[styles.fill, stripStyle]}
        >
          {props.hasFilteredEmptyState ? (
            <CoreText color="alt" textAlign="center">
              {formatMessage(messages.noMatch)}
            </CoreText>
          ) : (
            <ClipThumbnailStrip
              key={`${activeView} ${props.candidateSort}`}
              clips={isRecapView ? recapClips : candidateClips}
              recapPositionBySlug={props.recapPositionBySlug}
              focusedSlug={props.focusedSlug}
              removingSlug={isRecapView ? props.removingSlug : null}
              disabled={interactionDisabled}
              onSelectClip={props.onSelectClip}
              onPreviewClip={props.onPreviewClip}
              isRendering={props.isRendering}
            />
          )}
        </Animated.View>
        <View style={[styles.divider, { backgroundColor: colors.borderRegion }]} />
        <Animated.View style={stackStyle}>
          <FilmstripViewToggle
            view={otherView}
            clips={isRecapView ? candidateClips : recapClips}
            recapStackPulseID={props.recapStackPulseID}
            disabled={interactionDisabled || (!isRecapView && recapClips.length === 0)}
            onPress={() => changeView(otherView)}
          />
        </Animated.View>
      </View>
      {props.action}
    </View>
  );
}

const styles = StyleSheet.create({
  controls: { gap: spacing.s0100 },
  heading: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  row: { minHeight: STRIP_HEIGHT, flexDirection: 'row', alignItems: 'center', marginBottom: spacing.s0050 },
  fill: { flex: 1 },
  divider: { width: 1, height: THUMBNAIL.height, marginHorizontal: 12 },
});

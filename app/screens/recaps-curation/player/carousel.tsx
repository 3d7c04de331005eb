import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, LoadingSpinner, radii, spacing, useTheme } from '#app/components';
import { TabPager } from '#app/components/pager';
import { useKeyedState, useReduceMotion } from '#app/platform';
import type { CurationClip } from '../data';
import { messages } from './messages';
import { RecapsCurationEditClipButton, RecapsCurationPlayerOverlay } from './overlay';
import { RecapsCurationPlayer } from './player';
import { useVolumeMute } from './use-volume-mute';

interface CarouselProps {
  clips: readonly CurationClip[];
  focusedSlug: string | null;
  /** Called when the creator swipes to another clip. */
  onFocusChange(slug: string): void;
  /** Called during a swipe: tells whether another clip than the focused one fills most of the carousel. */
  onSwipe(isPastFocus: boolean): void;
  /** A clip to jump to and show as a still, while the filmstrip is dragged over it. */
  instantFocusSlug: string | null;
  isObscured: boolean;
  interactionDisabled: boolean;
  /** Each new value above 0 pauses playback until the creator resumes it. */
  pauseRequest: number;
  onEditClip?(slug: string): void;
  /** Called when a clip can't be played. Its address may have expired. */
  onFailed(): void;
  isRendering(slug: string): boolean;
}

/** One page for each clip. Only the current page has a video, and only the pages near it have content. */
export function RecapsCurationPlayerCarousel(props: CarouselProps) {
  const { clips, focusedSlug, instantFocusSlug, isObscured, interactionDisabled, pauseRequest, onEditClip } =
    props;
  const isMotionReduced = useReduceMotion();
  const [isPaused, setPaused] = useKeyedState(pauseRequest, pauseRequest > 0);
  const [isMuted, setMuted] = useVolumeMute();
  const [pageInView, setPageInView] = useState(0);
  const current = Math.max(
    0,
    clips.findIndex(({ slug }) => slug === (instantFocusSlug ?? focusedSlug)),
  );

  function renderPage(clip: CurationClip, index: number) {
    if (Math.abs(index - current) > 1 && Math.abs(index - pageInView) > 2) return null;
    const isActive = index === current && instantFocusSlug === null;
    const isRendering = props.isRendering(clip.slug);
    const editButton = isActive && onEditClip && (
      <RecapsCurationEditClipButton
        onPress={() => onEditClip(clip.slug)}
        disabled={interactionDisabled || isRendering}
      />
    );
    return (
      <View style={styles.page}>
        <RecapsCurationPlayer
          clip={clip}
          isActive={isActive && !isRendering}
          isPaused={isPaused || isObscured}
          isMuted={isMuted}
          onTogglePause={() => setPaused(!isPaused)}
          onToggleMute={() => setMuted(!isMuted)}
          onFailed={props.onFailed}
          overlay={
            <RecapsCurationPlayerOverlay
              title={clip.title}
              curatorName={clip.curatorName}
              trailing={editButton}
            />
          }
        />
        {isRendering && <RenderingCover />}
      </View>
    );
  }

  return (
    <View style={styles.carousel}>
      <TabPager
        // Remounts for another list: the old scroll offset would point at a different clip.
        key={clips.map(({ slug }) => slug).join()}
        pages={clips.map((clip, index) => ({ key: clip.slug, element: renderPage(clip, index) }))}
        activePage={current}
        isAnimated={!isMotionReduced && instantFocusSlug === null}
        isLocked={interactionDisabled}
        onPageSettled={(page) => clips[page] && props.onFocusChange(clips[page].slug)}
        onVisiblePagesChange={setPageInView}
        onSwipe={(page) => props.onSwipe(page !== current)}
        testID="recaps-curation-carousel"
      />
    </View>
  );
}

function RenderingCover() {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View
      pointerEvents="none"
      style={[StyleSheet.absoluteFill, styles.cover, { backgroundColor: colors.backgroundOverlay }]}
      testID="recaps-curation-rendering-overlay"
    >
      <LoadingSpinner delay={0} color={colors.textOverlay} />
      <CoreText color="overlay" textAlign="center">
        {formatMessage(messages.rendering)}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  // The negative margin puts the gap between two pages outside the slot.
  carousel: { flex: 1, alignSelf: 'stretch', marginHorizontal: -spacing.s0050 },
  page: { flex: 1, marginHorizontal: spacing.s0050, borderRadius: radii.extraLarge, overflow: 'hidden' },
  cover: { alignItems: 'center', justifyContent: 'center', gap: spacing.s0150 },
});

import { useEffect } from 'react';
import { SafeAreaInsetsContext, useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';
import { lazyComponent } from '#app/components';
import { AfterFirstPicture, type CompactPlayer, useTheatreSelector } from '#app/theatre-session';
import { useStreamDisplayAdsEnabled } from '../ads/display';
import type { StagePresentation, TheatreControlsProps } from '../contracts';
import { useTheatreTransportControls } from '../player-overlay';
import { MiniPlayerChrome } from '../small-player';
import { CorvaleBannerAd, useCorvaleBannerSlot } from './banner';
import {
  aspectRatioOf,
  CorvaleThumbnailBackground,
  corvaleCompactPlayerRegionStyle,
  corvaleCompactRootStyle,
  corvalePlayerRegionStyle,
  corvaleStageStyles,
  resolveCorvaleViewMode,
  useCorvaleStageTracking,
  useHeldWhileKeyboardOnScreen,
} from './frame';
import type { CorvaleStageLayersProps } from './layers';
import { useCorvaleOnboardingPending } from './stores';

const VideoLayer = lazyComponent(async () => (await import('./layers')).CorvaleVideoLayer);
const StageLayers = lazyComponent(async () => (await import('./layers')).CorvaleStageLayers);

/** The video's maximum share of the height in split view, so that chat stays visible in a short window. */
const MAX_SPLIT_VIDEO_SHARE = 0.6;

/** A banned viewer gets split view, which keeps the chat and its unban request below the gate. */
const BANNED_SHAPE = { isSplitView: true, aspectRatio: 16 / 9 };

export interface CorvaleStageInput
  extends Omit<
    CorvaleStageLayersProps,
    'theatre' | 'transport' | 'splitVideoHeight' | 'isCompact' | 'isGated' | 'hasAdSlot'
  > {
  ownsStage: boolean;
  isMultiformat: boolean;
  compactPlayer: CompactPlayer;
  composerOwnsKeyboard: boolean;
}

/** The view mode and the video's aspect ratio. Neither changes under an open keyboard. */
function useVideoShape({ ownsStage, composerOwnsKeyboard }: CorvaleStageInput) {
  const videoSize = useTheatreSelector((state) => (ownsStage ? state.videoSize : null));
  const viewMode = useHeldWhileKeyboardOnScreen(resolveCorvaleViewMode(videoSize), {
    enabled: ownsStage,
    composerOwnsKeyboard,
  });
  const isSplitView = viewMode === 'split';
  const aspectRatio = useHeldWhileKeyboardOnScreen(aspectRatioOf(videoSize), {
    enabled: ownsStage && !isSplitView,
    composerOwnsKeyboard: false,
  });
  return { isSplitView, aspectRatio };
}

/** The Corvale stage: the video fills an upright phone, with chat over it. Null while the classic stage is in use. */
export function useCorvaleStage(
  theatre: TheatreControlsProps,
  input: CorvaleStageInput,
): StagePresentation | null {
  const { ownsStage, isMultiformat, compactPlayer, composerOwnsKeyboard, ...layers } = input;
  // Not in the layers: they mount after the first picture, too late for the first playback events.
  useCorvaleStageTracking(ownsStage && isMultiformat, ownsStage);
  const insets = useSafeAreaInsets();
  const { width, height } = useSafeAreaFrame();
  const videoShape = useVideoShape(input);
  const { isSplitView, aspectRatio } = theatre.activeGate === 'banned' ? BANNED_SHAPE : videoShape;
  const onboardingPending = useCorvaleOnboardingPending(ownsStage);
  // Shared by both layers, so that their seeks belong to one rewind session.
  const transport = useTheatreTransportControls(theatre);
  const isGated = theatre.activeGate !== null || theatre.ageGate.shouldGate || theatre.isLoadFailure;
  const bannerSlot = useCorvaleBannerSlot(
    {
      enabled: useStreamDisplayAdsEnabled(),
      chromeActive: ownsStage && !isGated,
      splitLayout: isSplitView,
      isTheatreDocked: compactPlayer.isDocked,
      pipSettled: compactPlayer.isPictureInPicture,
      adIsPlaying: theatre.adIsPlaying,
    },
    { width, height },
    insets,
  );
  useEffect(() => {
    if (!ownsStage) return;
    void VideoLayer.preload();
    void StageLayers.preload();
  }, [ownsStage]);
  if (!ownsStage) return null;

  const { isCompact, windowSize } = compactPlayer;
  const splitVideoHeight = isSplitView ? Math.min(width / aspectRatio, height * MAX_SPLIT_VIDEO_SHARE) : null;
  const thumbnail = <CorvaleThumbnailBackground previewImageURL={theatre.channel?.stream?.previewImageURL} />;
  const shared = {
    testID: 'corvale-stage',
    castCoverContent: thumbnail,
    afterPlayerRegion: (
      <AfterFirstPicture>
        {/* The layers place themselves by the safe area, so the banner pushes them down through it. */}
        <SafeAreaInsetsContext value={bannerSlot.contentInsets}>
          <StageLayers
            {...layers}
            theatre={theatre}
            transport={transport}
            splitVideoHeight={splitVideoHeight}
            isCompact={isCompact}
            isGated={isGated}
            hasAdSlot={bannerSlot.available}
          />
        </SafeAreaInsetsContext>
        <CorvaleBannerAd banner={bannerSlot.banner} topInset={insets.top} />
      </AfterFirstPicture>
    ),
    lowerThirdAdSlotAvailable: bannerSlot.available,
    onboardingPending,
  };

  if (isCompact) {
    const size = windowSize ?? { width, height };
    return {
      ...shared,
      rootStyle: corvaleCompactRootStyle(size.width, size.height),
      playerRegionStyle: corvaleCompactPlayerRegionStyle(size.width, size.height),
      playerBoxStyle: corvaleStageStyles.playerBox,
      videoChromeSlot: <MiniPlayerChrome {...theatre} />,
    };
  }
  return {
    ...shared,
    rootStyle: corvaleStageStyles.root,
    playerRegionStyle: corvalePlayerRegionStyle(bannerSlot.contentInsets),
    playerBoxStyle: splitVideoHeight === null ? corvaleStageStyles.playerBox : { height: splitVideoHeight },
    // Pinned by its width, the picture stands still when the keyboard shortens the window.
    pinnedVideoAspectRatio: isSplitView ? undefined : aspectRatio,
    // Blurring the thumbnail would hold up the first picture.
    videoBackdrop: !isSplitView && !isGated && !theatre.isSubOnlyPreviewExpired && (
      <AfterFirstPicture>{thumbnail}</AfterFirstPicture>
    ),
    // A gate must be the only thing over the video, so the layers in front of it hide as well.
    videoChromeSlot: (
      <>
        {!isGated && (
          <AfterFirstPicture>
            <VideoLayer theatre={theatre} transport={transport} isSplitView={isSplitView} />
          </AfterFirstPicture>
        )}
        {theatre.contentGateLayer}
      </>
    ),
  };
}

import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { commonColors, RemoteImage, useTheme } from '#app/components';
import { isRightToLeft, useReduceMotion } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import {
  type CompactPlayer,
  type TheatreLayoutMode,
  useChannelRecord,
  useCompactPlayerFacts,
  useTheatreSelector,
} from '#app/theatre-session';
import { useClassicDisplayAds } from '../ads/display';
import type { StagePresentation, StageSlots } from '../contracts';
import {
  hasLowerThirdPushdownSlot,
  PLAYER_WIDTH,
  TakesRoom,
  useHasStrip,
  useRoomFor,
  useTheatreStageSize,
} from '../layout';
import { ClassicPlayerOverlayHost } from '../player-overlay';
import { MiniPlayerChrome } from '../small-player';
import { useLiveTheatre } from '../state';
import { type ChatPlace, ChatRegion } from './chat-region';
import { COLUMN_TRANSITION_MS } from './column-track';

type Frame = Pick<
  StagePresentation,
  'rootStyle' | 'beforePlayerRegion' | 'playerRegionStyle' | 'playerBoxStyle' | 'clearVideoHeight'
>;

const PLACES: Record<TheatreLayoutMode, ChatPlace> = {
  portrait: 'below',
  'landscape-column-chat': 'beside',
  'landscape-one-chat': 'away',
  'landscape-no-chat': 'away',
};

const ASPECT_RATIO = 16 / 9;
/** The player's height without video, when only the top row of controls remains. */
const CHAT_ONLY_HEIGHT = 56;

const compactFrame = ({ windowSize }: CompactPlayer): Frame => ({
  rootStyle: [windowSize ?? styles.fill, styles.compact],
  playerRegionStyle: styles.fill,
  playerBoxStyle: styles.fill,
});

/** The classic stage: chat under the video, or beside it in landscape. */
export function useClassicStagePresentation(slots: StageSlots): StagePresentation {
  const { stageMode: mode, videoFullScreen, layout, handoff } = useLiveTheatre('layout');
  const { playerMode } = useLiveTheatre('playback');
  const { isGated } = useLiveTheatre('gates');
  const { access } = useLiveTheatre('chat');
  const compactPlayer = useCompactPlayerFacts();
  const adIsPlaying = useIsAdPlaying();
  const previewImageURL = useChannelRecord()?.stream?.previewImageURL;
  const { backgroundBody } = useTheme().colors;
  const insets = useSafeAreaInsets();
  const { width } = useTheatreStageSize();
  const videoRoom = useRoomFor('video');
  const isMotionReduced = useReduceMotion();

  const isPortrait = mode === 'portrait';
  const isTrayOpen = useTheatreSelector((state) => state.isChatTrayOpen);
  const hasStrip = useHasStrip();
  // In landscape the lowest strip under the video keeps clear of the home bar, and the video needn't.
  const stripInset = !isPortrait && (isTrayOpen || hasStrip) ? insets.bottom : 0;
  const videoInsets = useMemo(
    () => ({ ...insets, bottom: insets.bottom - stripInset }),
    [insets, stripInset],
  );
  const isFullScreen = videoFullScreen && !isPortrait;
  const place = compactPlayer.isCompact || isFullScreen ? 'away' : PLACES[mode];
  const hasOneChat = mode === 'landscape-one-chat' && !isFullScreen && access === 'open';
  const ads = useClassicDisplayAds(
    mode,
    !compactPlayer.isCompact && !isGated && !adIsPlaying && playerMode !== 'chat-only',
  );
  const { leftThirdInset } = ads;
  // Without a picture the controls need little room, but an ad in the player's box takes some of that.
  const isChatWide = layout.isColumnChatExpanded || (playerMode !== 'video' && !ads.videoFrameStyle);

  const frame = useMemo<Frame>(() => {
    if (compactPlayer.isCompact) return compactFrame(compactPlayer);
    if (isPortrait) {
      const videoHeight =
        playerMode === 'chat-only' ? CHAT_ONLY_HEIGHT : Math.min(width / ASPECT_RATIO, videoRoom);
      return {
        rootStyle: [styles.fill, { backgroundColor: backgroundBody }],
        // Fills the area behind the status bar, so that it blends with the video.
        beforePlayerRegion: <View style={[styles.black, { height: insets.top }]} />,
        playerRegionStyle: styles.above,
        playerBoxStyle: { height: videoHeight },
        clearVideoHeight: videoHeight,
      };
    }
    const isBeside = place === 'beside';
    const playerWidth = isChatWide ? PLAYER_WIDTH.expanded : PLAYER_WIDTH.default;
    return {
      rootStyle: [styles.row, styles.black, { paddingLeft: leftThirdInset }],
      playerRegionStyle: {
        width: isBeside ? playerWidth : '100%',
        paddingBottom: stripInset,
        // Keeps a full-width video out from under the camera cutout.
        paddingStart: isBeside ? (isRightToLeft() ? insets.right : insets.left) : 0,
        transitionProperty: 'width',
        transitionDuration: isMotionReduced ? 0 : COLUMN_TRANSITION_MS,
      } as object,
      playerBoxStyle: styles.fill,
    };
  }, [
    compactPlayer,
    isPortrait,
    playerMode,
    place,
    isChatWide,
    isMotionReduced,
    width,
    videoRoom,
    insets,
    backgroundBody,
    leftThirdInset,
    stripInset,
  ]);

  return useMemo<StagePresentation>(
    () => ({
      ...frame,
      testID: 'classic-stage',
      videoFrameStyle: ads.videoFrameStyle,
      inPlayerBox: !compactPlayer.isCompact && (
        <SafeAreaInsetsContext value={videoInsets}>
          {ads.inVideo}
          {place === 'beside' && slots.columnOverlay}
          {/* Beside an ad in the video's box, so that neither the ad nor its info chip gets covered. */}
          <View style={[StyleSheet.absoluteFill, ads.videoFrameStyle]} pointerEvents="box-none">
            {hasOneChat && slots.oneChatOverlay}
            {slots.videoOverlay}
            {!isPortrait && slots.calloutOverlay}
          </View>
        </SafeAreaInsetsContext>
      ),
      belowPlayerBox: !compactPlayer.isCompact && (
        <>
          <TakesRoom part="ads">
            {slots.belowPlayer}
            {ads.belowPlayer}
            {slots.banner}
          </TakesRoom>
          {ads.upsell}
          {isPortrait ? slots.metadata : slots.lowerTray}
        </>
      ),
      afterPlayerRegion: (
        <>
          <ChatRegion
            place={place}
            isExpanded={isChatWide}
            header={place === 'beside' && slots.chatHeader}
            chat={slots.chat}
            chatKey={handoff.chatKey}
          />
          {ads.playerLeftStrip}
        </>
      ),
      videoChromeSlot: compactPlayer.isCompact ? (
        <MiniPlayerChrome />
      ) : (
        <SafeAreaInsetsContext value={videoInsets}>
          <ClassicPlayerOverlayHost metadata={!isPortrait && slots.metadata} gateLayer={slots.gateLayer} />
        </SafeAreaInsetsContext>
      ),
      castCoverContent: <StreamPreview url={previewImageURL} />,
      lowerThirdAdSlotAvailable: hasLowerThirdPushdownSlot(mode) && !compactPlayer.isDocked,
    }),
    [
      frame,
      ads,
      mode,
      isPortrait,
      compactPlayer,
      place,
      isChatWide,
      slots,
      hasOneChat,
      handoff.chatKey,
      previewImageURL,
      videoInsets,
    ],
  );
}

const StreamPreview = ({ url }: { url: string | null | undefined }) =>
  url ? <RemoteImage source={{ uri: url }} resizeMode="cover" blurRadius={8} style={styles.preview} /> : null;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flex: 1, flexDirection: 'row' },
  above: { width: 'auto' },
  compact: { maxWidth: '100%', maxHeight: '100%', backgroundColor: commonColors.black },
  black: { backgroundColor: commonColors.black },
  preview: { ...StyleSheet.absoluteFill, opacity: 0.5 },
});

import type { ViewStyle } from 'react-native';
import { TheatreAdOverlay } from '#app/ads/in-stream/overlay';
import { buildTheatreAdChannelContext, usePlayingAd } from '#app/ads/in-stream/tracking';
import { openAdLink } from '#app/ads/requests';
import { commonColors } from '#app/components';
import { newGuid, useTrack } from '#app/platform';
import { adState, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useChannelRecord, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { useTheatreVideoLoading } from '../../video';
import { PlayPauseControl } from '../play-pause-control';

export interface TheatreAdOverlaysProps {
  frameStyle?: ViewStyle;
}

/** The in-stream ad's overlay, connected to the theatre. Both stages show it. */
export function TheatreAdOverlays({ frameStyle }: TheatreAdOverlaysProps) {
  const track = useTrack();
  const channel = useChannelRecord();
  const { login: channelLogin } = useChannel();
  const { stageMode, videoFullScreen, rotation, canDoubleTapCycle, cycleChatMode } = useLiveTheatre('layout');
  const { minimizeTheatre } = useLiveTheatre('actions');
  const store = useTheatreStoreApi();
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  const ad = usePlayingAd(adState);
  const muted = useTheatreSelector((state) => state.isMuted);
  const isPlaying = useTheatreSelector((state) => state.isPlaying);
  const isAdvancing = useTheatreSelector((state) => state.playbackState === 'playing');
  const isLoading = useTheatreVideoLoading();
  if (!ad) return null;

  function getClickContext() {
    const { login, id, gameName, partner } = buildTheatreAdChannelContext(channel, channelLogin);
    const { broadcastID: broadcastId, playSessionID: playSessionId } = trackingStore?.get() ?? {};
    return { channelLogin: login, channelId: id, gameName, partner, broadcastId, playSessionId };
  }

  const openNimboTray = (upsellSessionId: string) =>
    store.getState().setNimboTray({
      commerceSessionId: newGuid(),
      upsellSessionId,
      source: MobileCommerceSource.Theatre,
      ctaLocation: 'video_ad',
    });

  return (
    <TheatreAdOverlay
      ad={ad}
      muted={muted}
      paused={!isAdvancing}
      isLandscape={stageMode !== 'portrait'}
      isLandscapeColumnChat={stageMode === 'landscape-column-chat' && !videoFullScreen}
      frameStyle={frameStyle}
      renderPlayControl={(onInteraction) => (
        <PlayPauseControl
          isPlaying={isPlaying}
          isLoading={isLoading}
          isError={false}
          onPlayPause={() => {
            onInteraction();
            store.getState().setIsPlaying(!isPlaying);
          }}
          color={commonColors.white}
        />
      )}
      track={track}
      getClickContext={getClickContext}
      fireClickThrough={openAdLink}
      onNimboUpsell={openNimboTray}
      onDSAPress={store.getState().openDsaSheet}
      onMuteToggle={() => store.getState().setIsMuted(!muted)}
      onMinimize={minimizeTheatre}
      onRotate={rotation.rotate}
      onDoubleTap={canDoubleTapCycle ? () => cycleChatMode({ interaction: 'double_tap' }) : undefined}
    />
  );
}

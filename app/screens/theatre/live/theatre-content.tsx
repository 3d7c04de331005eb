import { useCallback, useMemo, useRef, useState } from 'react';
import { type AppRoutes, useAppRoute } from '#app/navigation';
import { useLatestRef, usePlatform } from '#app/platform';
import type { usePageTracking } from '#app/telemetry';
import { AfterFirstPicture, ChannelProvider, ChannelRecordProvider } from '#app/theatre-session';
import { useCorvaleEligibility } from '#app/theatre-session/entry';
import { ChatBufferMount } from '../chat';
import type { ChatPanelSlots } from '../chat/panel';
import { ChatSheets } from '../chat/sheets';
import {
  CorvaleVideoLayoutSection,
  CorvaleViewModeBar,
  useCorvaleStage,
  useShoutoutNoticeAdmission,
} from '../corvale';
import {
  ColumnChatExpandedProvider,
  MetadataStateProvider,
  resolveCommerceChatMode,
  useTheatreArrangement,
} from '../layout';
import { useShouldShowPlayerZelvane } from '../player-overlay';
import { TheatreSheets } from '../sheets';
import { PlayerSpine, useClassicStagePresentation } from '../stage';
import { TheatreSupportProvider } from '../support/openers';
import {
  TheatrePlayerControlsProvider,
  type TheatrePlayerHandle,
  TheatreVideoComposition,
  useTheatreInteractiveGating,
  useTheatreViewTTV,
} from '../video';
import { buildControlsProps } from './controls-props';
import { PlayerServices } from './player-services';
import { CORVALE_SLOTS, STAGE_SLOTS } from './stage-slots';
import { TheatreChat } from './theatre-chat';
import { TheatreGateLayer } from './theatre-gate-layer';
import { TheatreMetadata } from './theatre-metadata';
import { TheatreOneChat } from './theatre-one-chat';
import { TheatrePlayer } from './theatre-player';
import { TheatreServices, type TheatreServicesProps } from './theatre-services';
import { TheatrePemmaroWatermark } from './theatre-watermark';
import { useChannelContextValue } from './use-channel-context';
import { useChatAccess } from './use-chat-access';
import { useReconnectRecovery } from './use-reconnect-recovery';
import { useStageChoice } from './use-stage-choice';
import { useTheatreActions } from './use-theatre-actions';
import { useTheatreChannel } from './use-theatre-channel';
import { useTheatreClipping } from './use-theatre-clipping';
import { useTheatreGates } from './use-theatre-gates';
import { useTheatrePlayback } from './use-theatre-playback';
import { useTheatreViewer } from './use-theatre-viewer';
import { useVideoLayout } from './use-video-layout';

const NO_PARAMETERS: AppRoutes['Theatre'] = {};

const DEFERRED_SLOTS = Object.fromEntries(
  Object.entries(STAGE_SLOTS).map(([name, slot]) => [
    name,
    <AfterFirstPicture key={name}>{slot}</AfterFirstPicture>,
  ]),
);

/**
 * The live theatre's content: six state objects, each from the hook of its name, and the elements that the
 * stage arranges around the player. Each object changes identity only with its contents, to avoid re-renders.
 * The stage and the player render first; everything in an `AfterFirstPicture` follows.
 */
export function TheatreContent({ page }: { page: ReturnType<typeof usePageTracking> }) {
  const route = useAppRoute<'Theatre'>().params ?? NO_PARAMETERS;
  const { channelLogin = '' } = route;

  const { isLoggedIn } = usePlatform().session;
  const eligibility = useCorvaleEligibility(channelLogin, route.hasPortraitRendition, isLoggedIn);
  const channel = useTheatreChannel(channelLogin, eligibility.includeDualFormat);
  const viewer = useTheatreViewer(channel.channel);
  const playback = useTheatrePlayback(channel);
  useReconnectRecovery(playback.restart);
  const { compactPlayer, playerMode } = playback;
  const { isLive } = channel;
  const stageChoice = useStageChoice(eligibility, { channel, playback });
  const layout = useTheatreArrangement({
    playerMode,
    isCompact: compactPlayer.isCompact,
    isLive,
    uprightStage: stageChoice.isCorvaleUpright ? 'corvale' : 'classic',
  });
  const { stageMode } = layout;
  const { isOneChatExpanded, isColumnChatExpanded } = layout.layout;
  const { chatTrayOpen, handleChatTrayChange } = layout.chatTray;
  const actions = useTheatreActions({ channel, playback });
  const gates = useTheatreGates({ channel, viewer, playback, layout, actions });

  const { firstPageLoaded, setAvatarLoaded } = useTheatreInteractiveGating({
    ...page,
    channel: channel.channel,
    isLive,
  });
  const { notifyPlaybackStarted } = useTheatreViewTTV(page.latencyRoot);

  const clipping = useTheatreClipping({ channel, viewer, playback, actions });
  const { videoLayout, offersViewModeBar } = useVideoLayout(eligibility, stageChoice, {
    playback,
    layout,
    gates,
  });
  const showPlayerZelvane = useShouldShowPlayerZelvane({
    isLive,
    stageMode,
    isAdShowing: playback.adIsPlaying,
    isPlayerMinimized: compactPlayer.isCompact,
  });
  const controlsProps = useMemo(
    () => ({
      ...buildControlsProps({ channel, viewer, playback, layout, actions, gates }),
      clipping,
      showPlayerZelvane,
      videoLayoutBar: offersViewModeBar && (
        <CorvaleViewModeBar videoLayout={videoLayout} disabled={videoLayout.castingActive} />
      ),
      contentGateLayer: <TheatreGateLayer channel={channel} gates={gates} />,
    }),
    [
      channel,
      viewer,
      playback,
      layout,
      actions,
      gates,
      clipping,
      offersViewModeBar,
      videoLayout,
      showPlayerZelvane,
    ],
  );
  const [isWriting, setWriting] = useState(false);
  const { keepWhile } = layout.controls;
  const isChatInUse = chatTrayOpen || isWriting;
  const onAvatarLoad = useCallback(() => setAvatarLoaded(true), [setAvatarLoaded]);
  const metadata = useMemo(
    () => (
      <AfterFirstPicture>
        <TheatreMetadata
          channel={channel}
          viewer={viewer}
          actions={actions}
          stageMode={stageMode}
          isOneChatExpanded={isOneChatExpanded}
          isChatInUse={isChatInUse}
          keepControlsWhile={keepWhile}
          onAvatarLoad={onAvatarLoad}
        />
      </AfterFirstPicture>
    ),
    [channel, viewer, actions, stageMode, isOneChatExpanded, isChatInUse, keepWhile, onAvatarLoad],
  );
  const chatAccess = useChatAccess(channel, viewer);
  const { provideCloseChatTray, handoff, layout: chatLayout } = layout;
  const renderChat = useCallback(
    (slots?: ChatPanelSlots) => (
      <AfterFirstPicture>
        <TheatreChat
          {...slots}
          access={chatAccess}
          layoutMode={stageMode}
          handoff={handoff}
          onFocusChange={setWriting}
          onTrayChange={handleChatTrayChange}
          provideCloseTray={provideCloseChatTray}
        />
      </AfterFirstPicture>
    ),
    [chatAccess, stageMode, handoff, handleChatTrayChange, provideCloseChatTray],
  );
  const chat = useMemo(() => renderChat(), [renderChat]);
  const { isUpgradeEligible } = viewer.supportButtonState;
  const oneChatOverlay = useMemo(
    () =>
      chatAccess === 'open' && (
        <AfterFirstPicture>
          <TheatreOneChat
            layout={chatLayout}
            handoff={handoff}
            isCondensedZelvaneShowing={showPlayerZelvane}
            isUpgradeEligible={isUpgradeEligible}
          />
        </AfterFirstPicture>
      ),
    [chatAccess, chatLayout, handoff, showPlayerZelvane, isUpgradeEligible],
  );

  const classicStage = useClassicStagePresentation({
    mode: stageMode,
    compactPlayer,
    playerMode,
    videoFullScreen: layout.videoFullScreen,
    isColumnChatExpanded,
    controlsProps,
    slots: DEFERRED_SLOTS,
    metadata,
    chat,
    oneChatOverlay,
    chatKey: handoff.chatKey,
    // The host makes its window smaller for the keyboard.
    keyboardInset: 0,
  });
  const corvaleStage = useCorvaleStage(controlsProps, {
    ownsStage: layout.stage === 'corvale',
    compactPlayer,
    composerOwnsKeyboard: isWriting,
    isMultiformat: eligibility.multiformat,
    viewer,
    videoLayout,
    offersViewModeBar,
    renderChat,
    slots: CORVALE_SLOTS,
    onAvatarLoad,
  });
  const admitShoutout = useShoutoutNoticeAdmission();
  const stage = corvaleStage ?? classicStage;

  const playerRef = useRef<TheatrePlayerHandle>(null);
  const layoutRef = useLatestRef(layout);
  const channelContext = useChannelContextValue({ channel, viewer, actions });
  const { isAudioOnly, isChatOnly, onAudioOnlyChange, onChatOnlyChange, restart, refreshToken } = playback;
  const isParticipatingDJ = channel.channel?.roles?.isParticipatingDJ === true;
  const playbackSettingsSections = useMemo(
    () => videoLayout.servesPortraitGroup && <CorvaleVideoLayoutSection {...videoLayout} />,
    [videoLayout],
  );
  const { leaveTheatre } = actions;
  const playerControls = useMemo(
    () => ({
      playerRef,
      isAudioOnly,
      isChatOnly,
      onAudioOnlyChange,
      onChatOnlyChange,
      isParticipatingDJ,
      restart,
      refreshToken,
      playbackSettingsSections,
      leaveTheatre,
    }),
    [
      isAudioOnly,
      isChatOnly,
      onAudioOnlyChange,
      onChatOnlyChange,
      isParticipatingDJ,
      restart,
      refreshToken,
      playbackSettingsSections,
      leaveTheatre,
    ],
  );
  const services: TheatreServicesProps = {
    route,
    eligibility,
    channel,
    playback,
    clipping,
    layoutRef,
    playerRef,
    isUsable: firstPageLoaded,
    isGated: gates.isGated || gates.isUndecided || viewer.isSubOnlyPreviewExpired,
    isDvrAvailable: isLive && channel.dvrVodId !== null,
    onboardingPending: stage.onboardingPending === true,
    isOnCorvale: corvaleStage !== null,
    stageMode,
    lowerThirdAdSlotAvailable: stage.lowerThirdAdSlotAvailable,
  };
  return (
    <ChannelProvider value={channelContext}>
      <ChannelRecordProvider value={channel.channel}>
        <TheatreSupportProvider
          state={viewer.supportButtonState}
          chatMode={resolveCommerceChatMode(stageMode, isOneChatExpanded)}
        >
          <TheatrePlayerControlsProvider value={playerControls}>
            <ColumnChatExpandedProvider value={layout.columnChat}>
              <PlayerServices {...services} />
              {chatAccess === 'open' && (
                <ChatBufferMount admitShoutoutNotice={corvaleStage ? admitShoutout : undefined} />
              )}
              <MetadataStateProvider value={layout.metadataState}>
                <PlayerSpine
                  presentation={stage}
                  player={
                    <TheatreVideoComposition
                      presentation={stage}
                      showsLocalVideo={playerMode !== 'casting'}
                      gestures={{
                        hasPicture: playerMode === 'video' && !gates.isGated,
                        ageVerificationPresenting: gates.ageVerificationPresenting,
                        minimizeTheatre: actions.minimizeTheatre,
                      }}
                      playerElement={
                        <TheatrePlayer
                          ref={playerRef}
                          multiformat={eligibility.multiformat}
                          initialSourceGroup={eligibility.initialSourceGroup}
                          onAppliedGroup={stageChoice.setAppliedGroup}
                          raidId={route.raidId}
                          channel={channel}
                          viewer={viewer}
                          playback={playback}
                          gates={gates}
                          onPlaybackStarted={notifyPlaybackStarted}
                        />
                      }
                    />
                  }
                />
              </MetadataStateProvider>
              <AfterFirstPicture>
                <TheatrePemmaroWatermark />
                <TheatreServices {...services} />
                <TheatreSheets
                  chatMode={resolveCommerceChatMode(stageMode, isOneChatExpanded)}
                  isOnCorvale={services.isOnCorvale}
                  ageVerificationPresenting={gates.ageVerificationPresenting}
                />
                <ChatSheets key={channel.login} />
              </AfterFirstPicture>
            </ColumnChatExpandedProvider>
          </TheatrePlayerControlsProvider>
        </TheatreSupportProvider>
      </ChannelRecordProvider>
    </ChannelProvider>
  );
}

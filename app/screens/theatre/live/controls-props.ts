import type { TheatreControlsProps } from '../contracts';
import type { TheatreFacts } from './theatre-facts';

/** What the controls of a stage are given. */
export function buildControlsProps({
  channel,
  viewer,
  playback,
  layout,
  actions,
  gates,
}: TheatreFacts): Omit<TheatreControlsProps, 'contentGateLayer' | 'clipping'> {
  return {
    channelLogin: channel.login,
    channel: channel.channel,
    currentUserId: viewer.id,
    isLive: channel.isLive,
    isLoadFailure: channel.isLoadFailure,

    controls: layout.controls,
    stageMode: layout.stageMode,
    isPortrait: layout.isPortrait,
    playerMode: playback.playerMode,
    externalPlaybackActive: playback.isCasting,
    shouldHideMetadata: layout.videoFullScreen || gates.isGated,
    videoFullScreen: layout.videoFullScreen,
    setVideoFullScreen: layout.setVideoFullScreen,
    rotation: layout.rotation,

    nextChatModeValue: layout.nextChatMode,
    canCycleChatMode: layout.canCycleChatMode,
    canDoubleTapCycle: layout.canDoubleTapCycle,
    onChatModeCycle: layout.cycleChatMode,

    dvrVodId: channel.dvrVodId,
    dvrFlagEnabled: channel.isRewindEnabled,

    activeGate: gates.activeGate,
    ageGate: gates.ageGate,
    hasBrandedContent: channel.gateSource.hasBrandedContent,
    isSubOnlyActive: viewer.isSubOnlyActive,
    isSubOnlyPreviewExpired: viewer.isSubOnlyPreviewExpired,
    adIsPlaying: playback.adIsPlaying,
    playerErrorReason: playback.errorReason,
    onPlayerErrorReset: playback.restart,
    onPlayerErrorGoHome: actions.leaveTheatre,

    handleVideoToggle: layout.handleVideoToggle,
    minimizeTheatre: actions.minimizeTheatre,
    onOpenZelvane: () => layout.layout.selectChatMode('column-chat'),
    onOpenShare: actions.shareChannel,
    onOpenViewerList: actions.openViewerList,
    onAudioOnlyChange: playback.onAudioOnlyChange,
    onChatOnlyChange: playback.onChatOnlyChange,
    trackUi: gates.trackUi,
    trackCclClick: gates.trackCclClick,
  };
}

import { Fragment, type Ref, useCallback, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonColors, spacing } from '#app/components';
import { type PlayerAPI, type SourceGroup, useIsOnCastReceiver, VideoPlayer } from '#app/player';
import {
  type PlayerMode,
  type Size,
  useCompactPlayerFacts,
  useHostTheatrePlaybackGate,
  useTheatreSelector,
  useTheatreStoreApi,
  useTheatreTracking,
} from '#app/theatre-session';
import { useTheatreOrientation } from '../layout';
import {
  type TheatrePlayerHandle,
  useWarmPreloadAdoptionFailureReporter,
  useWarmPreloadLatencyReporter,
} from '../state';
import {
  isTheatrePlaybackGated,
  type PlaybackGateFacts,
  useResetPlaybackStateOnChannelSwitch,
  useVideoFirstFrameLatch,
} from './gating';
import { useLoadCount, usePlayerNumber } from './load-count';
import { TheatreVideoLoadingSpinner } from './loading';
import { OfflineTag } from './offline-tag';
import { usePlaybackFacts } from './playback-facts';
import { useTheatrePlayerBridge } from './player-bridge';
import { useTheatrePlayerContent } from './player-content';
import { deriveTheatrePlaybackMode, deriveTheatrePlayerType } from './player-kind';
import { QualityServices, usePreferredRendition, useQualitySelection } from './quality';
import { useSourceGroupSync } from './source-groups';
import { useBackgroundAudioActive, useForceLowLatency } from './switches';
import { useLowLatencyPreference, useTheatrePlayerTuning } from './tuning';

export interface TheatrePlayerSurfaceProps {
  ref?: Ref<TheatrePlayerHandle>;
  channelLogin: string;
  raidId?: string;
  /** A counter: a new number reloads the stream with a new token. */
  attempt: number;
  /** A counter: a new number fetches a new token without a reload. */
  tokenRefreshes?: number;
  /** True until the channel's data has first loaded; a refetch doesn't count. */
  isChannelLoading: boolean;
  isLive: boolean;
  /** Whether this broadcast has played in this theatre. */
  hasPlayed: boolean;
  adIsPlaying: boolean;
  /** The theatre's reasons to block playback. The surface adds those of the host and of the player. */
  gate: Omit<PlaybackGateFacts, 'hostPausedPlayback' | 'hasBlockingPlayerError'>;
  /** Whether the stream ended behind its gate: the player must give up what it has loaded. */
  isWithheld?: boolean;
  playerMode: PlayerMode;
  onChatOnlyChange(isOn: boolean): void;
  onAudioOnlyChange(isOn: boolean): void;
  /** Requests both renditions of a dual-format stream. */
  multiformat?: boolean;
  initialSourceGroup?: SourceGroup;
  onVideoSize(size: Size): void;
  onAppliedGroup(group: SourceGroup): void;
  onPlaybackStarted(): void;
}

/** Whether a gate must hide even a still frame. */
const isContentHidden = (gate: TheatrePlayerSurfaceProps['gate']): boolean =>
  isTheatrePlaybackGated({ ...gate, hostPausedPlayback: false, hasBlockingPlayerError: false });

/** The theatre's video. The player stays mounted, with its stream, through every layout change. */
export function TheatrePlayerSurface(props: TheatrePlayerSurfaceProps) {
  const { channelLogin, isChannelLoading, isLive, gate, playerMode, multiformat = false } = props;
  const store = useTheatreStoreApi();
  const playerApiRef = useRef<PlayerAPI>(null);
  useResetPlaybackStateOnChannelSwitch(channelLogin);

  const mayBeLive = isLive || isChannelLoading;
  const load = useLoadCount(channelLogin, props.attempt, mayBeLive);
  const dvrContent = useTheatreSelector((state) => state.dvrContent);
  const player = usePlayerNumber(load, dvrContent !== null);
  const { isPictureInPicture, isDocked, isCompact } = useCompactPlayerFacts();
  const playerType = deriveTheatrePlayerType(isPictureInPicture, useBackgroundAudioActive());
  const tracking = useTheatreTracking();
  useLayoutEffect(
    () => tracking.set({ player: playerType, playbackMode: deriveTheatrePlaybackMode(isDocked) }),
    [tracking, playerType, isDocked],
  );
  const stream = useTheatrePlayerContent({
    channelLogin,
    raidId: props.raidId,
    load,
    player,
    tokenRefreshes: props.tokenRefreshes ?? 0,
    playerType,
    canBegin: mayBeLive,
  });
  // The way back from chat alone leads to the archive, not through the live stream, which is over.
  const isResuming = useTheatreSelector((state) => state.keptDvrContent !== null);
  const content = playerMode === 'chat-only' || isResuming || props.isWithheld ? null : stream.content;

  const hostPausedPlayback = useHostTheatrePlaybackGate();
  const hasBlockingPlayerError = useTheatreSelector((state) => state.playerError !== null);
  const isHeld = isTheatrePlaybackGated({ ...gate, hostPausedPlayback, hasBlockingPlayerError });
  const isOnCastReceiver = useIsOnCastReceiver();
  const { handlers, behaviors, shouldPlay } = useTheatrePlayerBridge({
    playerApiRef,
    channelLogin,
    gated: isHeld || isOnCastReceiver,
    multiformat,
    onVideoSize: props.onVideoSize,
    onPlaybackStarted: props.onPlaybackStarted,
  });
  const sourceGroups = useSourceGroupSync({
    apiRef: playerApiRef,
    initialGroup: props.initialSourceGroup ?? 'landscape',
    isPortrait: useTheatreOrientation(),
    onAppliedGroup: props.onAppliedGroup,
  });
  const onInit = useCallback(
    (player: PlayerAPI) => {
      handlers.onInit(player);
      sourceGroups.prepare(player);
    },
    [handlers, sourceGroups],
  );
  const onFirstFrame = useVideoFirstFrameLatch(store, `${channelLogin}:${load}`, dvrContent);
  const onWarmPreloadLatency = useWarmPreloadLatencyReporter();
  const onWarmPreloadAdoptionFailure = useWarmPreloadAdoptionFailureReporter();
  const lowLatency = useLowLatencyPreference();
  const tuning = useTheatrePlayerTuning(useForceLowLatency() || lowLatency);

  const preferredRendition = usePreferredRendition();
  const { selectQuality, pickedQualityRef } = useQualitySelection(playerApiRef, props);
  useImperativeHandle(
    props.ref,
    () => ({ reassert: () => playerApiRef.current?.reassertActive(), selectQuality }),
    [selectQuality],
  );

  // The last load's error, as of a broadcast that has ended, must not stop this one. Nor must the archive's stop the live stream.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each load starts without an error
  useLayoutEffect(() => () => store.getState().setPlayerError(null), [store, load, dvrContent?.vodId]);
  const hasPlayer = content !== null;
  // Reset in the cleanup: the next player reports its load before this render's effects run.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is another stream or player
  useLayoutEffect(
    () => () => store.getState().setPlaybackState('idle'),
    [store, channelLogin, load, hasPlayer],
  );

  const isActive = shouldPlay && playerMode !== 'chat-only';
  usePlaybackFacts({
    isActive,
    isChannelPending: isChannelLoading,
    isLive,
    hasPlayed: props.hasPlayed,
    adIsPlaying: props.adIsPlaying,
    isOffline: stream.isOffline,
    playerMode,
  });

  return (
    <View style={styles.surface} testID="theatre-player-surface">
      {content && (
        <Fragment key={player}>
          <VideoPlayer
            {...handlers}
            onInit={onInit}
            onSourceGroupChanged={sourceGroups.onSourceGroupChanged}
            onFirstFrame={onFirstFrame}
            onWarmPreloadLatency={onWarmPreloadLatency}
            onWarmPreloadAdoptionFailure={onWarmPreloadAdoptionFailure}
            content={content}
            behaviors={behaviors}
            tuning={tuning}
            ownsPlayback
            isStandby={isOnCastReceiver}
            preferredQuality={playerMode === 'audio-only' ? null : preferredRendition}
            style={StyleSheet.absoluteFill}
            testID="theatre-player"
          />
          <QualityServices
            key={channelLogin}
            playerApiRef={playerApiRef}
            pickedQualityRef={pickedQualityRef}
            audioOnly={playerMode === 'audio-only'}
            isActive={isActive}
          />
        </Fragment>
      )}
      {isContentHidden(gate) && <View style={styles.surface} />}
      <TheatreVideoLoadingSpinner />
      {!mayBeLive && (isCompact || dvrContent) && (
        <View style={styles.tag} pointerEvents="none">
          <OfflineTag channelLogin={channelLogin} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
  tag: { position: 'absolute', left: spacing.s0100, bottom: spacing.s0100 },
});

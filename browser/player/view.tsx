/*
 * Turns a player view's props and commands into one intent object, which each load receives and
 * reads. A setter writes to the intent first and then tells the current load to apply it; without
 * a load, the value waits for the next one. A new playbackKey closes the old load and starts
 * another, while the old picture can stay until the new load has a frame. Events go the other way,
 * from the load through the player to the handlers in the latest props.
 */
import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { type HostInstance, View, type ViewProps } from 'react-native';
import type { HostViewDispatch } from '#app/host';
import { newGuid, useLatestRef } from '#app/platform';
import type { PlayerViewCommands, PlayerViewHandlers, PlayerViewSource, SourceGroup } from '#app/player';
import { type Emit, type Load, type PlaybackIntent, startLoad } from './load';

type Props = PlayerViewSource &
  PlayerViewHandlers &
  Pick<ViewProps, 'style' | 'testID'> & { ref?: Ref<HostViewDispatch> };

/** Implements the phone's player view: props become playback intent, and loads run one after another. */
function createPlayer(emit: Emit) {
  const intent: PlaybackIntent = {
    isPlaying: false,
    isMuted: false,
    rate: 1,
    quality: null,
    resizeMode: 'contain',
  };
  const videoSessionId = newGuid();
  let load: Load | null = null;
  // Outlives its load, so that the next call can tell a repeated key, which is ignored, from a new
  // key in the same play session, which is a reload.
  let loaded: { playSessionId: string; playbackKey: string } | null = null;
  /** Whether the load has shown a frame. */
  let hasPicture = false;
  // Removes the picture that a closed load has left in the box.
  let discardOld: (() => void) | null = null;

  const commands: PlayerViewCommands = {
    play() {
      intent.isPlaying = true;
      load?.apply();
    },
    pause() {
      intent.isPlaying = false;
      load?.apply();
    },
    reassertActive: () => load?.apply(),
    setMuted(muted) {
      intent.isMuted = muted === 1;
      load?.apply();
    },
    setPlaybackRate(rate) {
      intent.rate = rate;
      load?.apply();
    },
    setQuality(quality) {
      intent.quality = quality;
      load?.applyQuality();
    },
    setAutoQuality() {
      intent.quality = null;
      load?.applyQuality();
    },
    setSourceGroup(group: SourceGroup) {
      intent.group = group;
      load?.applySourceGroup();
    },
    seek: (seconds) => load?.seek(seconds),
    requestAnalyticsSnapshot: (requestId) => load?.sendSnapshot(requestId),
  };

  function discard(): void {
    discardOld?.();
    discardOld = null;
  }

  return {
    commands,
    setMuted: (muted: boolean) => commands.setMuted(muted ? 1 : 0),
    setLowLatency(lowLatency: PlaybackIntent['lowLatency']) {
      intent.lowLatency = lowLatency;
      load?.applyLatency();
    },
    setResizeMode(resizeMode: PlaybackIntent['resizeMode']) {
      intent.resizeMode = resizeMode;
      load?.apply();
    },
    load(source: PlayerViewSource, box: HTMLElement): void {
      const { sourceUrl, playSessionId, playbackKey, autoplay } = source;
      if (loaded?.playbackKey === playbackKey) return;
      const isReload = loaded?.playSessionId === playSessionId;
      if (load) {
        const discardLoad = load.close();
        load = null;
        // A load that failed before it started leaves the last frame in place.
        if (hasPicture) {
          // A picture held from an even earlier load goes first, or the assignment below would
          // lose the means to remove it.
          discard();
          discardOld = discardLoad;
        } else {
          discardLoad();
        }
        hasPicture = false;
      }
      // New content must not start on the previous content's frame.
      if (!isReload) discard();
      if (!sourceUrl) return;
      // A reload keeps the state that the last command set: a stream paused by the viewer stays
      // paused, even with autoplay on.
      if (!isReload) intent.isPlaying = autoplay;
      loaded = { playSessionId, playbackKey };
      load = startLoad({
        source: { ...source, sourceUrl },
        intent,
        isReload,
        videoSessionId,
        // The old picture goes once the new one can replace it, and before the view's handler
        // hears of the frame.
        emit(name, event) {
          if (name === 'onFirstFrame') {
            discard();
            hasPicture = true;
          }
          emit(name, event);
        },
        // Both videos are positioned absolutely, so the new one, put first in the box, lies
        // beneath the one that still shows the last frame.
        show(video) {
          Object.assign(video.style, { position: 'absolute', inset: '0', width: '100%', height: '100%' });
          box.prepend(video);
        },
      });
    },
    close(): void {
      load?.close()();
      discard();
      load = null;
      // Without this, load would ignore the same key when React runs the effects of a kept view
      // again.
      loaded = null;
    },
  };
}

export function BrowserPlayerView(props: Props) {
  const { ref, style, testID, muted, resizeMode, lowLatency } = props;
  const box = useRef<HTMLElement>(null);
  const latest = useLatestRef(props);
  // The player is made once and looks up its handler at each event, so a render with new handlers
  // needs no new player.
  const [player] = useState(() =>
    createPlayer((name, event) => (latest.current[name] as ((event: unknown) => void) | undefined)?.(event)),
  );

  useImperativeHandle(
    ref,
    () => ({
      dispatch: (command, args) => {
        (player.commands as Record<string, (...args: unknown[]) => void>)[command]?.(...args);
      },
    }),
    [player],
  );

  // Effects run in the order written, so on mount these three values are in the intent before the
  // first load starts.
  useLayoutEffect(() => player.setMuted(muted), [player, muted]);
  useLayoutEffect(() => player.setResizeMode(resizeMode), [player, resizeMode]);
  useLayoutEffect(() => player.setLowLatency(lowLatency), [player, lowLatency]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is what asks for a load
  useLayoutEffect(() => {
    if (box.current) player.load(latest.current, box.current);
  }, [player, props.playbackKey]);
  useLayoutEffect(() => () => player.close(), [player]);

  return (
    <View
      ref={box as unknown as Ref<HostInstance>}
      style={[{ backgroundColor: '#000', overflow: 'hidden' }, style]}
      testID={testID}
    />
  );
}

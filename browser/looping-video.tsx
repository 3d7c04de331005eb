/*
 * Shows one muted, looping video that fills its view, and reports its duration and errors through
 * callbacks. Playing and pausing follow the `paused` prop in an effect, while seeking arrives as a
 * command on the ref.
 */
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import type { HostViewDispatch, LoopingVideoProps } from '#app/host';
import { noop } from '#app/platform';

const COVER = { width: '100%', height: '100%', objectFit: 'cover' } as const;

/** Plays the phone's `VexoraLoopingVideoView`. */
export function BrowserLoopingVideoView(
  props: LoopingVideoProps & ViewProps & { ref?: Ref<HostViewDispatch> },
) {
  const { uri, paused, onLoad, onError, style, testID } = props;
  const video = useRef<HTMLVideoElement>(null);
  // The empty dependency list is enough because the handle reads the element from the ref at each
  // call. Commands other than `seek` do nothing.
  useImperativeHandle(
    props.ref,
    () => ({
      dispatch(command, [seconds]) {
        if (command === 'seek' && video.current) video.current.currentTime = Number(seconds);
      },
    }),
    [],
  );
  useEffect(() => {
    if (paused) video.current?.pause();
    // A refused or interrupted start leaves a still frame, which is no failure.
    else video.current?.play().catch(noop);
  }, [paused]);
  return (
    <View style={style} testID={testID}>
      <video
        ref={video}
        src={uri}
        autoPlay={!paused}
        muted
        loop
        playsInline
        preload="auto"
        style={COVER}
        onLoadedMetadata={({ currentTarget: { duration } }) => onLoad({ duration })}
        onError={() => onError()}
      />
    </View>
  );
}

import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { type HostViewImplementation, registerHostView } from '#app/host';
import { noop } from '#app/platform';
import type { NativeVideoAdProps } from '#app/player';

const CONTAIN = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** Plays the phone's `VexoraVideoAdView`. */
function BrowserVideoAdView(props: NativeVideoAdProps & ViewProps) {
  const { mediaUrl, startSeconds, active, muted, style, testID } = props;
  const videoRef = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const video = videoRef.current;
    if (!video) return;
    video.src = mediaUrl;
    return () => {
      // Frees the decoder now, not at garbage collection.
      video.removeAttribute('src');
      video.load();
    };
  }, [mediaUrl]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: loading another `mediaUrl` pauses the element
  useEffect(() => {
    const video = videoRef.current;
    if (!video) return;
    video.muted = muted;
    if (!active) return video.pause();
    const effect = new AbortController();
    const { signal } = effect;
    video.play().catch((error: Error) => {
      if (error.name !== 'NotAllowedError' || signal.aborted) return;
      // Without a user gesture, browsers allow only muted playback.
      video.muted = true;
      video.play().catch(noop);
      const unmute = () => {
        video.muted = muted;
      };
      addEventListener('pointerup', unmute, { once: true, capture: true, signal });
    });
    return () => effect.abort();
  }, [mediaUrl, active, muted]);

  return (
    <View style={style} testID={testID}>
      {/* biome-ignore lint/a11y/useMediaCaption: ads come without caption tracks */}
      <video
        ref={videoRef}
        playsInline
        preload="auto"
        style={CONTAIN}
        onLoadedMetadata={({ currentTarget: video }) => {
          if (startSeconds > 0) video.currentTime = startSeconds;
          props.onAdLoaded?.({ duration: video.duration });
        }}
        onTimeUpdate={({ currentTarget: { currentTime } }) => props.onAdProgress?.({ currentTime })}
        onEnded={() => props.onAdComplete?.()}
        onError={({ currentTarget: { error } }) => props.onAdError?.({ message: error?.message })}
        onClick={() => props.onAdClick?.()}
      />
    </View>
  );
}

export function installBrowserVideoAdView(): void {
  registerHostView('VexoraVideoAdView', BrowserVideoAdView as unknown as HostViewImplementation);
}

import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import type { TransparentVideoHostProps } from '#app/components/transparent-video';
import { useLatestRef } from '#app/platform';

/** Draws the upper half of the video's frame, with the lower half as its alpha channel. */
function drawFrame(video: HTMLVideoElement, canvas: HTMLCanvasElement): void {
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('No 2D canvas');
  const width = video.videoWidth;
  const height = video.videoHeight / 2;
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });

  const readHalf = (top: number) => {
    context.drawImage(video, 0, -top);
    return context.getImageData(0, 0, width, height);
  };
  const mask = readHalf(height).data;
  const image = readHalf(0);
  const { data } = image;
  for (let red = 0; red < data.length; red += 4) data[red + 3] = mask[red] as number;
  context.putImageData(image, 0, 0);
}

/** Plays the phone's `VexoraTransparentVideoView` on a canvas. It reads stacked videos only. */
export function BrowserTransparentVideoView({
  uri,
  paused,
  loop,
  onReady,
  onError,
  style,
  pointerEvents,
  testID,
}: TransparentVideoHostProps & ViewProps) {
  const videoRef = useRef<HTMLVideoElement>(null);
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const latest = useLatestRef({ onReady, onError });

  useEffect(() => {
    const [video, canvas] = [videoRef.current, canvasRef.current];
    if (!video || !canvas) return;
    let isReady = false;
    let frameRequest = 0;
    const onFrame = () => {
      try {
        drawFrame(video, canvas);
      } catch (error) {
        return latest.current.onError({ message: String(error) });
      }
      frameRequest = video.requestVideoFrameCallback(onFrame);
      if (!isReady) latest.current.onReady();
      isReady = true;
    };
    frameRequest = video.requestVideoFrameCallback(onFrame);
    video.src = uri;
    return () => {
      video.cancelVideoFrameCallback(frameRequest);
      // Frees the decoder now, not at garbage collection.
      video.removeAttribute('src');
      video.load();
    };
  }, [uri, latest]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: loading another `uri` pauses the element
  useEffect(() => {
    if (paused) return videoRef.current?.pause();
    videoRef.current?.play().catch((error: Error) => {
      // A pause or another source interrupts `play`; neither is a failure.
      if (error.name !== 'AbortError') latest.current.onError(error);
    });
  }, [uri, paused, latest]);

  return (
    <View style={style} pointerEvents={pointerEvents} testID={testID}>
      <video
        ref={videoRef}
        hidden
        muted
        playsInline
        preload="auto"
        crossOrigin="anonymous"
        loop={loop}
        onError={({ currentTarget }) => onError({ message: currentTarget.error?.message })}
      />
      <canvas
        ref={canvasRef}
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
      />
    </View>
  );
}

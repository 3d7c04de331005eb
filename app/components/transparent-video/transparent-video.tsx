import { useEffect, useState } from 'react';
import { type ImageStyle, Platform, type StyleProp, StyleSheet } from 'react-native';
import { useLatestRef } from '#app/platform';
import { FallbackStill } from './fallback-still';
import { isHostComponentRegistered, TransparentVideoHostView, VIEW_NAME } from './host-view';

const UNPLAYABLE =
  'No transparent video encode for this platform, or the native view is not registered on this build';

const styles = StyleSheet.create({
  // A native video surface is black until its first frame.
  warming: { opacity: 0 },
});

interface Encode {
  uri: string;
  width: number;
  height: number;
}

export interface TransparentVideoSource {
  /** The video with an alpha channel, played on iOS. */
  mov?: Encode;
  /** The video with its colour stacked above its alpha mask, played everywhere else. */
  webm?: Encode;
  fallbackImage?: string;
}

export interface TransparentVideoProps {
  source: TransparentVideoSource;
  /** A paused video still loads, shows its first frame and calls `onReady`. */
  paused?: boolean;
  loop?: boolean;
  /** Called for each source when its first frame shows. */
  onReady?(): void;
  /** Called once, also when this build or platform can't play the video at all. */
  onError?(error: Error): void;
  /** The view's style, which must set its size. */
  style?: StyleProp<ImageStyle>;
  testID?: string;
}

/** Plays a decorative video with transparency. After a failure it shows the source's still until it remounts. */
export function TransparentVideo({
  source,
  paused = false,
  loop = false,
  onReady,
  onError,
  style,
  testID,
}: TransparentVideoProps) {
  const stacked = Platform.OS !== 'ios';
  const uri = (stacked ? source.webm : source.mov)?.uri;
  const [isWarm, setWarm] = useState(false);
  const [failure, setFailure] = useState<Error | null>(null);
  if (!failure && !(uri && isHostComponentRegistered(VIEW_NAME))) setFailure(new Error(UNPLAYABLE));

  const latestOnError = useLatestRef(onError);
  useEffect(() => {
    if (failure) latestOnError.current?.(failure);
  }, [failure, latestOnError]);

  if (failure || !uri) return <FallbackStill image={source.fallbackImage} style={style} testID={testID} />;
  return (
    <TransparentVideoHostView
      uri={uri}
      stacked={stacked}
      paused={paused}
      loop={loop}
      onReady={() => {
        setWarm(true);
        onReady?.();
      }}
      onError={({ message }) => setFailure((first) => first ?? new Error(UNPLAYABLE, { cause: message }))}
      pointerEvents="none"
      style={[style, !isWarm && styles.warming]}
      testID={testID}
    />
  );
}

import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CHAT_PROMPT_ART_SIZE, CHAT_PROMPT_BANNER_THICKNESS } from '#app/callouts/prompt';
import { FallbackStill, TransparentVideo } from '#app/components/transparent-video';
import { clock, useLatestRef, useReduceMotion } from '#app/platform';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { type ChestArrangement, type ChestLook, chestVideoSource, PROMPT_ASSETS } from '../assets';

const CHEST_HEIGHT = CHAT_PROMPT_BANNER_THICKNESS - 12;

const styles = StyleSheet.create({ box: { width: CHAT_PROMPT_ART_SIZE, height: CHAT_PROMPT_ART_SIZE } });

const openAnimationDurationMs = (reduceMotion: boolean): number => (reduceMotion ? 200 : 4000);

/** Centres the chest on the art box. The rest of the image overflows the box. */
function placementOf(arrangement: ChestArrangement) {
  const { width, height, chestHeight, chestMidLine } = PROMPT_ASSETS[arrangement];
  const scale = CHEST_HEIGHT / chestHeight;
  return {
    position: 'absolute',
    width: width * scale,
    height: height * scale,
    left: (CHAT_PROMPT_ART_SIZE - width * scale) / 2,
    top: CHAT_PROMPT_ART_SIZE / 2 - chestMidLine * scale,
  } as const;
}

/** Reports a video that can't play, once per mount. */
function useChestArtErrorReporter(): () => void {
  const report = useReportErrorToSentryAndKavel();
  const hasReported = useRef(false);
  return useCallback(() => {
    if (hasReported.current) return;
    hasReported.current = true;
    report(new Error('Legendary Emotes chest video failed to play'), {
      level: 'warning',
      componentName: 'ChestArt',
      isExpected: true,
    });
  }, [report]);
}

interface ChestArtProps {
  look: ChestLook;
  arrangement: ChestArrangement;
  isOpening: boolean;
  /** Stops the video while the prompt is hidden. */
  paused: boolean;
  /** Called when the open animation's time is up, whether or not its video played. */
  onOpened(): void;
}

/** The chest in the prompt's banner: it idles in a loop until it opens. With reduced motion it is a still. */
export function ChestArt({ look, arrangement, isOpening, paused, onOpened }: ChestArtProps) {
  const reduceMotion = useReduceMotion();
  const reportError = useChestArtErrorReporter();
  const [hasFrame, setHasFrame] = useState(false);
  const latestOnOpened = useLatestRef(onOpened);
  useEffect(() => {
    if (!isOpening) return;
    const timer = clock().setTimeout(() => latestOnOpened.current(), openAnimationDurationMs(reduceMotion));
    return () => clock().clearTimeout(timer);
  }, [isOpening, reduceMotion, latestOnOpened]);

  const placement = placementOf(arrangement);
  // The still shows below, before the first frame and after a failure. A second one would darken its shadows.
  const { fallbackImage, ...video } = chestVideoSource(look, arrangement, isOpening ? 'open' : 'idle');
  return (
    <View style={styles.box} pointerEvents="none" aria-hidden testID="chest-art">
      {(reduceMotion || !hasFrame) && (
        <FallbackStill image={fallbackImage} style={placement} testID="chest-art-still" />
      )}
      {!reduceMotion && (
        <TransparentVideo
          source={video}
          loop={!isOpening}
          paused={paused}
          onReady={() => setHasFrame(true)}
          onError={() => {
            setHasFrame(false);
            reportError();
          }}
          style={placement}
          testID="chest-art-video"
        />
      )}
    </View>
  );
}

import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { GestureStateManager, type GestureTouchEvent, useManualGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { swallowPress } from '#app/components';
import { useLatestRef } from '#app/platform';
import { useChannel, useCompactPlayer, useTheatreSelector } from '#app/theatre-session';
import { useVideoPictureRect } from '../../layout';
import { SLIDE_PLATFORM } from './follow';
import { createPlayerResponder } from './responder';
import { resolveSlideEnabled } from './slide';
import { useSlideCallbacks } from './use-slide-callbacks';
import { useWheelZoom } from './wheel-zoom';
import { DEFAULT_TRANSFORM, deriveIsZoomed, widthFillSnapScale } from './zoom';
import { useVideoZoomSetters } from './zoom-provider';

const SETTLE = { duration: 180 };
/** No pan is possible up to the snap scale, so a narrow picture in a wide box does without the snap. */
const MAX_SNAP_SCALE = 1.5;
const NO_SIZE = { width: 0, height: 0 };

export interface PlayerGestureOptions {
  /** False without a picture: behind a gate, while casting, in audio-only and chat-only mode. */
  hasPicture: boolean;
  ageVerificationPresenting: boolean;
  /** Returns whether the host took the theatre into its mini player. */
  minimizeTheatre(): boolean;
}

/** Connects the gesture library's raw touches to the responder, and activates the gesture once it claims them. */
function createTouchHandlers(responder: ReturnType<typeof createPlayerResponder>) {
  let isActive = false;
  return {
    onTouchesDown({ allTouches: [first], numberOfTouches }: GestureTouchEvent) {
      if (first && numberOfTouches === 1) responder.begin(first);
    },
    onTouchesMove({ allTouches, handlerTag }: GestureTouchEvent) {
      if (!responder.move(allTouches) || isActive) return;
      isActive = true;
      GestureStateManager.activate(handlerTag);
    },
    onTouchesUp({ allTouches, changedTouches, handlerTag }: GestureTouchEvent) {
      const remaining = allTouches.find(({ id }) => !changedTouches.some((lifted) => lifted.id === id));
      if (remaining) return responder.lift(remaining);
      responder.release();
      if (!isActive) return GestureStateManager.fail(handlerTag);
      swallowPress();
      GestureStateManager.deactivate(handlerTag);
    },
    onFinalize() {
      isActive = false;
      responder.terminate();
    },
  };
}

/**
 * Pinch, pan and slide-to-minimize for the player's box. `gesture` and `boxRef` go on the box, `zoomStyle` on the
 * view around the player. Nothing renders while a finger moves.
 */
export function usePlayerGestureResponder(
  options: PlayerGestureOptions,
  pinnedRatio: number | undefined,
  pinnedMargin: number,
) {
  const isCompact = useCompactPlayer();
  const zoomEnabled = options.hasPicture && !isCompact;
  const slideEnabled = resolveSlideEnabled(options) && !isCompact;
  const box = useTheatreSelector((state) => state.videoDisplaySize) ?? NO_SIZE;
  const layout = { ...box, picture: useVideoPictureRect() ?? { ...box, x: 0, y: 0 } };
  const facts = useLatestRef({
    zoomEnabled,
    slideEnabled,
    layout,
    widthFillSnapEnabled: widthFillSnapScale(layout) <= MAX_SNAP_SCALE,
    topInset: useSafeAreaInsets().top,
  });

  const zoom = useSharedValue(DEFAULT_TRANSFORM);
  const { setZoomed, setPinned } = useVideoZoomSetters();
  useEffect(
    () => setPinned(pinnedRatio ? { ratio: pinnedRatio, margin: pinnedMargin } : null),
    [pinnedRatio, pinnedMargin, setPinned],
  );
  const slideCallbacks = useSlideCallbacks(options.minimizeTheatre);
  const [responder] = useState(() =>
    createPlayerResponder(
      () => facts.current,
      {
        ...slideCallbacks,
        setTransform: (transform) => zoom.set(transform),
        settleTransform(transform) {
          if (transform !== zoom.get()) zoom.set(withTiming(transform, SETTLE));
          setZoomed(deriveIsZoomed(transform));
        },
      },
      SLIDE_PLATFORM,
    ),
  );

  const { login } = useChannel();
  const isUpright = useTheatreSelector(
    ({ videoSize }) => !!videoSize && videoSize.heightPx > videoSize.widthPx,
  );
  const picture = `${login} ${isUpright} ${box.width}`;
  const kept = useRef({ picture, zoom: DEFAULT_TRANSFORM });
  // A video that the viewer has enlarged to fill its box is so again after a display ad, a look at chat or another app. After a slight
  // zoom by accident, one couldn't slide the theatre down any more.
  useEffect(() => {
    if (!zoomEnabled || !slideEnabled) return () => void responder.reset();
    if (kept.current.picture === picture) responder.restore(kept.current.zoom);
    return () => {
      const zoom = responder.reset();
      // A closer look at something is over by then.
      const lasting = zoom.scale > MAX_SNAP_SCALE ? DEFAULT_TRANSFORM : zoom;
      if (deriveIsZoomed(zoom) || kept.current.picture === picture) kept.current = { picture, zoom: lasting };
    };
  }, [responder, zoomEnabled, slideEnabled, picture]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the keyboard changes the box's height
  useEffect(() => responder.refit(), [responder, box.height]);

  const boxRef = useRef<HostInstance>(null);
  useWheelZoom(boxRef, responder.zoomBy);

  const [touches] = useState(() => createTouchHandlers(responder));
  const gesture = useManualGesture({
    testID: 'theatre-video-gestures',
    enabled: !isCompact,
    disableReanimated: true,
    onTouchesDown: touches.onTouchesDown,
    onTouchesMove: touches.onTouchesMove,
    onTouchesUp: touches.onTouchesUp,
    onFinalize: touches.onFinalize,
  });
  const zoomStyle = useAnimatedStyle(() => {
    const { x, y, scale } = zoom.get();
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });
  return { gesture, boxRef, zoomStyle };
}

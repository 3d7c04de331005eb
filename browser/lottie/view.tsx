import type { AnimationItem } from 'lottie-web';
import { useEffect, useRef, useState } from 'react';
import type { LottieDocument, LottieHostProps } from '#app/components/lottie';
import { applyColorFilters } from './color-filters';

// The light player evaluates no expressions, so an animation can't run code.
const loadPlayer = async () => (await import('lottie-web/build/player/lottie_light')).default;

const FIT = { contain: 'xMidYMid meet', cover: 'xMidYMid slice' };

/** Plays the phone's Lottie view as SVG. The player loads with the first animation. */
export function BrowserLottieView({
  source,
  playing,
  loop,
  resizeMode,
  colorFilters,
  showsEnd,
  onFinish,
}: LottieHostProps) {
  const [container, setContainer] = useState<HTMLElement | null>(null);
  const [animation, setAnimation] = useState<AnimationItem | null>(null);
  /** New colours or another fit need a new player, which carries on from here. */
  const position = useRef<{ source: LottieDocument; frame: number }>(null);

  useEffect(() => {
    if (!container) return;
    let isCurrent = true;
    let loaded: AnimationItem | undefined;
    void loadPlayer().then((player) => {
      if (!isCurrent) return;
      loaded = player.loadAnimation({
        container,
        autoplay: false,
        // The player rewrites the document it is given, and trips over objects that occur in it twice.
        animationData: JSON.parse(JSON.stringify(applyColorFilters(source, colorFilters))),
        rendererSettings: { preserveAspectRatio: FIT[resizeMode] },
      });
      if (position.current?.source === source) loaded.goToAndStop(position.current.frame, true);
      setAnimation(loaded);
    });
    return () => {
      isCurrent = false;
      if (!loaded) return;
      position.current = { source, frame: loaded.currentFrame };
      loaded.destroy();
      setAnimation(null);
    };
  }, [container, source, colorFilters, resizeMode]);

  useEffect(() => {
    // A player that was destroyed in this commit has no renderer.
    if (!animation?.renderer) return;
    animation.setLoop(loop);
    if (showsEnd) animation.goToAndStop(animation.totalFrames - 1, true);
    else if (playing) animation.play();
    else animation.pause();
  }, [animation, playing, loop, showsEnd]);

  useEffect(() => {
    if (!animation?.renderer || !onFinish) return;
    animation.addEventListener('complete', onFinish);
    return () => {
      // Destroying a player drops its listeners, and removing one afterwards throws.
      if (animation.renderer) animation.removeEventListener('complete', onFinish);
    };
  }, [animation, onFinish]);

  return <div ref={setContainer} style={{ position: 'absolute', inset: 0, lineHeight: 0 }} />;
}

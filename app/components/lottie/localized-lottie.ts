import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { LottieDocument } from './document';
import { localizeLottieImageAssets } from './image-assets';
import { isLottieViewAvailable } from './lottie-view';

export interface LocalizedLottie {
  /** The animation with its images embedded. After a change, the previous one stays until the next is ready. */
  source: LottieDocument | null;
  /** Whether this build has the Lottie view. Without it nothing is fetched. */
  available: boolean;
  /** True once an attempt has failed or timed out, for as long as the component is mounted. */
  gaveUp: boolean;
}

/** Prepares an animation with remote images for `LottieView`. Memoise `animation`: a new object starts over. */
export function useLocalizedLottie(
  animation: LottieDocument | null | undefined,
  { timeoutMs }: { timeoutMs?: number } = {},
): LocalizedLottie {
  const [available] = useState(isLottieViewAvailable);
  const [source, setSource] = useState<LottieDocument | null>(null);
  const [gaveUp, setGaveUp] = useState(false);

  useEffect(() => {
    if (!available || !animation) return;
    let isOpen = true;
    const close = () => {
      isOpen = false;
      if (timer !== undefined) clock().clearTimeout(timer);
    };
    const settle = (localized: LottieDocument | null) => {
      if (!isOpen) return;
      close();
      if (localized) setSource(localized);
      else setGaveUp(true);
    };
    const timer = timeoutMs === undefined ? undefined : clock().setTimeout(() => settle(null), timeoutMs);
    localizeLottieImageAssets(animation).then(settle, () => settle(null));
    return close;
  }, [animation, available, timeoutMs]);

  return { source, available, gaveUp };
}

import { useEffect, useMemo, useState } from 'react';
import {
  type LottieDocument,
  localizeLottieImageAssets,
  TRANSPARENT_PNG_DATA_URI,
} from '#app/components/lottie';
import { noop, useLatestRef } from '#app/platform';

/** Maps the name of an animation's image to a URL or data URI. */
export type MarqueeImageMapping = Readonly<Record<string, string>>;

interface Composition {
  mappingKey: string;
  pending: Promise<LottieDocument>;
  source?: LottieDocument;
}

/** The latest composition of each animation. */
const compositions = new WeakMap<LottieDocument, Composition>();

/** A copy of the animation with the pictures put in. An image that the mapping lacks becomes transparent. */
export function applyMarqueeImageMapping(
  animation: LottieDocument,
  mapping: MarqueeImageMapping,
): LottieDocument {
  if (!animation.assets) return animation;
  const assets = animation.assets.map((asset) =>
    typeof asset.p === 'string' && !asset.layers
      ? { ...asset, p: mapping[asset.p] ?? TRANSPARENT_PNG_DATA_URI, u: '', e: 0 }
      : asset,
  );
  return { ...animation, assets };
}

/** Composes an animation once for a key, however many callers ask. A failure isn't cached. */
export function claimComposed(
  animation: LottieDocument,
  mappingKey: string,
  compose: () => Promise<LottieDocument>,
): Promise<LottieDocument> {
  const known = compositions.get(animation);
  if (known?.mappingKey === mappingKey) return known.pending;
  const claim: Composition = {
    mappingKey,
    pending: compose().then(
      (source) => {
        claim.source = source;
        return source;
      },
      (error: unknown) => {
        if (compositions.get(animation) === claim) compositions.delete(animation);
        throw error;
      },
    ),
  };
  compositions.set(animation, claim);
  return claim.pending;
}

function findComposed(animation: LottieDocument, mappingKey: string): LottieDocument | undefined {
  const known = compositions.get(animation);
  return known?.mappingKey === mappingKey ? known.source : undefined;
}

/**
 * A page's animation with its pictures embedded, or null until it is ready. Nothing loads before the page is
 * first active. After a change of mapping the previous animation stays until the next is ready.
 */
export function useMarqueeLottieSource(
  loadAnimation: () => LottieDocument,
  mapping: MarqueeImageMapping,
  isActive: boolean,
): LottieDocument | null {
  const [wasActive, setWasActive] = useState(isActive);
  if (isActive && !wasActive) setWasActive(true);
  const animation = wasActive ? loadAnimation() : null;
  const mappingKey = JSON.stringify(mapping);
  const latestMapping = useLatestRef(mapping);
  const [kept, setKept] = useState<LottieDocument | null>(null);
  const cached = useMemo(() => animation && findComposed(animation, mappingKey), [animation, mappingKey]);

  useEffect(() => {
    if (!animation) return;
    let isCurrent = true;
    const compose = () =>
      localizeLottieImageAssets(applyMarqueeImageMapping(animation, latestMapping.current));
    claimComposed(animation, mappingKey, compose).then((source) => {
      if (isCurrent) setKept(source);
    }, noop);
    return () => {
      isCurrent = false;
    };
  }, [animation, mappingKey, latestMapping]);

  return cached ?? kept;
}

/*
 * Decides which rows still hold back the page's load time. The general gate watches a row through
 * the first-viewport tracker and opens for good when the row leaves the first screen; the image
 * gate builds on it, counting a row as settled once its thumbnail and avatar are both ready.
 */
import { useCallback, useEffect, useState } from 'react';
import { useLatencyParent } from '#app/telemetry';
import { FOLLOWING_ROW_VERTICAL_PADDING } from '../layout';
import { useFollowingFirstViewport } from './context';

interface FirstViewportGate {
  id: string;
  inset: number;
  inFirstPass: boolean;
  hasContent: boolean;
  settled: boolean;
}

/** Whether a row holds up the page's load time: it mounted in the first pass and hasn't left the first screen. */
export function useFollowingFirstViewportGate(gate: FirstViewportGate): boolean {
  const { id, inset, inFirstPass, hasContent, settled } = gate;
  const tracker = useFollowingFirstViewport();
  const parent = useLatencyParent();
  // Keeps the value from the first render, so a row mounted later never starts gating, even if
  // `inFirstPass` turns true.
  const [startedInFirstPass] = useState(inFirstPass);
  const [released, setReleased] = useState(false);
  const gating = startedInFirstPass && inFirstPass && hasContent && !released;

  useEffect(() => {
    // Settling ends the watch but leaves `gating` true. Scrolling a finished row away therefore no
    // longer abandons the transition, whereas a row found below the fold is merely released.
    if (!gating || settled) return;
    return tracker?.watch(id, inset, (reason) => {
      if (reason === 'scrolled-away' && parent && !parent.isEffectivelyNonCritical) {
        parent.root?.abandonTransition('scrolled a first-viewport Following item away before interactive');
      }
      setReleased(true);
    });
  }, [tracker, parent, gating, settled, id, inset]);
  return gating;
}

interface RowImages {
  id: string;
  inFirstPass: boolean;
  hasThumbnailImage: boolean;
  hasAvatarImage: boolean;
}

/** The first-viewport gate of a row with a thumbnail and an avatar. Call `settle…` on load and on error. */
export function useFollowingRowImageGates({ id, inFirstPass, hasThumbnailImage, hasAvatarImage }: RowImages) {
  const [isThumbnailLoaded, setThumbnailLoaded] = useState(false);
  const [isAvatarLoaded, setAvatarLoaded] = useState(false);
  const settleThumbnail = useCallback(() => setThumbnailLoaded(true), []);
  const settleAvatar = useCallback(() => setAvatarLoaded(true), []);
  const thumbnailReady = isThumbnailLoaded || !hasThumbnailImage;
  const avatarReady = isAvatarLoaded || !hasAvatarImage;
  const gating = useFollowingFirstViewportGate({
    id,
    inset: FOLLOWING_ROW_VERTICAL_PADDING,
    inFirstPass,
    hasContent: true,
    settled: thumbnailReady && avatarReady,
  });
  // Once the gate opens, the callbacks are withheld to spare a render, so a ready flag may stay
  // false after that. Read the flags together with `gating`.
  return {
    gating,
    thumbnailReady,
    avatarReady,
    settleThumbnail: gating ? settleThumbnail : undefined,
    settleAvatar: gating ? settleAvatar : undefined,
  };
}

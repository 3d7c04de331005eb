import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { noop } from '#app/platform';
import { useTheatreSelector } from '#app/theatre-session';
import { pictureRect, VideoPictureRectContext, VideoZoomedContext } from '../../layout';

interface PinnedPicture {
  ratio: number;
  /** What the picture leaves free at either side. */
  margin: number;
}

interface VideoZoomSetters {
  setZoomed(isZoomed: boolean): void;
  /** How the stage pins the picture to the box's top edge, if it does. */
  setPinned(pinned: PinnedPicture | null): void;
}

const SettersContext = createContext<VideoZoomSetters>({ setZoomed: noop, setPinned: noop });
export const useVideoZoomSetters = () => useContext(SettersContext);

/** Tells the overlays where the unzoomed picture is in the player's box, and whether the viewer has zoomed it. */
export function VideoZoomProvider({ children }: { children?: ReactNode }) {
  const [isZoomed, setZoomed] = useState(false);
  const [pinned, setPinned] = useState<PinnedPicture | null>(null);
  const [setters] = useState({ setZoomed, setPinned });
  const box = useTheatreSelector((state) => state.videoDisplaySize);
  const aspectRatio = useTheatreSelector(({ videoSize }) =>
    videoSize ? videoSize.widthPx / videoSize.heightPx : 0,
  );
  const fit = useTheatreSelector((state) => (state.scaleVideoToFill ? 'cover' : 'contain'));
  const rect = useMemo(() => {
    if (!box) return null;
    const margin = pinned?.margin ?? 0;
    return pictureRect({
      boxWidth: box.width,
      boxHeight: pinned ? (box.width - 2 * margin) / pinned.ratio : box.height,
      leftInset: margin,
      rightInset: margin,
      aspectRatio,
      fit,
    });
  }, [box, pinned, aspectRatio, fit]);
  return (
    <SettersContext value={setters}>
      <VideoZoomedContext value={isZoomed}>
        <VideoPictureRectContext value={rect}>{children}</VideoPictureRectContext>
      </VideoZoomedContext>
    </SettersContext>
  );
}

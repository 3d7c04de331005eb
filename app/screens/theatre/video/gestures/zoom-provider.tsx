import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { noop } from '#app/platform';
import { useTheatreSelector } from '#app/theatre-session';
import { pictureRect, VideoPictureRectContext, VideoZoomedContext } from '../../layout';

interface VideoZoomSetters {
  setZoomed(isZoomed: boolean): void;
  /** The ratio at which the stage pins the picture to the box's top edge, if it does. */
  setPinnedRatio(ratio: number | undefined): void;
}

const SettersContext = createContext<VideoZoomSetters>({ setZoomed: noop, setPinnedRatio: noop });
export const useVideoZoomSetters = () => useContext(SettersContext);

/** Tells the overlays where the unzoomed picture is in the player's box, and whether the viewer has zoomed it. */
export function VideoZoomProvider({ children }: { children?: ReactNode }) {
  const [isZoomed, setZoomed] = useState(false);
  const [pinnedRatio, setPinnedRatio] = useState<number>();
  const [setters] = useState({ setZoomed, setPinnedRatio });
  const box = useTheatreSelector((state) => state.videoDisplaySize);
  const aspectRatio = useTheatreSelector(({ videoSize }) =>
    videoSize ? videoSize.widthPx / videoSize.heightPx : 0,
  );
  const fit = useTheatreSelector((state) => (state.scaleVideoToFill ? 'cover' : 'contain'));
  const rect = useMemo(() => {
    if (!box) return null;
    const boxHeight = pinnedRatio ? box.width / pinnedRatio : box.height;
    return pictureRect({ boxWidth: box.width, boxHeight, leftInset: 0, rightInset: 0, aspectRatio, fit });
  }, [box, pinnedRatio, aspectRatio, fit]);
  return (
    <SettersContext value={setters}>
      <VideoZoomedContext value={isZoomed}>
        <VideoPictureRectContext value={rect}>{children}</VideoPictureRectContext>
      </VideoZoomedContext>
    </SettersContext>
  );
}

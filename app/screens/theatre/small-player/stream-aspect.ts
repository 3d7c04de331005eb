import { useEffect } from 'react';
import { pictureInPicture } from '#app/player';
import type { VideoSize } from '#app/theatre-session';

/** Gives the mini player and the picture-in-picture window the stream's shape. */
function useReportStreamAspect(videoSize: VideoSize | null): void {
  const { widthPx = 0, heightPx = 0 } = videoSize ?? {};
  useEffect(() => {
    pictureInPicture.setStreamAspect(widthPx, heightPx);
  }, [widthPx, heightPx]);
  useEffect(
    () => () => {
      // An open window outlives the theatre, and keeps its shape.
      if (pictureInPicture.getState() === 'inactive') pictureInPicture.setStreamAspect(0, 0);
    },
    [],
  );
}

export function StreamAspectReporter({ videoSize }: { videoSize: VideoSize | null }): null {
  useReportStreamAspect(videoSize);
  return null;
}

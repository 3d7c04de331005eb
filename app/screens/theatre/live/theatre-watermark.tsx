import { PemmaroWatermark } from '#app/components';
import { useAppLeftForeground } from '#app/platform';
import { useCompactPlayer } from '#app/theatre-session';

/** The watermark, kept off the mini player and out of picture-in-picture. */
export function TheatrePemmaroWatermark() {
  const isCompact = useCompactPlayer();
  const hasLeftForeground = useAppLeftForeground();
  return <PemmaroWatermark hidden={isCompact || hasLeftForeground} />;
}

import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { CoreImage, useFailedPicture } from '#app/components';
import { useFeedServices } from '../../context';
import { StreamThumbnailPlaceholder } from '../live-overlays';

interface CardPosterProps {
  url: string | null | undefined;
  /** The row whose wait ends when this image has loaded. */
  waitingRowId?: string;
}

/** The still under a card's video, or a placeholder while there is none. */
export function CardPoster({ url, waitingRowId: rowId }: CardPosterProps) {
  const { waits } = useFeedServices();
  const [failed, setFailed] = useFailedPicture();
  const isMissing = !url || url === failed;
  useEffect(() => {
    if (!rowId) return;
    if (isMissing) waits.onThumbnailUnavailable(rowId);
    return () => waits.onThumbnailUnmounted(rowId);
  }, [waits, rowId, isMissing]);
  if (isMissing) return <StreamThumbnailPlaceholder />;
  return (
    <CoreImage
      src={url}
      alt=""
      style={styles.fill}
      onLoad={() => rowId && waits.onThumbnailLoaded(rowId)}
      onError={() => setFailed(url)}
    />
  );
}

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } });

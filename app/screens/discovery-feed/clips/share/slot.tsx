/*
 * Connects the share sheet to one clip's download source. It works out the handlers, the offered
 * orientations and the export permission, then passes all other props through.
 */
import { useState } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { useCanExportClipVideo } from './export-permission';
import { clipDownloadHandler, clipExportHandler } from './handlers';
import { useRefreshClipDownloadSource } from './refresh';
import { FeedClipShareSheet, type FeedClipShareSheetProps } from './share-sheet';
import { type ClipDownloadSource, clipDownloadAvailability } from './source';

/**
 * The omitted props are derived below. The slug comes from `downloadSource`, so the link and the
 * download concern the same clip.
 */
interface SlotProps
  extends Omit<
    FeedClipShareSheetProps,
    'slug' | 'onDownload' | 'onExportVideo' | 'downloadAvailability' | 'canExportVideo'
  > {
  downloadSource: ClipDownloadSource;
}

/** The clip share sheet with what the host and the channel allow. */
export function FeedClipShareSheetSlot({ downloadSource, ...sheet }: SlotProps) {
  const viewerLogin = usePlatformOrNull()?.session.login;
  // React calls `clipExportHandler` once, on the first render, and keeps its result, which may be
  // undefined.
  const [onExportVideo] = useState(clipExportHandler);
  const canExportVideo = useCanExportClipVideo(
    sheet.broadcasterLogin,
    viewerLogin,
    onExportVideo !== undefined,
  );
  const refresh = useRefreshClipDownloadSource(downloadSource.slug);
  // The download handler is built anew on each render, so it holds the current source.
  return (
    <FeedClipShareSheet
      {...sheet}
      slug={downloadSource.slug}
      onDownload={clipDownloadHandler(downloadSource, { refresh })}
      downloadAvailability={clipDownloadAvailability(downloadSource)}
      onExportVideo={onExportVideo}
      canExportVideo={canExportVideo}
    />
  );
}

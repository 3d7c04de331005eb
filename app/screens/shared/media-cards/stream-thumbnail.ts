import { useLivePicture } from '#app/components';

const BLUR_NOT_REQUIRED = 'BLUR_NOT_REQUIRED';

interface StreamFormat {
  isDualFormat?: boolean | null;
  width?: number | null;
  height?: number | null;
}

export interface StreamPreviews extends StreamFormat {
  previewImageURL?: string | null;
  verticalPreviewImageURL?: string | null;
}

export interface ThumbnailSource {
  uri: string;
  vertical: boolean;
}

/** Whether a stream has only a portrait picture. Unlike `isStreamVertical`, never true of a dual-format stream. */
export const isVerticalOnlyThumbnail = ({ isDualFormat, width, height }: StreamFormat): boolean =>
  !isDualFormat && (height ?? 0) > (width ?? 0);

/** The preview image that a 16:9 frame shows of a stream. */
export function rowThumbnailSource(stream: StreamPreviews): ThumbnailSource | null {
  const { previewImageURL, verticalPreviewImageURL } = stream;
  if (verticalPreviewImageURL && isVerticalOnlyThumbnail(stream)) {
    return { uri: verticalPreviewImageURL, vertical: true };
  }
  return previewImageURL ? { uri: previewImageURL, vertical: false } : null;
}

/** What `rowThumbnailSource` returns, at the address where the stream's latest picture loads. */
export function useRowThumbnail(stream: StreamPreviews): ThumbnailSource | null {
  const source = rowThumbnailSource(stream);
  const uri = useLivePicture(source?.uri);
  return source && uri ? { ...source, uri } : null;
}

/** Whether the service asks for a stream's preview to be blurred. */
export function doesStreamContainSexualThemes(
  stream: { previewThumbnailProperties?: { blurReason?: string | null } | null } | null | undefined,
): boolean {
  const reason = stream?.previewThumbnailProperties?.blurReason;
  return !!reason && reason !== BLUR_NOT_REQUIRED;
}

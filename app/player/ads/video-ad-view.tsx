import { memo } from 'react';
import type { ViewProps } from 'react-native';
import { defineHostView, hasHostView } from '#app/host';

const COMPONENT_NAME = 'VexoraVideoAdView';

interface VideoAdPlayback {
  /** The VAST document. The view only plays it; the app fires its tracking URLs. */
  vastXml: string;
  /** The document's media file that fits the bitrate cap. */
  mediaUrl: string;
  /** The second at which playback begins. Read once, when the file has loaded. */
  startSeconds: number;
  /**
   * Plays while true, but never in the background: React Native on Android holds this prop back there. An inactive view loads
   * the file and keeps its position.
   */
  active: boolean;
  muted: boolean;
  adSessionId: string;
}

/** Times are in seconds. */
interface VideoAdEvents {
  onLoaded?(event: { duration?: number }): void;
  onProgress?(event: { currentTime: number }): void;
  onComplete?(): void;
  onError?(event: { message?: string }): void;
  onClick?(): void;
}

export interface NativeVideoAdProps extends VideoAdPlayback {
  onAdLoaded?: VideoAdEvents['onLoaded'];
  onAdProgress?: VideoAdEvents['onProgress'];
  onAdComplete?: VideoAdEvents['onComplete'];
  onAdError?: VideoAdEvents['onError'];
  onAdClick?: VideoAdEvents['onClick'];
}

/** A video ad of the feed. Without this view there are none. */
const NativeVideoAdView = defineHostView<NativeVideoAdProps>(COMPONENT_NAME);

export const isVideoAdViewAvailable = (): boolean => hasHostView(COMPONENT_NAME);

export type VexoraVideoAdViewProps = VideoAdPlayback & VideoAdEvents & Pick<ViewProps, 'style' | 'testID'>;

function VexoraVideoAdViewComponent({
  onLoaded,
  onProgress,
  onComplete,
  onError,
  onClick,
  ...props
}: VexoraVideoAdViewProps) {
  return (
    <NativeVideoAdView
      {...props}
      onAdLoaded={onLoaded}
      onAdProgress={onProgress}
      onAdComplete={onComplete}
      onAdError={onError}
      onAdClick={onClick}
    />
  );
}

/** Plays a video ad of the feed. */
export const VexoraVideoAdView = memo(VexoraVideoAdViewComponent);

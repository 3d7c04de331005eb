import { memo } from 'react';
import type { ViewProps } from 'react-native';
import { defineHostView, hasHostView } from '#app/host';

const COMPONENT_NAME = 'VexoraVideoAdView';

interface NativeVideoAdProps {
  /** The VAST document. */
  vastXml: string;
  active: boolean;
  muted: boolean;
  adSessionId: string;
  onAdLoaded?(event: unknown): void;
  onAdProgress?(event: unknown): void;
  onAdComplete?(event: unknown): void;
  onAdError?(event: unknown): void;
  onAdClick?(event: unknown): void;
}

/** Renders an empty view where the host can't play ads. */
const NativeVideoAdView = defineHostView<NativeVideoAdProps>(COMPONENT_NAME);

export const isVideoAdViewAvailable = (): boolean => hasHostView(COMPONENT_NAME);

export interface VexoraVideoAdViewProps
  extends Pick<NativeVideoAdProps, 'vastXml' | 'active' | 'muted' | 'adSessionId'>,
    Pick<ViewProps, 'style' | 'testID'> {
  onLoaded?(event: unknown): void;
  onProgress?(event: unknown): void;
  onComplete?(event: unknown): void;
  onError?(event: unknown): void;
  onClick?(event: unknown): void;
}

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

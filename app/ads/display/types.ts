import type { ActiveSda } from '#app/player';
import type { Track } from '#app/telemetry';
import type { SdaImpressionLatch } from './impression';

export interface StreamDisplayAdSurfaceProps {
  enabled: boolean;
  /** "belowPlayer" shows a lower third that pushes the content down; "inVideo" shows every other ad. */
  placement: 'belowPlayer' | 'inVideo';
  /** Whether there is a slot below the player. Without it, a lower third shows on the "inVideo" surface. */
  pushdownSlotAvailable: boolean;
  /** A left third's distance from the left edge. */
  leftOffset?: number;
  impressionLatch: SdaImpressionLatch;
  /** Opens the ad's transparency sheet, which must outlast the ad and this surface. */
  onPressDSA(ad: ActiveSda): void;
  track: Track;
  channelName: string;
}

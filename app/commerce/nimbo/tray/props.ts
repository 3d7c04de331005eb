import type { MobileCommerceSource } from '#app/telemetry';
import type { BillingPlatform } from '../../core';

export interface NimboTrayProps {
  visible: boolean;
  platform: BillingPlatform;
  /** The commerce session's id. While it is empty, the tray sends no commerce events. */
  commerceSessionId: string;
  source: MobileCommerceSource;
  /** Names the control that opened the tray. */
  ctaLocation: string;
  upsellSessionId?: string;
  onClose(): void;
  onPurchaseSuccess(): void;
}

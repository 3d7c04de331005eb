import type { SupportMode } from '#app/commerce/subscriptions';
import type { MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';

export interface SupportPanelProps {
  channelLogin: string;
  /** Stands in until the offers have loaded; so does `knownIsSubscribed`. */
  knownChannelID?: string;
  knownIsSubscribed?: boolean;
  initialMode?: SupportMode;
  /** "1000", "2000" or "3000". */
  initialTier?: string;
  hideSupportPanelMenu?(): void;
  onPurchaseSuccess?(): void;
  currentUserID?: string;
  source?: MobileCommerceSource;
  chatMode?: MobileCommerceChatMode;
  commerceSessionId?: string;
  /** The opener has sent the session's start event. */
  commerceStartAlreadyFired?: boolean;
  platform?: 'ANDROID' | 'IOS';
}

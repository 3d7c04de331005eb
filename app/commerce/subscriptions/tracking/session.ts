import {
  buildCommerceProductFields,
  type CommerceFields,
  type CommerceProductFields,
  type MobileCommerceChatMode,
  MobileCommerceProductType,
  type MobileCommerceSource,
} from '#app/telemetry';
import type { GiftBundle, SubscriptionPurchaseOption, SupportMode } from '../offers';

/** What every commerce event of one opening of the support panel carries. */
export interface CommerceSession {
  commerceSessionId: string;
  source: MobileCommerceSource;
  channelId: string | undefined;
  chatMode?: MobileCommerceChatMode;
  isSubscribed: boolean;
  countryCode?: string | null;
}

export const sessionFields = (session: CommerceSession, mode: SupportMode): CommerceFields => ({
  ...session,
  channelId: session.channelId || undefined,
  productType:
    mode === 'gift' ? MobileCommerceProductType.CommunityGift : MobileCommerceProductType.Subscription,
});

export const productFields = (choice: SubscriptionPurchaseOption | GiftBundle): CommerceProductFields =>
  buildCommerceProductFields(
    'giftCount' in choice
      ? { ...choice, quantity: choice.giftCount }
      : { ...choice, quantity: choice.durationMonths, chargeInterval: choice.durationMonths },
  );

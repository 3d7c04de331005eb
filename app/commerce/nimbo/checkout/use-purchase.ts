import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { tellCache } from '#app/graphql';
import { usePlatformOrNull } from '#app/platform';
import {
  generateCommerceSessionId,
  MobileCommerceProductType,
  type MobileCommerceSource,
} from '#app/telemetry';
import { boughtTextOf, type OfferDetails, surfaceClients, usePurchaseRunner } from '../../core';
import { markViewerAsMember } from '../membership';
import { reportNimboError } from './report-error';

export interface NimboPurchaseOptions {
  offerDetails: OfferDetails | undefined;
  /** The session's id for analytics. Each store call gets an id of its own. */
  commerceSessionId: string;
  source: MobileCommerceSource;
  isSubscribed: boolean;
  refetchOffers(): unknown;
  requireLogin(): void;
  /** Called after a purchase, unless the caller has unmounted. */
  onPurchaseSuccess(): void;
}

/** Buys Nimbo in the platform store. Also returns the state of `PurchaseFailureModal`. */
export function useNimboPurchase(options: NimboPurchaseOptions) {
  const { offerDetails, commerceSessionId, source, isSubscribed, requireLogin } = options;
  const intl = useIntl();
  const { cache } = useApolloClient();
  const services = usePlatformOrNull();
  const { runPurchase, ...state } = usePurchaseRunner({ requireLogin });

  async function purchase(): Promise<void> {
    if (!offerDetails) return;
    await runPurchase({
      buy: (iap) => iap.purchaseNimbo(generateCommerceSessionId(), source, offerDetails),
      tracking: { commerceSessionId, source, productType: MobileCommerceProductType.Nimbo, isSubscribed },
      successMessage: boughtTextOf(intl, { productType: 'nimbo' }),
      onBought() {
        markViewerAsMember(cache);
        // No message tells of it. A stream in the mini player would go on with ads, and Following would still offer Nimbo.
        surfaceClients.notify((client) => tellCache(client, () => markViewerAsMember(client.cache)));
        return options.refetchOffers();
      },
      closeSheet: options.onPurchaseSuccess,
      onFailed(error) {
        reportNimboError(services, error, 'purchase', { commerceSessionId, source });
        // The viewer may have bought it on another device.
        return options.refetchOffers();
      },
    });
  }
  return { ...state, purchase };
}

/*
 * Shows the tray's purchase section in three web checkout presentations, plus an upsell banner
 * that opens and closes. The three sections come from one factory and differ only in presentation,
 * so differences on screen come from that prop. Purchase callbacks do nothing.
 */
import { useState } from 'react';
import { SDAUpsellBanner, SDAUpsellReflow } from '#app/commerce/nimbo/sda-upsell';
import { NimboTrayPurchase, type NimboTrayPurchaseProps } from '#app/commerce/nimbo/tray';
import { Button, Layout } from '#app/components';
import { noop } from '#app/platform';
import type { Specimens } from '../specimen';

/**
 * Amounts are whole minor units: 1299 with exponent 2 means 12.99 dollars.
 */
const dollars = (priceInMinor: number) => ({
  currency: 'USD',
  exponent: 2,
  isTaxInclusive: true,
  priceInMinor,
});

/**
 * Returns a component rather than an element, so the exported entries can call it once at module
 * load and be rendered later.
 */
const purchaseSection = (presentation: NimboTrayPurchaseProps['presentation']) => () => (
  <Layout padding="s0100">
    <NimboTrayPurchase
      product={{
        loading: false,
        price: dollars(1299),
        hasFreeTrial: false,
        hasDiscount: false,
        isSubscribed: false,
      }}
      presentation={presentation}
      showLinkout
      isBusy={false}
      isLandscape={false}
      onPurchase={noop}
      onWebCheckout={noop}
      onRetry={noop}
      onTermsPress={noop}
    />
  </Layout>
);

/**
 * Dismissing the banner only sets active to false; the reflow wrapper stays mounted, which lets
 * the button below bring the banner back.
 */
function Upsell() {
  const [active, setActive] = useState(true);
  return (
    <>
      <SDAUpsellReflow active={active} testID="sda-upsell">
        <SDAUpsellBanner
          isFreeTrial={false}
          discountPercent={25}
          onPress={noop}
          onDismiss={() => setActive(false)}
        />
      </SDAUpsellReflow>
      <Layout padding="s0100">
        <Button variant="secondary" onPress={() => setActive(!active)}>
          Open or close
        </Button>
      </Layout>
    </>
  );
}

export default {
  NimboWebCheckoutProminent: purchaseSection({ variant: 'increase_prominence' }),
  NimboWebCheckoutPrimary: purchaseSection({ variant: 'primary_cta' }),
  NimboWebCheckoutPrice: purchaseSection({ variant: 'web_price', webPrice: dollars(1099) }),
  // Wrapped in an element so that the state belongs to the inner component.
  SDAUpsell: () => <Upsell />,
} satisfies Specimens;

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { PromotionalOfferBanner } from '#app/commerce/subscriptions';
import { CoreText, DoubleTapShield, defineMessages, spacing } from '#app/components';
import { useOrientation } from '#app/host';
import { GiftBundleGrid, GiftEmAllCard } from '../gifts';
import type { SupportPanelModel } from '../model';
import { AnonymousGiftToggle, WebPricingView } from '../pieces';
import { SupportPanelFooter } from './footer';
import { Page } from './page';
import { WebPricingNote } from './web-pricing-note';

const messages = defineMessages({
  terms: {
    id: 'GiftPage.terms',
    defaultMessage: 'Each sub is one month of Tier 1. You pay once, and nothing renews.',
  },
});

const styles = StyleSheet.create({ options: { gap: spacing.s0100 } });

export function GiftPage({ panel }: { panel: SupportPanelModel }) {
  const { pricingSwitch, giftEmAll, isPurchasing, selectedId, error } = panel;
  const { giftBundles } = panel.web;
  const { isPortrait } = useOrientation();
  const { formatMessage } = useIntl();
  return (
    <Page testID="support-panel-gift-page">
      {!error && <PromotionalOfferBanner data={panel.offers.data} mode="gift" shown={giftBundles} />}
      {!error && (
        <View style={styles.options}>
          {/* It also leaves the toggle's ghost room inside the scroll area. */}
          <CoreText type="caption" color="alt">
            {formatMessage(messages.terms)}
          </CoreText>
          {pricingSwitch && (
            <WebPricingView
              value={pricingSwitch.showWebPricing}
              onChange={pricingSwitch.setShowWebPricing}
              disabled={isPurchasing}
            />
          )}
          <AnonymousGiftToggle
            value={panel.isAnonymous}
            onChange={panel.setAnonymous}
            disabled={isPurchasing}
          />
        </View>
      )}
      <WebPricingNote panel={panel} offers={giftBundles} />
      {giftEmAll.offer && !giftEmAll.loading && (
        <GiftEmAllCard
          offer={giftEmAll.offer}
          isSelected={selectedId === giftEmAll.offer.offerID}
          isPurchasing={isPurchasing}
          onSelect={(offer, isExpired) =>
            isExpired ? giftEmAll.refetch() : panel.chooseGiftEmAll(offer, isExpired)
          }
        />
      )}
      <View>
        <GiftBundleGrid
          bundles={giftBundles}
          selectedBundleId={selectedId}
          isPurchasing={isPurchasing}
          isAnonymous={panel.isAnonymous}
          isPortrait={isPortrait}
          loading={panel.loading}
          error={error}
          onRetry={panel.offers.retry}
          onSelect={panel.chooseBundle}
        />
        {/* The switch above can come after the prices. */}
        <DoubleTapShield content={pricingSwitch !== null} />
      </View>
      <SupportPanelFooter mode="gift" onTermsOfSale={panel.events.termsOfSale} />
    </Page>
  );
}

import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import type { SupportPanelModel } from '../model';

const messages = defineMessages({
  failed: {
    id: 'WebPricing.failed',
    defaultMessage: "We couldn't load website prices, so these are in-app prices.",
  },
  none: { id: 'WebPricing.none', defaultMessage: 'These offers cost no less on the website.' },
});

/** Explains why turning website prices on has changed none of the offers. */
export function WebPricingNote({
  panel: { pricingSwitch, loading },
  offers,
}: {
  panel: SupportPanelModel;
  offers: readonly { opensWebCheckout?: boolean }[];
}) {
  const { formatMessage } = useIntl();
  if (!pricingSwitch?.showWebPricing || loading || offers.some((offer) => offer.opensWebCheckout))
    return null;
  return (
    <CoreText type="caption" color="alt" testID="web-pricing-note">
      {formatMessage(pricingSwitch.hasWebFailed ? messages.failed : messages.none)}
    </CoreText>
  );
}

import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  DoubleTapShield,
  defineMessages,
  LoadingSpinner,
  StatusText,
  spacing,
} from '#app/components';
import type { ExternalCheckoutPresentation } from '../checkout';
import { type NimboTrayError, type NimboTrayProduct, nimboOfferDurationMonths } from '../offers';
import { ExternalCheckoutCtaIcon, NimboCtaIcon, NimboCtaLabel } from './cta';
import { NimboLegal } from './legal';
import { OfferTerms } from './offer-terms';
import { formatNimboPrice, purchaseLabelOf } from './texts';

const messages = defineMessages({
  web: { id: 'NimboTray.web', defaultMessage: 'Subscribe on the web' },
  webPrice: { id: 'NimboTray.webPrice', defaultMessage: '{price}/month on the web' },
  member: { id: 'NimboTray.member', defaultMessage: 'You have Nimbo. Enjoy the stream!' },
  notEligible: { id: 'NimboTray.notEligible', defaultMessage: "Nimbo isn't available for your account." },
  noStore: { id: 'NimboTray.noStore', defaultMessage: "In-app purchases aren't available on this device." },
  noPrice: { id: 'NimboTray.noPrice', defaultMessage: "The price didn't load" },
  refresh: { id: 'NimboTray.refresh', defaultMessage: 'Refresh' },
});

const styles = StyleSheet.create({
  section: { gap: 6, paddingHorizontal: spacing.s0100 },
  landscape: { gap: 4, paddingTop: spacing.s0050 },
  status: { minHeight: 88, alignItems: 'center', justifyContent: 'center', gap: spacing.s0100 },
  error: { alignItems: 'center', gap: spacing.s0100, paddingVertical: spacing.s0100 },
});

const WEB_BUTTON_VARIANTS = {
  control: 'text',
  increase_prominence: 'secondary',
  primary_cta: 'primary',
  web_price: 'primary',
} as const;

export interface NimboTrayPurchaseProps {
  product: NimboTrayProduct;
  trayError?: NimboTrayError;
  presentation: ExternalCheckoutPresentation;
  showLinkout: boolean;
  /** True while a purchase is in flight or the website is opening. */
  isBusy: boolean;
  isLandscape: boolean;
  onPurchase(): void;
  onWebCheckout(): void;
  onRetry(): void;
  onTermsPress(): void;
}

function TrayError({ error, onRetry }: { error: NimboTrayError; onRetry(): void }) {
  const { formatMessage } = useIntl();
  const lasting =
    (error.errorType === 'eligibility' && messages.notEligible) ||
    (error.errorDetail === 'android_iap_unavailable' && messages.noStore);
  return (
    <View style={styles.error} testID="nimbo-tray-error">
      <StatusText textAlign="center">{formatMessage(lasting || messages.noPrice)}</StatusText>
      {!lasting && (
        <Button variant="secondary" onPress={onRetry} testID="nimbo-tray-retry">
          {formatMessage(messages.refresh)}
        </Button>
      )}
    </View>
  );
}

function Choices(props: NimboTrayPurchaseProps) {
  const { product, trayError, presentation, isBusy } = props;
  const intl = useIntl();
  const webVariant = WEB_BUTTON_VARIANTS[presentation.variant];
  const isWebFirst = webVariant === 'primary';
  const storeVariant = isWebFirst ? 'secondary' : 'primary';
  const webLabel = presentation.webPrice
    ? intl.formatMessage(messages.webPrice, { price: formatNimboPrice(presentation.webPrice, intl) })
    : intl.formatMessage(messages.web);
  const webButton = props.showLinkout && (
    <Button
      variant={webVariant}
      size={webVariant === 'text' ? 'default' : 'large'}
      icon={ExternalCheckoutCtaIcon}
      iconGap={4}
      disabled={isBusy}
      onPress={props.onWebCheckout}
      testID="nimbo-tray-external-checkout"
    >
      <NimboCtaLabel variant={isWebFirst && !isBusy ? 'primary' : 'secondary'}>{webLabel}</NimboCtaLabel>
    </Button>
  );
  return (
    <>
      {!trayError && <OfferTerms product={product} />}
      {isWebFirst && webButton}
      {trayError ? (
        <TrayError error={trayError} onRetry={props.onRetry} />
      ) : (
        <Button
          variant={storeVariant}
          size="large"
          icon={NimboCtaIcon}
          disabled={isBusy}
          onPress={props.onPurchase}
          testID="nimbo-tray-purchase"
        >
          <NimboCtaLabel variant={isBusy ? 'secondary' : storeVariant}>
            {purchaseLabelOf(product, intl)}
          </NimboCtaLabel>
        </Button>
      )}
      {!isWebFirst && webButton}
    </>
  );
}

/** The price, the two ways to buy, and the legal text. */
export function NimboTrayPurchase(props: NimboTrayPurchaseProps) {
  const { product, isLandscape } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.section, isLandscape && styles.landscape]}>
      {product.loading ? (
        <View style={styles.status}>
          <LoadingSpinner testID="nimbo-tray-loading" />
        </View>
      ) : product.isSubscribed ? (
        <View style={styles.status} testID="nimbo-tray-member">
          <CoreText bold color="success" textAlign="center">
            {formatMessage(messages.member)}
          </CoreText>
        </View>
      ) : (
        <Choices {...props} />
      )}
      <NimboLegal
        months={nimboOfferDurationMonths(product.offer) ?? 1}
        tighten={isLandscape}
        onTermsPress={props.onTermsPress}
      />
      {/* A link that comes late pushes the button away. */}
      <DoubleTapShield content={props.showLinkout} />
    </View>
  );
}

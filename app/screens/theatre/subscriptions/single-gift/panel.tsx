import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { deviceBillingPlatform, ErrorState, openTermsOfSale, PurchaseFailureModal } from '#app/commerce/core';
import {
  type GiftRecipient,
  type SingleGiftSession,
  useSingleGiftAvailabilityTracking,
  useSingleGiftCommerceTracking,
  useSingleGiftLatency,
  useSingleGiftPricing,
  useSingleGiftPurchase,
} from '#app/commerce/subscriptions/single-gift';
import {
  Button,
  CoreText,
  defineMessages,
  IconGift,
  LoadingSpinner,
  StatusText,
  spacing,
} from '#app/components';
import { formatDisplayName } from '#app/platform';
import { AnonymousGiftToggle, GiftLegalFootnote, GiftTermsLink } from '../pieces';
import { GiftBanner } from './banner';

const messages = defineMessages({
  product: { id: 'SingleGift.product', defaultMessage: '1 month of Tier 1' },
  discount: { id: 'SingleGift.discount', defaultMessage: '{percent, number}% off' },
  benefits: {
    id: 'SingleGift.benefits',
    defaultMessage:
      "{recipientName} gets {channelName}'s emotes and subscriber badge. You pay once, and nothing renews.",
  },
  gift: { id: 'SingleGift.gift', defaultMessage: 'Gift for {price}' },
  pendingTitle: { id: 'SingleGift.pendingTitle', defaultMessage: 'Waiting for your payment' },
  pending: {
    id: 'SingleGift.pending',
    defaultMessage: '{recipientName} gets the gift once the store confirms it. You can close this.',
  },
});

const styles = StyleSheet.create({
  status: { minHeight: 280, alignItems: 'center', justifyContent: 'center' },
  offer: { gap: spacing.s0150, paddingTop: spacing.s0100 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.s0100 },
  toEnd: { marginStart: 'auto' },
});

export interface SingleGiftPanelProps {
  session: SingleGiftSession;
  recipient: GiftRecipient;
  requireLogin(): void;
  onClose(): void;
}

export function SingleGiftPanel({ session, recipient, requireLogin, onClose }: SingleGiftPanelProps) {
  const intl = useIntl();
  const { formatMessage } = intl;
  const [isAnonymous, setAnonymous] = useState(false);
  const pricing = useSingleGiftPricing(session.channelLogin, deviceBillingPlatform());
  const { channelName, error } = pricing;
  const offer = pricing.loading || error ? null : pricing.offer;
  const purchase = useSingleGiftPurchase({ session, channelName, recipient, requireLogin, onClose });
  useSingleGiftCommerceTracking(session, pricing);
  useSingleGiftAvailabilityTracking(offer !== null, error);
  useSingleGiftLatency();

  if (!offer) {
    return (
      <View style={styles.status}>
        {error ? (
          <ErrorState error={error} onRetry={pricing.retry} />
        ) : (
          <LoadingSpinner size="large" testID="single-gift-loading" />
        )}
      </View>
    );
  }
  const recipientName = formatDisplayName(recipient.recipientLogin, recipient.recipientDisplayName);
  const names = { channelName, recipientName };
  const openTerms = () => openTermsOfSale(intl);
  return (
    <View style={styles.offer}>
      <GiftBanner channelID={session.channelID} channelName={channelName} isAnonymous={isAnonymous} />
      <View style={styles.row}>
        <CoreText bold>{formatMessage(messages.product)}</CoreText>
        {Boolean(offer.discountPercent) && (
          <CoreText bold color="success">
            {formatMessage(messages.discount, { percent: offer.discountPercent })}
          </CoreText>
        )}
        <View style={styles.toEnd}>
          <AnonymousGiftToggle
            value={isAnonymous}
            onChange={setAnonymous}
            disabled={purchase.isPurchasing || purchase.isPending}
          />
        </View>
      </View>
      <CoreText muted>{formatMessage(messages.benefits, names)}</CoreText>
      {purchase.isPending ? (
        <View accessible testID="single-gift-pending">
          <StatusText bold textAlign="center">
            {formatMessage(messages.pendingTitle)}
          </StatusText>
          <CoreText muted textAlign="center">
            {formatMessage(messages.pending, names)}
          </CoreText>
        </View>
      ) : (
        <Button
          size="large"
          icon={IconGift}
          disabled={purchase.isPurchasing}
          onPress={() => purchase.gift(offer, isAnonymous)}
          testID="single-gift-purchase"
        >
          {formatMessage(messages.gift, { price: offer.displayPrice })}
        </Button>
      )}
      <GiftLegalFootnote
        onActivate={openTerms}
        termsLink={<GiftTermsLink key="terms" onPress={openTerms} />}
        testID="single-gift"
      />
      <PurchaseFailureModal
        show={purchase.showPurchaseError}
        errorType={purchase.purchaseErrorType}
        onClose={purchase.dismissPurchaseError}
      />
    </View>
  );
}

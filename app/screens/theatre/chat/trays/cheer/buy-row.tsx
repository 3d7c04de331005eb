import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  formatOfferPrice,
  GetZibsButton,
  useOpenZibsStore,
  type useZibsHeaderOffer,
} from '#app/commerce/zibs';
import { Button, defineMessages, LoadingSpinner, spacing } from '#app/components';
import { type MobileCommerceChatMode, MobileCommerceSource } from '#app/telemetry';
import { useChatHandle } from '#app/theatre-session';
import { TextAction } from './text-action';

const messages = defineMessages({
  buy: { id: 'ZibsHeader.buy', defaultMessage: 'Buy {zibsAmount, number} Zibs for {price}' },
  more: { id: 'ZibsHeader.more', defaultMessage: 'More options' },
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: spacing.s0200,
    rowGap: spacing.s0050,
    minHeight: 32,
  },
});

interface BuyRowProps {
  suggestion: ReturnType<typeof useZibsHeaderOffer>;
  chatMode: MobileCommerceChatMode;
}

/** Sells the bundle that covers a short balance. Without such a bundle it leads to the store. */
export function BuyRow({ suggestion, chatMode }: BuyRowProps) {
  const { offer, isLoading, canBuy, isPurchasing, buy } = suggestion;
  const intl = useIntl();
  const chat = useChatHandle();
  const openStore = useOpenZibsStore();
  function showStore(): void {
    chat.dismissComposerKeyboard();
    openStore?.({
      source: MobileCommerceSource.ChatAutoSuggested,
      chatMode,
      suggestedAmount: offer?.zibsAmount,
    });
  }
  if (!offer) {
    return (
      <View style={styles.row}>
        {isLoading ? (
          <LoadingSpinner size="small" />
        ) : (
          openStore && <GetZibsButton onPress={canBuy ? showStore : buy} testID="zibs-header-get-zibs" />
        )}
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <Button size="small" disabled={isPurchasing} onPress={buy} testID="zibs-header-buy">
        {intl.formatMessage(messages.buy, {
          zibsAmount: offer.zibsAmount,
          price: formatOfferPrice(intl, offer),
        })}
      </Button>
      {openStore && (
        <TextAction onPress={showStore} testID="zibs-header-more">
          {intl.formatMessage(messages.more)}
        </TextAction>
      )}
    </View>
  );
}

/*
 * Builds the content of the card that appears when a cheer costs more than the viewer has: the
 * shortfall, a bundle to make up for it, and a way to the store. The bundle, its price and the
 * state of the purchase come from one call to useInsufficientZibsBundle, and the buttons call back
 * into its result. Closing goes through the shared closeInsufficientZibs and not through a prop.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { closeInsufficientZibs } from '#app/commerce/quick-cheering';
import { ZibsProblemDialogs } from '#app/commerce/zibs';
import { TileFillBackground, ZibsBundleAnimation } from '#app/commerce/zibs/art';
import {
  BottomSheetHeaderCloseAction,
  Button,
  defineMessages,
  LoadingSpinner,
  StatusText,
  spacing,
  useTheme,
} from '#app/components';
import type { MobileCommerceChatMode } from '#app/telemetry';
import { InsufficientZibsTitle } from './title';
import { useInsufficientZibsBundle } from './use-bundle';

const messages = defineMessages({
  notSent: { id: 'InsufficientZibs.notSent', defaultMessage: "Not enough Zibs. Your cheer wasn't sent." },
  buy: { id: 'InsufficientZibs.buy', defaultMessage: 'Buy {zibs, number} Zibs for {price}' },
  retry: { id: 'InsufficientZibs.retry', defaultMessage: "The prices didn't load. Try again" },
  more: { id: 'InsufficientZibs.more', defaultMessage: 'See more options' },
});

/**
 * The part of the props that the overlay passes on unchanged. It adds the shortfall and the layout
 * flag itself.
 */
export interface InsufficientZibsProps {
  channelID: string;
  chatMode: MobileCommerceChatMode;
  onSeeMoreOptions(): void;
}

interface InsufficientZibsModalBodyProps extends InsufficientZibsProps {
  /**
   * The missing amount, not the cost of the cheer: a cheer of 100 with a balance of 30 is 70
   * short.
   */
  zibsShort: number;
  /** Lets the art shrink to fit the card. */
  flexArt: boolean;
}

/** Says how many Zibs are missing, and sells a bundle. Without a bundle to sell it only leads to the store. */
export function InsufficientZibsModalBody({ zibsShort, flexArt, ...props }: InsufficientZibsModalBodyProps) {
  const { formatMessage } = useIntl();
  const { appearance } = useTheme();
  const bundle = useInsufficientZibsBundle(zibsShort, props.channelID, props.chatMode);
  // zibsAmount has a value even before there is an offer, so the art can be drawn while the prices
  // load. displayPrice is undefined without an offer, and that is what hides the buy button.
  const { zibsAmount, displayPrice, status, isPurchasing } = bundle;
  // The spinner replaces the buy button during a purchase, so a second one can't be started from
  // here, and the button to the store is disabled for as long. The retry button has a test of its
  // own, apart from the buy button's: a failed status with an offer at hand shows both.
  return (
    <>
      <View style={[styles.art, flexArt && styles.flexible]}>
        <TileFillBackground variant={appearance} />
        <ZibsBundleAnimation zibsAmount={zibsAmount} style={styles.animation} />
      </View>
      <View style={styles.content}>
        <View>
          <InsufficientZibsTitle zibs={zibsShort} />
          <StatusText muted textAlign="center">
            {formatMessage(messages.notSent)}
          </StatusText>
        </View>
        {status === 'loading' || isPurchasing ? (
          <View style={styles.busy}>
            <LoadingSpinner />
          </View>
        ) : (
          displayPrice && (
            <Button variant="primary" fullWidth onPress={bundle.buy} testID="quick-cheer-insufficient-buy">
              {formatMessage(messages.buy, { zibs: zibsAmount, price: displayPrice })}
            </Button>
          )
        )}
        {status === 'failed' && (
          <Button
            variant="secondary"
            fullWidth
            onPress={bundle.retry}
            testID="quick-cheer-insufficient-retry"
          >
            {formatMessage(messages.retry)}
          </Button>
        )}
        <Button
          variant="text"
          fullWidth
          disabled={isPurchasing}
          onPress={props.onSeeMoreOptions}
          testID="quick-cheer-insufficient-more"
        >
          {formatMessage(messages.more)}
        </Button>
      </View>
      <View style={styles.close}>
        <BottomSheetHeaderCloseAction
          onPress={closeInsufficientZibs}
          testID="quick-cheer-insufficient-close"
        />
      </View>
      <ZibsProblemDialogs problem={bundle.problem} onClose={bundle.dismissProblem} testID="quick-cheer" />
    </>
  );
}

/**
 * React Native's default flexShrink is 0, so without the flexible style the art would keep its 150
 * and push the buttons out of a card with a limited height. The close button is positioned
 * absolutely over the art, and so takes no room in the column.
 */
const styles = StyleSheet.create({
  art: { height: 150, overflow: 'hidden' },
  flexible: { flexShrink: 1 },
  animation: { flex: 1 },
  content: { gap: spacing.s0100, padding: spacing.s0200 },
  busy: { minHeight: 40, alignItems: 'center', justifyContent: 'center' },
  close: { position: 'absolute', top: 0, end: 0 },
});

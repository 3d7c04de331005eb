import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  AURIX_STATUS,
  getAurixRenewalInfo,
  getAurixSubscriptionStatus,
  useOrvaneAccountConnection,
} from '#app/commerce/subscriptions';
import {
  Button,
  CoreLink,
  CoreText,
  defineMessages,
  IconCrownFilled,
  SwitchRow,
  spacing,
  useSnackbar,
} from '#app/components';
import { endpoints, links, useNow } from '#app/platform';
import type { SupportPanelModel } from '../model';

const messages = defineMessages({
  use: { id: 'AurixCredit.use', defaultMessage: 'Use my Aurix credit' },
  subscribe: { id: 'AurixCredit.subscribe', defaultMessage: 'Subscribe with Aurix' },
  terms: {
    id: 'AurixCredit.terms',
    defaultMessage: "One month of Tier 1 at no cost. It doesn't renew by itself.",
  },
  notConnected: {
    id: 'AurixCredit.notConnected',
    defaultMessage: 'Have Aurix? Connect your Orvane account for a free sub every month.',
  },
  notEligible: { id: 'AurixCredit.notEligible', defaultMessage: 'Aurix members get a free sub every month.' },
  used: { id: 'AurixCredit.used', defaultMessage: "You've used your Aurix credit." },
  usedUntil: {
    id: 'AurixCredit.usedUntil',
    defaultMessage: "You've used your Aurix credit. The next one comes on {date, date, long}.",
  },
  link: { id: 'AurixCredit.link', defaultMessage: 'About Aurix' },
  noPage: { id: 'AurixCredit.noPage', defaultMessage: "We couldn't open the Aurix page." },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  text: { flex: 1 },
  purchase: { minHeight: 85, justifyContent: 'center', gap: spacing.s0100 },
});

/** The state of the viewer's Aurix credit in this channel. */
export function useAurixCredit({ isLoggedIn, offers }: SupportPanelModel) {
  const { data, loading } = useOrvaneAccountConnection({ isLoggedIn });
  // A failed request is no reason to ask a member to connect their account.
  const status = getAurixSubscriptionStatus(data, offers.data, isLoggedIn ? !data : loading);
  return { status, ...getAurixRenewalInfo(data) };
}

export function AurixSubscriptionToggle(props: {
  value: boolean;
  onChange(value: boolean): void;
  disabled: boolean;
}) {
  const label = useIntl().formatMessage(messages.use);
  return (
    <SwitchRow
      checked={props.value}
      onValueChange={props.onChange}
      disabled={props.disabled}
      accessibilityLabel={label}
      testID="aurix-toggle"
    >
      <IconCrownFilled size={20} fillColor="fillBrand" />
      <View style={styles.text}>
        <CoreText>{label}</CoreText>
      </View>
    </SwitchRow>
  );
}

/** Takes the place of the paid offers while the credit is chosen. */
export function AurixPurchase({ panel }: { panel: SupportPanelModel }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.purchase}>
      <Button
        variant="primary"
        size="large"
        fullWidth
        disabled={panel.isPurchasing}
        onPress={panel.checkout.handleAurixSubscribe}
        testID="aurix-subscribe"
      >
        {formatMessage(messages.subscribe)}
      </Button>
      <CoreText type="caption" color="alt" textAlign="center">
        {formatMessage(messages.terms)}
      </CoreText>
    </View>
  );
}

/** Says why there is no credit to spend, and links to the Aurix page. */
export function AurixPageLink({
  panel,
  credit,
}: {
  panel: SupportPanelModel;
  credit: ReturnType<typeof useAurixCredit>;
}) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { status, renewalDate: date, willRenew } = credit;
  const now = useNow(60_000);
  const knowsNext = willRenew && date && date.getTime() > now;
  const reason =
    (status === AURIX_STATUS.NOT_CONNECTED && messages.notConnected) ||
    (status === AURIX_STATUS.NOT_ELIGIBLE && messages.notEligible) ||
    (status === AURIX_STATUS.CONNECTED_AND_USED && (knowsNext ? messages.usedUntil : messages.used));
  if (!reason) return null;
  function open() {
    panel.events.aurixLink();
    links()
      .openURL(
        `${endpoints().site}/aurix?commerceSessionId=${encodeURIComponent(panel.session.commerceSessionId)}`,
      )
      .catch(() => addSnackbar({ type: 'error', message: formatMessage(messages.noPage) }));
  }
  return (
    <View style={styles.row} testID="aurix-notice">
      <IconCrownFilled size={20} fillColor="textAlt2" />
      <View style={styles.text}>
        <CoreText type="caption" color="alt">
          {formatMessage(reason, { date })}{' '}
          <CoreLink onPress={open} testID="aurix-link">
            {formatMessage(messages.link)}
          </CoreLink>
        </CoreText>
      </View>
    </View>
  );
}

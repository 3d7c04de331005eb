import { useIntl } from 'react-intl';
import { openTermsOfSale } from '#app/commerce/core';
import type { SupportMode } from '#app/commerce/subscriptions';
import { CoreLink, CoreText, defineMessages } from '#app/components';
import { GiftLegalFootnote } from '../pieces';

const messages = defineMessages({
  terms: { id: 'SupportPanel.terms', defaultMessage: 'Terms of Sale' },
  renewal: {
    id: 'SupportPanel.renewal',
    defaultMessage:
      'Paid subscriptions renew at the end of each term, at the regular price, until you cancel. By subscribing, you agree to the {termsLink}.',
  },
});

export function SupportPanelFooter({
  mode,
  onTermsOfSale,
}: {
  mode: SupportMode;
  onTermsOfSale(mode: SupportMode): void;
}) {
  const { formatMessage } = useIntl();
  const title = formatMessage(messages.terms);
  function openTerms() {
    onTermsOfSale(mode);
    openTermsOfSale(title);
  }
  const termsLink = (
    <CoreLink key="terms" onPress={openTerms} testID="support-panel-terms">
      {title}
    </CoreLink>
  );
  if (mode === 'gift')
    return <GiftLegalFootnote termsLink={termsLink} onActivate={openTerms} testID="support-panel" />;
  return (
    <CoreText type="caption" color="alt-2">
      {formatMessage(messages.renewal, { termsLink })}
    </CoreText>
  );
}

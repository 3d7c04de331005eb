import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { openTermsOfSale } from '#app/commerce/core';
import type { SupportMode } from '#app/commerce/subscriptions';
import { CoreLink, CoreText, defineMessages } from '#app/components';
import { GiftLegalFootnote, GiftTermsLink } from '../pieces';

const messages = defineMessages({
  renewal: {
    id: 'SupportPanel.renewal',
    defaultMessage:
      'Paid subscriptions renew at the end of each term, at the regular price, until you cancel. By subscribing, you agree to the <terms>Terms of Sale</terms>.',
  },
});

export function SupportPanelFooter({
  mode,
  onTermsOfSale,
}: {
  mode: SupportMode;
  onTermsOfSale(mode: SupportMode): void;
}) {
  const intl = useIntl();
  function openTerms() {
    onTermsOfSale(mode);
    openTermsOfSale(intl);
  }
  const link = { onPress: openTerms, testID: 'support-panel-terms' };
  if (mode === 'gift') {
    const termsLink = <GiftTermsLink key="terms" {...link} />;
    return <GiftLegalFootnote termsLink={termsLink} onActivate={openTerms} testID="support-panel" />;
  }
  return (
    <CoreText type="caption" color="alt-2">
      {intl.formatMessage(messages.renewal, {
        terms: (chunks: ReactNode[]) => (
          <CoreLink key="terms" {...link}>
            {chunks.join('')}
          </CoreLink>
        ),
      })}
    </CoreText>
  );
}

/*
 * Opens the terms of sale page of the configured site through the host's legal-link opener, with a
 * title that is translated at the moment of the call.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';

const messages = defineMessages({
  // The title of a web page.
  title: { id: 'TermsOfSale.title', defaultMessage: "Vexora's Terms of Sale" },
});

export const openTermsOfSale = ({ formatMessage }: Pick<IntlShape, 'formatMessage'>): void =>
  openLegalLink(`${endpoints().site}/p/legal/terms-of-sale/`, formatMessage(messages.title));

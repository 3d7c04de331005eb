import { openLegalLink } from '#app/host';
import { endpoints } from '#app/platform';

/** Opens the Terms of Sale. `title` names the page where the host shows it in the app. */
export const openTermsOfSale = (title: string): void =>
  openLegalLink(`${endpoints().site}/p/legal/terms-of-sale/`, title);

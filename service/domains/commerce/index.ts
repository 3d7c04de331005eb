import { escapeHtml, sendPage } from '../../http';
import type { Domain, Page } from '../../part';
import type { WorldUser } from '../../world';
import { ledgerOf } from './ledger';
import { issueRelayCode, serveHandoff } from './site-login';

export { serveCheckout } from './checkout-page';
export {
  addMonths,
  book,
  formatMoney,
  isBooked,
  ledgerOf,
  type Order,
  renewalTermsOf,
  type Seller,
} from './ledger';
export { discounted, type Listing, type Promotion, previewPriceOf, toOffer, totalOf } from './offers';
export { siteViewerOf } from './site-login';

const serveLegalPage: Page = ({ response, url }) => {
  const words =
    url.pathname
      .split('/legal/')[1]
      ?.replace(/[^a-z]+/gi, ' ')
      .trim() || 'legal';
  const title = escapeHtml(words.charAt(0).toUpperCase() + words.slice(1));
  return sendPage(
    response,
    title,
    `<h1>${title}</h1><p>The stand-in takes no money, so it has no terms.</p>`,
  );
};

/** What all selling domains share: offers, the ledger, the website's sign-in and its checkout page. */
export const commerce: Domain = {
  title: 'Purchases',
  resolvers: {
    User: {
      purchaseOrder: (user: WorldUser, { id }, { world, viewer }) =>
        user === viewer && ledgerOf(world).get(id)?.buyer === user.login
          ? { id, state: 'FULFILLMENT_COMPLETED' }
          : null,
    },
    Mutation: {
      requestRelayCode: (_source, _args, { world, viewer }) =>
        viewer ? { relayCode: issueRelayCode(world, viewer) } : { error: { code: 'UNAUTHENTICATED' } },
    },
  },
  pages: {
    '/auth/handoff': serveHandoff,
    '/legal/': serveLegalPage,
    '/en/legal/': serveLegalPage,
    '/p/legal/': serveLegalPage,
  },
  controls: {
    ledger: {
      about: 'Lists every booked purchase: in the store, on the website, or with the Aurix credit.',
      run: (_input, { world }) => [...ledgerOf(world).values()],
    },
  },
};

import { escapeHtml, sendPage } from '../../http';
import type { Page } from '../../part';
import { formatMoney, serveCheckout, siteViewerOf } from '../commerce';
import { bundlesFor, orderOf } from './sales';

const forSale = () => bundlesFor('WEB').filter(({ isEligible }) => isEligible);

const serveStore: Page = (page, { world }) => {
  const viewer = siteViewerOf(page, world);
  const greeting = viewer ? `<p>Signed in as <b>${escapeHtml(viewer.displayName)}</b></p>` : '';
  const rows = forSale().map(
    ({ amount, cents }) =>
      `<li><a href="/zibs/checkout?amount=${amount}">${amount.toLocaleString('en')} Zibs</a> for ${formatMoney(cents)}</li>`,
  );
  return sendPage(page.response, 'Zibs', `<h1>Get Zibs</h1>${greeting}<ul>${rows.join('')}</ul>`);
};

const serveBundle: Page = (page, service) =>
  serveCheckout(page, service, (buyer) => {
    const bundle = forSale().find(({ amount }) => String(amount) === page.url.searchParams.get('amount'));
    if (!bundle) throw new Error('There is no such bundle.');
    return orderOf(bundle, buyer);
  });

export const websitePages = { '/zibs': serveStore, '/zibs/checkout': serveBundle };

import { randomUUID } from 'node:crypto';
import { escapeHtml, readForm, sendPage } from '../../http';
import type { PageRequest, ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { book, formatMoney, ledgerOf, type Order, renewalTermsOf } from './ledger';
import { totalOf } from './offers';
import { signInOnSite, siteViewerOf } from './site-login';

const SIGN_IN = `<form method="post"><p>Sign in to pay. Nobody needs a password here.</p>
<label>Login <input name="login" value="me"></label> <button>Sign in</button></form>`;

/** The website's checkout for one order. `createOrder` throws to refuse, and the page shows its message. */
export async function serveCheckout(
  page: PageRequest,
  service: ServiceContext,
  createOrder: (buyer: WorldUser) => Order,
): Promise<boolean> {
  const { world } = service;
  const show = (body: string) => sendPage(page.response, 'Checkout', `<h1>Checkout</h1>${body}`);
  const form = page.request.method === 'POST' ? await readForm(page.request) : new URLSearchParams();
  const named = world.userByLogin(form.get('login') ?? '');
  if (named) signInOnSite(page, world, named);
  const buyer = named ?? siteViewerOf(page, world);
  if (!buyer) return show(SIGN_IN);

  const receipt = form.get('receipt');
  const thanks = '<p role="status">Thank you! Your payment is booked. You can go back to the app.</p>';
  if (receipt && ledgerOf(world).has(receipt)) return show(thanks);
  let order: Order;
  try {
    order = createOrder(buyer);
  } catch (error) {
    return show(`<p role="alert">${escapeHtml((error as Error).message)}</p>`);
  }
  const price = formatMoney(totalOf(order.listing, order.count));
  if (receipt) {
    book(service, { receipt, buyer, via: 'website', price }, () => order);
    return show(thanks);
  }
  return show(`<p>Signed in as <b>${escapeHtml(buyer.displayName)}</b></p><h2>${escapeHtml(order.title)}</h2>
<p>${renewalTermsOf(order.listing, formatMoney(order.listing.cents), world.now())}</p>
<form method="post"><input type="hidden" name="receipt" value="${randomUUID()}"><button>Pay ${price}</button></form>`);
}

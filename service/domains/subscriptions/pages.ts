/*
 * Serves the website's checkout for subscriptions and community gifts, and a plain page about
 * Aurix. The path selects a channel and a tier, the query selects gift or subscription and the
 * amount, and the catalogue supplies a WEB listing that the order functions check. The listing is
 * chosen inside the callback because its tier and promotions depend on the buyer.
 */
import { sendPage } from '../../http';
import type { Page } from '../../part';
import type { WorldUser } from '../../world';
import { serveCheckout } from '../commerce';
import { communityGiftListings, productName, sellingChannels, subscriptionListings } from './catalogue';
import { communityGiftOrder, subscriptionOrder } from './orders';
import { subscriptionOf, TIERS } from './state';

/** /products/<name> sells that product. /subs/<login> sells tier 1, or the next tier to a subscriber. */
const serveProduct: Page = (page, service) => {
  const { world } = service;
  const { pathname, searchParams: query } = page.url;
  const [, folder, name] = pathname.split('/');
  // Compares whole product names instead of cutting the name at an underscore, because a login
  // such as 'river_otis' contains one itself.
  const product = sellingChannels(world)
    .flatMap((channel) => TIERS.map((tier) => ({ channel, tier })))
    .find(({ channel, tier }) => productName(channel, tier) === name);
  if (!product) return false;
  const { channel } = product;

  function tierFor(buyer: WorldUser) {
    const held = subscriptionOf(world, buyer, channel);
    // Takes the first tier above a paid one, so under /subs/ a tier 1 subscriber is offered
    // '2000'. Holders of a gift or of the top tier fall back to the tier in the path.
    const next = held && !held.isGift && TIERS.find((tier) => tier > held.tier);
    return (folder === 'subs' && next) || product?.tier || '1000';
  }
  return serveCheckout(page, service, (buyer) => {
    const shelf = { world, channel, buyer, platform: 'WEB' };
    const isGift = query.has('gift') || query.has('gift_count');
    const months = Number(query.get('months') ?? 1);
    // A channel without gifts has an empty list, and two months match no listing. Both leave this
    // undefined and lead to the error below.
    const listing = isGift
      ? communityGiftListings(shelf)[0]
      : subscriptionListings(shelf, tierFor(buyer)).find((one) => one.months === months);
    if (!listing) throw new Error('There is no such offer.');
    return isGift
      ? communityGiftOrder(
          buyer,
          listing,
          Number(query.get('gift_count') ?? 1),
          query.get('is_anonymous') === 'true',
        )
      : subscriptionOrder(world, buyer, listing);
  });
};

export const pages: Record<string, Page> = {
  '/subs/': serveProduct,
  '/products/': serveProduct,
  '/aurix': ({ response }) =>
    sendPage(
      response,
      'Aurix',
      `<h1>Aurix</h1><p>Members get one channel subscription a month. Connect your Orvane account to spend it.</p>
<p>Here the control <code>aurix</code> on <a href="/service">/service</a> does that.</p>`,
    ),
};

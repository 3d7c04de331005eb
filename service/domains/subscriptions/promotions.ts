/*
 * Keeps at most one sale for each channel of a world and decides which promotion a buyer sees. The
 * control and the play example write the sale, and the catalogue reads it through `promotionFor`
 * whenever it builds listings. An ended sale is not removed: its end is tested on each read, and
 * it goes on overriding the standing promotions.
 */
import { randomUUID } from 'node:crypto';
import { userPromotionActivation } from '#app/pubsub/topics';
import type { Domain } from '../../part';
import { perWorld, requireChannel, requireUser, type World, type WorldUser } from '../../world';
import type { Promotion } from '../commerce';

type Product = 'subscription' | 'gift';

/**
 * The key is the control's `kind`. `isTargeted` limits the sale to one viewer, while the other
 * kinds reach all buyers of the channel.
 */
const KINDS = new Map<string, { product: Product; filter: string; isTargeted?: boolean }>([
  ['targeted_channel_sub', { product: 'subscription', filter: 'CHAMBER_FPSO', isTargeted: true }],
  ['promtide_sub', { product: 'subscription', filter: 'PROMTIDE' }],
  ['creator_led', { product: 'gift', filter: 'CREATOR_LED' }],
  ['targeted_gift_discount', { product: 'gift', filter: 'TARGETED_GIFT_DISCOUNT', isTargeted: true }],
  ['sitewide_gift', { product: 'gift', filter: 'EXPIRING_GIFT' }],
]);

interface Sale {
  product: Product;
  /**
   * The end is required here because `promotionFor` parses it on each lookup.
   */
  promotion: Promotion & { endAt: string };
  /** The only viewer who gets a targeted promotion. */
  viewer?: WorldUser;
}

const salesOf = perWorld(() => new Map<WorldUser, Sale>());

/** The promotion that a buyer gets. One set by a control replaces the channel's `standing` ones, even after its end. */
export function promotionFor(
  { world, channel, buyer }: { world: World; channel: WorldUser; buyer: WorldUser | null },
  product: Product,
  standing: Promotion | undefined,
): Promotion | undefined {
  const sale = salesOf(world).get(channel);
  // A targeted sale leaves other buyers, including a null one, with the standing promotion.
  if (!sale || (sale.viewer && sale.viewer !== buyer)) return standing;
  // A sale of the other product also yields undefined, so a gift sale on a channel hides its
  // standing subscription discount.
  return sale.product === product && Date.parse(sale.promotion.endAt) > world.now()
    ? sale.promotion
    : undefined;
}

export const promotionControls: Domain['controls'] = {
  promotion: {
    about: `Puts a channel on sale: ${[...KINDS.keys()].join(', ')}. The first is pushed; the others show from the app's next start.`,
    example: { channel: 'orla', viewer: 'me', kind: 'targeted_channel_sub', percent: 30, seconds: 45 },
    run({ channel: login = 'orla', viewer: who = 'me', kind = 'targeted_channel_sub', ...input }, service) {
      const { world } = service;
      const [channel, viewer] = [requireChannel(world, login), requireUser(world, who)];
      const [percent, seconds] = [Number(input.percent ?? 30), Number(input.seconds ?? 3600)];
      const terms = KINDS.get(String(kind));
      if (!terms) throw new Error(`"kind" is one of ${[...KINDS.keys()].join(', ')}.`);
      if (!Number.isInteger(percent) || percent < 1 || percent > 99) throw new Error('"percent" is 1 to 99.');
      // NaN or Infinity would make `toISOString` throw below. Zero or negative seconds are
      // accepted and store a sale that has already ended, which leaves the channel's standing
      // promotion switched off.
      if (!Number.isFinite(seconds)) throw new Error('"seconds" must be a number.');
      const { product, filter, isTargeted } = terms;
      const endAt = new Date(world.now() + seconds * 1000).toISOString();
      const promotion = { id: randomUUID(), percent, filter, endAt };
      // Stored before the message goes out, so that an app that reloads its offers on the message
      // finds the discount in place. It replaces any earlier sale of the channel.
      salesOf(world).set(channel, { product, promotion, viewer: isTargeted ? viewer : undefined });
      if (kind !== 'targeted_channel_sub') return;
      // The offer id must equal the one that the catalogue builds for one month of tier 1 on
      // Android: channel id, '1000-1m' and platform, joined by hyphens.
      service.publish(userPromotionActivation(viewer.id), {
        channel_id: channel.id,
        promotion_id: promotion.id,
        discount_percent: percent,
        expired_at: endAt,
        offer_ids_by_platform: { ANDROID: [`${channel.id}-1000-1m-ANDROID`] },
        eligibility_filters: [filter],
      });
    },
  },
};

export const promotionExamples: Domain['beforePlay'] = {
  // Stores a 15 percent sale for one viewer that lasts an hour from the given `now`. It publishes
  // nothing itself, and it replaces the channel's current sale.
  promotion({ viewer, channel, now }, { world }) {
    const endAt = new Date(now + 3_600_000).toISOString();
    const promotion = { id: `example-promotion-${now}`, percent: 15, filter: 'CHAMBER_FPSO', endAt };
    salesOf(world).set(channel, { product: 'subscription', promotion, viewer });
  },
};

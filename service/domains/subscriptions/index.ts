/*
 * Joins the parts of the subscriptions domain into one object: emote seeding, resolvers, website
 * pages and pictures come ready from the neighbouring modules, while most controls and the gift
 * scene are written here. A control receives loosely typed input, resolves its user and channel,
 * throws on values it cannot use, and only then changes state through the actions or the setters.
 * The re-exports let other code reach the sellers and the subscription lookup through this one
 * module.
 */
import type { Domain } from '../../part';
import { pick } from '../../push/chance';
import { requireChannel, requireUser } from '../../world';
import { giveToCommunity, giveToViewer, grantSubscription } from './actions';
import { seedTierEmotes, sellsGifts } from './catalogue';
import { marqueeArt } from './marquee-art';
import { pages } from './pages';
import { promotionControls, promotionExamples } from './promotions';
import { resolvers } from './resolvers';
import { AURIX_STATES, setAurix, setSubscription, subscriptionSku, TIERS } from './state';

export { giveToCommunity } from './actions';
export { saleEnd } from './catalogue';
export { communityGiftSeller, singleGiftSeller, subscriptionSeller } from './orders';
export { subscriptionOf } from './state';

const HOUR_MS = 3_600_000;

/**
 * The `before` and `steps` entries name controls by their key and pass the input that `run`
 * destructures, so renaming a control or one of its inputs means changing them too. The
 * `promotion` key comes from `promotionControls`.
 */
export const subscriptions: Domain = {
  title: 'Subscriptions',
  seed: seedTierEmotes,
  resolvers,
  pages: { ...pages, ...marqueeArt },
  flags: { pemmaro_t2t3_subs: 'treatment', pemmaro_promo_banners: 'treatment' },
  beforePlay: promotionExamples,
  thingsToTry: [
    {
      title: 'Subscribe, or gift subs',
      hint: 'Tap Subscribe. The store asks before it charges; the Aurix credit costs nothing. Try "Anonymous" under Gift a Sub.',
      channel: 'orla',
      before: [
        ['subscription', { channel: 'orla', tier: null }],
        ['aurix', { state: 'available' }],
      ],
    },
    {
      title: 'Be given a subscription',
      hint: 'Thank the chatter who gave it, on the card above the text field.',
      channel: 'orla',
      before: [['subscription', { channel: 'orla', tier: null }]],
      steps: [['gift-sub', { channel: 'orla' }]],
    },
    {
      title: 'Upgrade a subscription',
      hint: 'Tap Upgrade under the video.',
      channel: 'sable',
      before: [['subscription', { channel: 'sable' }]],
    },
    {
      title: 'Pay less on the website',
      hint: 'Tap Subscribe, turn on "Show website prices", pay in the new tab and come back.',
      channel: 'pax',
      before: [['subscription', { channel: 'pax', tier: null }]],
    },
    {
      title: 'A discount that ends in 45 seconds',
      hint: 'Tap the banner above the player, or rotate the phone. The discount on Subscribe ends with it.',
      channel: 'orla',
      before: [['subscription', { channel: 'orla', tier: null }]],
      steps: [['promotion', { channel: 'orla', seconds: 45 }]],
    },
  ],
  controls: {
    ...promotionControls,
    subscription: {
      about:
        'Sets a subscription: tier (null ends it), hoursLeft until it renews or ends, platform, isGift, isDNRd. Nothing is charged.',
      example: { channel: 'sable', tier: '1000', hoursLeft: 12 },
      // Defaults fill in only what is missing, so an explicit null tier stays null and ends the
      // subscription, while no tier at all means '1000'. The default of 480 hours is 20 days.
      run({ channel: login, user: who = 'me', tier: wanted = '1000', hoursLeft = 480, ...input }, service) {
        const { world } = service;
        const [user, channel] = [requireUser(world, who), requireChannel(world, login)];
        if (wanted === null) return setSubscription(world, user, channel, null);
        // Comparing as strings lets the input be 2000 as well as '2000', and `find` gives back the
        // typed tier.
        const tier = TIERS.find((known) => known === String(wanted));
        if (!tier) throw new Error(`"tier" is null or one of ${TIERS.join(', ')}.`);
        // Numeric strings pass, and so do zero and negative hours, which put `paidUntil` at or
        // before the present.
        if (!Number.isFinite(Number(hoursLeft))) throw new Error('"hoursLeft" must be a number.');
        const isGift = input.isGift === true;
        const platform = String(input.platform ?? (isGift ? 'WEB' : 'ANDROID'));
        // Only an Android subscription gets a SKU here, in its one-month form.
        // `subscriptionSeller` asks an upgrade to name that SKU, and takes `isUpgrade` alone where
        // none is held. An hoursLeft of 12 sets `paidUntil` 43,200,000 ms ahead.
        grantSubscription(service, user, channel, {
          tier,
          platform,
          sku: platform === 'ANDROID' ? subscriptionSku(channel, tier, 1) : undefined,
          isGift,
          isDNRd: input.isDNRd === true,
          paidUntil: world.now() + Number(hoursLeft) * HOUR_MS,
        });
      },
    },
    'gift-sub': {
      about: 'A chatter gives a viewer a subscription.',
      example: { channel: 'orla' },
      run({ channel: login, user = 'me', from }, service) {
        const { world } = service;
        const recipient = requireUser(world, user);
        // Without `from`, the giver is picked from the world's chatters.
        const gifter = from ? requireUser(world, from) : pick(world, world.chatters());
        giveToViewer(service, gifter, requireChannel(world, login), recipient);
      },
    },
    aurix: {
      about: `Sets the state of a viewer's Aurix credit: ${AURIX_STATES.join(', ')}.`,
      example: { state: 'available' },
      run({ user = 'me', state: wanted }, { world }) {
        const state = AURIX_STATES.find((known) => known === wanted);
        if (!state) throw new Error(`"state" is one of ${AURIX_STATES.join(', ')}.`);
        // Goes through `setAurix` because that also keeps the user's `hasAurix` flag in step with
        // the state.
        setAurix(world, requireUser(world, user), state);
      },
    },
  },
  scenes: {
    gifts: {
      weight: 2,
      *play(stage) {
        const { world, channel, newId } = stage;
        // A scene on a channel without gifts ends before its first step, so nothing is given.
        if (!sellsGifts(channel)) return;
        const gifter = pick(world, world.chatters());
        // Five is listed twice, which gives it two of the five places in the draw.
        giveToCommunity(stage, gifter, channel, pick(world, [1, 5, 5, 10, 20]), newId('gifts'));
        yield 1;
      },
    },
  },
};

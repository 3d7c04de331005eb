/*
 * Joins the parts of drops into one domain: queries, pictures, pages, a timer and the controls
 * that change a world by hand. In a lively world two channels start with the full catalogue and a
 * timer counts a minute for watchers every 60 seconds. In other worlds neither happens, so drops
 * move only when a control or another caller moves them. Controls check their input and then call
 * the same actions as the timer.
 */
import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { announce, countMinute, creditDrops, setLinked, startCampaigns } from './actions';
import { pictures } from './art';
import { calloutArtPages } from './callout-art';
import { CAMPAIGNS, FIRST_PARTNERS } from './catalogue';
import { eventCampaignStartsOf } from './event-campaigns';
import { pages } from './pages';
import { resolvers } from './resolvers';
import { dropsOf, openNextDay } from './state';

export { creditDrops } from './actions';
export { type BadgeCampaign, badgeCampaignsOf, startBadgeCampaign } from './badge-campaigns';

/**
 * The set is needed because two campaigns share the key `balls`: nine campaigns give eight keys.
 */
const KEYS = [...new Set(CAMPAIGNS.map(({ key }) => key))];

/**
 * Returns the matching known key, which turns unchecked input into a string, and throws with the
 * list of choices otherwise.
 */
function requireKey(value: unknown): string {
  const key = KEYS.find((known) => known === value);
  if (!key) throw new Error(`A campaign is one of ${KEYS.join(', ')}.`);
  return key;
}

export const drops: Domain = {
  title: 'Drops',
  seed(world) {
    if (!world.isLively) return;
    for (const login of ['orla', 'juniper']) startCampaigns(world, requireChannel(world, login));
  },
  resolvers,
  pictures,
  pages: { ...pages, ...calloutArtPages },
  flags: { pemmaro_drops_dvd_campaigns: { enabled: true, campaigns: FIRST_PARTNERS.map(({ id }) => id) } },
  createPart(service) {
    const timer = service.world.isLively ? setInterval(() => countMinute(service), 60_000) : undefined;
    // Clearing an undefined timer does nothing, so this also suits a world without one.
    return { close: () => clearInterval(timer) };
  },
  controls: {
    drops: {
      about: `Sets the campaigns that a channel runs, by default all of ${KEYS.join(', ')}.`,
      example: { channel: 'orla', campaigns: ['watch', 'link'] },
      run({ channel, campaigns = KEYS }, { world }) {
        // Accepts a single key or a list, and throws on an unknown one before the channel is
        // changed. An empty list leaves the channel with no campaigns.
        const keys = [campaigns].flat().map(requireKey);
        // Filtering the catalogue, not mapping the keys, keeps its order and brings in both
        // campaigns for `balls`.
        const chosen = CAMPAIGNS.filter(({ key }) => keys.includes(key));
        startCampaigns(world, requireChannel(world, channel), chosen);
      },
    },
    'drops-event': {
      about: 'A channel also runs a campaign that an event in the game rewards.',
      example: { channel: 'orla' },
      run({ channel = 'orla' }, { world }) {
        // Running this again restarts the campaign's window from the present.
        eventCampaignStartsOf(world).set(requireChannel(world, channel), world.now());
      },
    },
    'drops-watch': {
      about: 'Counts minutes watched by "user" (default: me), for all campaigns or for one "campaign".',
      example: { channel: 'orla', minutes: 5 },
      run({ channel = 'orla', user = 'me', minutes = 5, campaign }, service) {
        const amount = Number(minutes);
        // Numeric text such as `"5"` passes, while 0, 1.5 and text that isn't a number are
        // refused.
        if (!Number.isInteger(amount) || amount < 1)
          throw new Error('"minutes" must be a whole number above 0.');
        // Left undefined, the minutes count for each campaign that the channel runs.
        const key = campaign === undefined ? undefined : requireKey(campaign);
        const { world } = service;
        creditDrops(service, requireUser(world, user), requireChannel(world, channel), {
          type: 'WATCH',
          amount,
          key,
        });
      },
    },
    'drops-next-day': {
      about: 'Opens the next day of the daily drops and evolutions.',
      example: { user: 'me' },
      run({ user = 'me' }, service) {
        const viewer = requireUser(service.world, user);
        // Days don't pass by the clock here, so a group that is full for today can go on after
        // this.
        openNextDay(service.world, dropsOf(service.world, viewer));
        announce(service, viewer);
      },
    },
    'drops-link': {
      about: 'Links a viewer’s game account, or unlinks it.',
      example: { linked: true },
      // Only the boolean `true` links the account; any other value, the text `"true"` included,
      // unlinks it.
      run: ({ user = 'me', linked = true }, service) =>
        setLinked(service, requireUser(service.world, user), linked === true),
    },
  },
  thingsToTry: [
    {
      title: 'Earn and claim a drop',
      hint: 'Tap Claim on the card above chat. The next reward needs a linked game account: tap Connect.',
      channel: 'orla',
      before: [['drops', { channel: 'orla' }]],
      steps: [['drops-watch', { channel: 'orla', minutes: 30 }]],
    },
    {
      title: 'Pick a badge to evolve',
      hint: 'Expand the card above chat, then View Details.',
      channel: 'tamsin',
      before: [['drops', { channel: 'tamsin', campaigns: ['evolution'] }]],
    },
  ],
};

/*
 * Gives channels a sponsor's skin and lets a control change it. One map per world, keyed by login,
 * holds the state: skinOf reads it when a channel's sponsorships are queried, and
 * updateSponsorship rewrites it and then publishes the campaign. Both derive their ids from the
 * same two helpers, so the progression in a published message can be matched with the one in the
 * skin's tracking data.
 */
import { sponsorshipCampaign } from '#app/pubsub/topics';
import type { ControlInput, Domain, ServiceContext } from '../../part';
import { perWorld, requireChannel, type WorldUser } from '../../world';

interface Sponsorship {
  flavor: string;
  /** The number of progressions so far; the last is the one that shows. */
  progression: number;
  isWithdrawn: boolean;
}

const BRAND = 'Tallow & Wick';
const CAMPAIGN = 'tallow-winter';
const HEADLINES = ['Candles for the last round', 'New: the cedar collection'];
const SIGNALS = {
  dsaPastActivity: 'ORVANE_ONLY',
  isShownBasedOffUserDsaContext: true,
  isShownBasedOffUserDsaLocation: false,
};

const sponsorshipsOf = perWorld(
  () =>
    new Map<string, Sponsorship>([
      ['hex_and_honey', { flavor: 'direct', progression: 0, isWithdrawn: false }],
    ]),
);

/**
 * The instance id of a channel stays the same through replacements; only the number at the end of
 * the progression id changes, as from tallow-winter-hex_and_honey-0 to
 * tallow-winter-hex_and_honey-1.
 */
const instanceId = ({ login }: WorldUser) => `${CAMPAIGN}-${login}`;
const progressionId = (channel: WorldUser, { progression }: Sponsorship) =>
  `${instanceId(channel)}-${progression}`;

function skinOf(channel: WorldUser, { world, origin }: ServiceContext) {
  const sponsorship = sponsorshipsOf(world).get(channel.login);
  // The answer is null both for a channel that never had a sponsor and for one whose sponsorship
  // is withdrawn.
  if (!sponsorship || sponsorship.isWithdrawn) return null;
  const campaignInstanceId = instanceId(channel);
  // The headline follows the progression, so a replacement swaps it: 0 gives the first, 1 the
  // second, and 2 the first again.
  return {
    headline: HEADLINES[sponsorship.progression % HEADLINES.length],
    logoURL: `${origin()}/images/sponsor/tallow.svg`,
    clickURL: `${origin()}/advertiser?id=tallow`,
    backgroundType: 'COLOR',
    backgroundColor: '#b4581c',
    assetTypes: ['RIBBON'],
    displayRef: `${campaignInstanceId}-display`,
    clickRef: `${campaignInstanceId}-click`,
    tracking: {
      activationProgression: progressionId(channel, sponsorship),
      activationId: `${campaignInstanceId}-activation`,
      campaign: CAMPAIGN,
      campaignInstanceId,
      brandName: BRAND,
    },
    disclosure: {
      flavor: sponsorship.flavor,
      advertiserName: BRAND,
      campaignInstanceId,
      selectionSignals: SIGNALS,
      transparencyInfo: {
        adIDValue: 'skin-tallow',
        adProgramIDValue: 14,
        advertiserIDNS: 'tallow',
        campaignIDNS: `campaign:${CAMPAIGN}`,
        creativeIDValue: 'tallow-ribbon',
        slotName: 'CHANNEL_SKIN',
        version: 1,
        selectionSignals: SIGNALS,
      },
    },
  };
}

function updateSponsorship(input: ControlInput, { world, publish }: ServiceContext): void {
  const channel = requireChannel(world, input.channel);
  const before = sponsorshipsOf(world).get(channel.login);
  // An omitted flavor keeps the channel's present one. Both options are checked before anything is
  // stored, so bad input leaves the sponsorship as it was.
  const { flavor = before?.flavor ?? 'direct', progression = 'keep' } = input;
  if (flavor !== 'direct' && flavor !== 'adsp') throw new Error('flavor is direct or adsp');
  if (!['keep', 'replace', 'withdraw'].includes(String(progression)))
    throw new Error('progression is keep, replace or withdraw');

  // Viewers never show a withdrawn progression again, so a sponsorship comes back with a new one.
  const isNew = progression === 'replace' || before?.isWithdrawn === true;
  // From progression 0, replace gives 1, withdraw then keeps 1 but hides it, and a following keep
  // gives 2, because the sponsorship was withdrawn. A channel without a sponsor starts at 0 with
  // keep and at 1 with replace.
  const sponsorship = {
    flavor,
    progression: (before?.progression ?? 0) + Number(isNew),
    isWithdrawn: progression === 'withdraw',
  };
  // Storing comes before publishing, so a client that fetches the skin on receiving the message
  // gets the new state.
  sponsorshipsOf(world).set(channel.login, sponsorship);
  publish(sponsorshipCampaign(channel.id), {
    message_type: 'campaign-instance-update',
    data: {
      fetch_delay_amount: Number(input.delay ?? 0),
      requires_video_token_refresh: String(input.refreshToken) === 'true',
      last_event: { type: 'CAMPAIGN_INSTANCE_UPDATE', timestamp: new Date(world.now()).toISOString() },
      campaign_instance: {
        id: instanceId(channel),
        campaign: { id: CAMPAIGN, advertiser_name: BRAND },
        activation_progressions: sponsorship.isWithdrawn
          ? []
          : [{ id: progressionId(channel, sponsorship), state: 'ACTIVE' }],
      },
    },
  });
}

export const sponsorships: Domain = {
  title: 'Sponsorships',
  resolvers: {
    Channel: {
      // The channel's other sponsorship fields pass through; channelSkin comes last, so it wins
      // over one that is already there.
      sponsorships: (channel: WorldUser, _args, { service }) => ({
        ...(channel.sponsorships as object | undefined),
        channelSkin: skinOf(channel, service),
      }),
    },
  },
  controls: {
    sponsorship: {
      about:
        "Gives a channel a sponsor's skin, and pushes the update. flavor: direct or adsp. progression: keep, replace or withdraw.",
      example: {
        channel: 'hex_and_honey',
        flavor: 'adsp',
        progression: 'replace',
        refreshToken: false,
        delay: 0,
      },
      run: updateSponsorship,
    },
  },
  pictures: {
    sponsor: () => ({
      width: 64,
      height: 64,
      body: '<rect width="64" height="64" fill="#fff3df"/><rect x="23" y="32" width="18" height="24" rx="3" fill="#6b3410"/><path d="M32 8c9 10 8 20 0 20s-9-10 0-20z" fill="#f08a1d"/>',
    }),
  },
  thingsToTry: [
    {
      title: "A sponsor's ribbon",
      hint: 'Tap it, or its info chip. Rotate the phone.',
      channel: 'hex_and_honey',
    },
  ],
};

/*
 * Ties the notices, resubscriptions and celebrations into one domain of the service. Resolvers
 * read the per-world state or spend a resub token, while controls change that state or push a
 * message by hand. A lively world also sends a sample notice at a fixed interval until the
 * domain's part is closed. The controls fill in defaults, so that an empty input still does
 * something useful.
 */
import { sendPage } from '../../http';
import type { Domain } from '../../part';
import { grantEmote, requireChannel, requireUser } from '../../world';
import { ZELVANE_EMOTES, ZELVANE_SET_ID } from '../../world/data/emotes';
import { celebrationsOf, setCelebration } from './celebrations';
import { NEWS_PATH, type Notice, SAMPLES, sendNotice } from './notices';
import { renewSubscription, resubNotificationOf, shareResub } from './resubs';

export { SAMPLES, sendNotice } from './notices';

const LIVELY_NOTICE_MS = 5 * 60_000;

export const callouts: Domain = {
  title: 'Private callouts',
  seed(world) {
    // The emotes join the world's list here, but a viewer is granted them separately, just before
    // the zelvane-rewards event plays.
    for (const emote of ZELVANE_EMOTES) {
      world.emotes.push({
        __typename: 'Emote',
        ...emote,
        setID: ZELVANE_SET_ID,
        type: 'ZELVANE',
        owner: null,
      });
    }
  },
  resolvers: {
    Channel: {
      activeStreamEventCelebration: ({ login }, _args, { world }) => celebrationsOf(world).get(login) ?? null,
    },
    UserSelfConnection: {
      // A signed-out request yields null here, before any lookup by viewer id.
      resubNotification: ({ user }, _args, { world, viewer }) =>
        viewer && resubNotificationOf(world, viewer, user),
    },
    Mutation: {
      useChatNotificationToken(_source, { input }, { service, world, viewer }) {
        const channel = world.userByLogin(input.channelLogin);
        // A missing viewer, an unknown channel and a refused share all come out as false, so the
        // caller gets a plain failure instead of an error.
        return { isSuccess: Boolean(viewer && channel && shareResub(service, viewer, channel, input)) };
      },
    },
  },
  controls: {
    callout: {
      about: `Sends a private callout: a sample (${Object.keys(SAMPLES).join(', ')}), changed by body, style, thumbnail and action.`,
      example: { viewer: 'me', sample: 'page' },
      run({ viewer = 'me', sample = 'page', ...changes }, service) {
        // Searching the entries limits the name to the samples' own keys, so a word such as
        // constructor is refused.
        const notice: Notice | undefined = Object.entries(SAMPLES).find(([name]) => name === sample)?.[1];
        if (!notice) throw new Error(`There is no sample "${sample}"`);
        // The changes replace whole fields of the sample. A new action therefore has to bring its
        // own body and url, because nothing of the sample's action is merged into it.
        return { id: sendNotice(service, requireUser(service.world, viewer), { ...notice, ...changes }) };
      },
    },
    resub: {
      about: "Renews a viewer's subscription, which they can then share once.",
      example: { viewer: 'me', channel: 'orla', months: 12, streak: 5 },
      // Both numbers lose their fraction, and what isn't a number falls back: months "abc" or 0
      // becomes 1, 12.7 becomes 12, and a streak of "abc" becomes 0.
      run: ({ viewer = 'me', channel = 'orla', months = 12, streak = 5 }, service) =>
        renewSubscription(
          service,
          requireUser(service.world, viewer),
          requireChannel(service.world, channel),
          {
            cumulativeTenureMonths: Math.trunc(Number(months)) || 1,
            streakTenureMonths: Math.trunc(Number(streak)) || 0,
          },
        ),
    },
    celebration: {
      about:
        "Sets a channel's celebration: birthday, partner, affiliate, first-stream or null. Open the channel afterwards.",
      example: { channel: 'orla', kind: 'birthday' },
      run: ({ channel = 'orla', kind = 'birthday' }, { world }) =>
        setCelebration(world, requireChannel(world, channel), kind),
    },
  },
  beforePlay: {
    'zelvane-rewards'({ viewer }, { world }) {
      for (const { id } of ZELVANE_EMOTES) grantEmote(world, viewer, id);
    },
  },
  flags: { 'stream-events-QV-gate': true },
  pages: {
    [NEWS_PATH]: ({ response }) =>
      sendPage(response, 'Lantern Week', '<p>The page that a callout leads to.</p>'),
  },
  // Not a scene: scenes play in every live channel, but a callout follows its viewer.
  createPart(service) {
    const { world } = service;
    // A world that isn't lively gets no timer, so notices come there only when somebody sends one.
    if (!world.isLively) return {};
    // Without unref the pending timer would keep the Node process running. Closing the part clears
    // it, so that no notice is sent through a closed service.
    const timer = setInterval(() => {
      sendNotice(service, requireUser(world, 'me'), world.random() < 0.5 ? SAMPLES.page : SAMPLES.chat);
    }, LIVELY_NOTICE_MS).unref();
    return { close: () => clearInterval(timer) };
  },
  thingsToTry: [
    {
      title: 'Two notices, one at a time',
      hint: 'While you type, the notice hides and its countdown pauses. Close one, then tap the button in its chat line.',
      channel: 'orla',
      steps: [['callout'], ['callout', { sample: 'chat' }]],
    },
    { title: 'Share a resubscription', channel: 'orla', steps: [['resub']] },
    { title: 'A creator’s birthday', channel: 'orla', before: [['celebration']] },
    {
      title: 'A Zelvane Chest',
      hint: 'Open it, then share.',
      channel: 'orla',
      steps: [['play', { event: 'zelvane-rewards', channel: 'orla' }]],
    },
    { title: 'Bonus Zibs', channel: 'orla', steps: [['zibs-grant']] },
    {
      title: 'A hint for moderators',
      hint: 'It comes after three seconds.',
      channel: 'marlow',
      forget: ['values/modToolsCalloutDismissed'],
    },
  ],
};

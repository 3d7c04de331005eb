/*
 * Joins the chest season to the service: it seeds the emotes, answers the season query, and
 * handles opening and sharing. The resolvers check the viewer and the channel, then leave the
 * bookkeeping to the actions, whose false or code becomes an error payload. A control grants
 * chests by hand, and the actions' timers are cleared when the part closes.
 */
import { randomUUID } from 'node:crypto';
import type { Domain } from '../../part';
import { requireUser } from '../../world';
import {
  CHEST_TYPES,
  grantChests,
  openChests,
  progressOf,
  seedProgress,
  shareResults,
  takesPart,
  timersOf,
} from './actions';
import { assetPages } from './assets';
import { POOL, SEASON_ID } from './season';

const MAX_GRANT = 100;

const refusal = (code: string, message?: string) => ({ error: { code, message } });

export const chests: Domain = {
  title: 'Emote chests',
  seed(world) {
    // The season query looks these emotes up by id in the world, so the whole pool has to be there
    // before it is asked.
    for (const { id, token, look } of POOL)
      world.emotes.push({
        __typename: 'Emote',
        id,
        token,
        look,
        setID: `${SEASON_ID}-emotes`,
        type: 'COLLECTIONS',
        owner: null,
      });
    if (world.isLively) seedProgress(world, requireUser(world, 'me'));
  },
  resolvers: {
    Query: {
      legendaryEmoteSeason(_source, { channelID }, { world, viewer }) {
        // Without a viewer there is no progress: the pool is still listed, with nothing owned, and
        // no inventory is given.
        const progress = viewer && progressOf(world, viewer);
        // A query without a channel counts as running. With one, the campaign is null unless that
        // channel takes part.
        const isRunning = !channelID || takesPart(world.users.get(channelID));
        return {
          id: SEASON_ID,
          campaign: isRunning ? { id: `${SEASON_ID}-campaign`, name: 'Lantern Season' } : null,
          emotePool: POOL.map(({ id, tier }) => ({
            tier,
            isOwned: progress?.owned.has(id) ?? false,
            emote: world.emotes.find((emote) => emote.id === id),
          })),
          userProgress: progress && {
            chestInventory: CHEST_TYPES.map((type) => ({
              chestType: type,
              unopenedCount: progress.chests[type],
            })),
          },
        };
      },
    },
    Mutation: {
      // The call inside goes to the imported action, as a method's name is not in scope in its own
      // body.
      openChests(_source, { input }, { service, world, viewer }) {
        if (!viewer) return refusal('UNAUTHORIZED');
        if (!takesPart(world.users.get(input.channelID)))
          return refusal('INVALID_REQUEST', 'No season runs here');
        // The FTUE flag becomes a count of 1 or 0, so that all three types go through the same
        // check.
        const wanted = { PAID: input.paidCount, FREE: input.freeCount, FTUE: Number(input.shouldOpenFtue) };
        return openChests(service, viewer, wanted) ? { txnID: randomUUID() } : refusal('INSUFFICIENT_CHESTS');
      },
      shareChestOpenResults(_source, { input }, { service, world, viewer }) {
        const channel = world.users.get(input.channelID);
        // An unknown channel gets the same code as a missing viewer.
        if (!viewer || !channel) return refusal('UNAUTHORIZED');
        const code = shareResults(service, viewer, channel, input.shareToken);
        // The action returns a code just when it refuses, so no code means the results were
        // shared.
        return code ? refusal(code) : { error: null };
      },
    },
  },
  controls: {
    chests: {
      about: `Grants emote chests of a type: ${CHEST_TYPES.join(', ')}. FREE ones can hold duplicates; FTUE is a viewer's first chest, and ignores "count".`,
      example: { viewer: 'me', type: 'PAID', count: 3 },
      run({ viewer = 'me', type: name = 'PAID', count = 1 }, service) {
        const type = CHEST_TYPES.find((known) => known === name);
        if (!type) throw new Error(`There is no chest type "${name}"`);
        // Number.isInteger does not convert, so the text "3" is refused just like 2.5, 0 or 101.
        // Both checks come before the grant, so a bad call changes nothing.
        if (!Number.isInteger(count) || Number(count) < 1 || Number(count) > MAX_GRANT)
          throw new Error(`The count must be a whole number from 1 to ${MAX_GRANT}`);
        grantChests(service, requireUser(service.world, viewer), type, Number(count));
      },
    },
  },
  flags: { pemmaro_emote_leveling: true },
  pages: assetPages,
  createPart: ({ world }) => ({
    close() {
      // Timers still pending for this world would otherwise fire after the part has closed.
      for (const timer of timersOf(world)) clearTimeout(timer);
    },
  }),
  thingsToTry: [
    {
      title: 'Open three chests',
      hint: 'The prompt waits for earlier notices. Once closed, it can be reopened from chat or the emote picker.',
      channel: 'orla',
      steps: [['chests', { count: 3 }]],
    },
    {
      title: 'Duplicates and the collection',
      hint: 'Open, "Claim All", then "View All". The trophy in the emote picker leads there too.',
      channel: 'orla',
      steps: [['chests', { type: 'FREE', count: 12 }]],
    },
    {
      title: 'Share the first chest',
      hint: 'Open it, then "Share".',
      channel: 'orla',
      before: [['chests', { type: 'FTUE' }]],
    },
  ],
};

import { sendPage } from '../../http';
import type { Domain } from '../../part';
import { byViews, exampleCheers } from '../../push/examples';
import { requireChannel, requireUser } from '../../world';
import { rankCheer, rankGifts } from './actions';
import { artPages } from './art';
import { resolvers } from './resolvers';
import { boardsOf, openBusyBoards, openQuietBoards } from './state';

export { rankCheer, rankGifts } from './actions';

export const leaderboards: Domain = {
  title: 'Leaderboards',
  seed(world) {
    if (!world.isLively) return;
    openBusyBoards(world, requireChannel(world, 'orla'));
    openQuietBoards(world, requireChannel(world, 'juniper'));
  },
  resolvers,
  beforePlay: {
    leaderboard(cast, { world }) {
      const boards = boardsOf(world).get(cast.channel.id);
      if (boards) boards.zibs = new Map(exampleCheers(cast));
    },
    // The least watched clip takes the lead.
    'clip-leaderboard'({ clips }) {
      const ranked = byViews(clips);
      const last = ranked.at(-1);
      if (last) last.viewCount = Number(ranked[0]?.viewCount) + 1;
    },
  },
  flags: { pemmaro_drops_top_supporter: true },
  pages: {
    ...artPages,
    '/help/s/article/creator-badge-rewards': ({ response }) =>
      sendPage(response, 'Creator badge rewards', '<p>The top gifters of a campaign win its badge.</p>'),
  },
  controls: {
    leaderboards: {
      about:
        'Turns on a channel\'s boards, from its next opening: full ones, or with "quiet" nearly empty ones.',
      example: { channel: 'pax', quiet: false },
      run({ channel, quiet }, { world }) {
        const open = quiet === true ? openQuietBoards : openBusyBoards;
        open(world, requireChannel(world, channel));
      },
    },
    'leaderboard-score': {
      about: 'Adds "gifts" or "zibs" to a user\'s score. Nothing is charged, and chat hears nothing.',
      example: { channel: 'orla', user: 'me', gifts: 5 },
      run({ channel, user = 'me', gifts, zibs }, service) {
        const amount = gifts ?? zibs;
        if (typeof amount !== 'number' || !Number.isInteger(amount) || amount < 1) {
          throw new Error('Give "gifts" or "zibs" as a whole number above 0.');
        }
        const rank = gifts === undefined ? rankCheer : rankGifts;
        rank(service, requireUser(service.world, user), requireChannel(service.world, channel), amount);
      },
    },
  },
  thingsToTry: [
    {
      title: 'Leaderboards and goals',
      hint: 'Swipe the strip above chat, and tap it. You are the 14th gifter; gifts and cheers move the boards.',
      channel: 'orla',
    },
  ],
};

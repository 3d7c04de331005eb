import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { grantZibs, setMinimums, setZibs } from './actions';
import { seedZibsEmotes } from './emotes';
import { resolvers } from './resolvers';
import { cheeringOf } from './state';

export { setZibs, spendZibs } from './actions';

export const cheering: Domain = {
  title: 'Cheering',
  seed: seedZibsEmotes,
  resolvers,
  controls: {
    zibs: {
      about: "Sets a viewer's Zibs balance.",
      example: { viewer: 'me', balance: 5000 },
      run({ viewer = 'me', balance }, service) {
        if (!Number.isInteger(balance) || Number(balance) < 0)
          throw new Error('The balance must be a whole number');
        setZibs(service, requireUser(service.world, viewer), Number(balance));
      },
    },
    'zibs-grant': {
      about: 'Grants a viewer bonus Zibs.',
      example: { viewer: 'me', zibs: 500 },
      run({ viewer = 'me', zibs = 500 }, service) {
        if (!Number.isInteger(zibs) || Number(zibs) < 1) throw new Error('Grant a whole number of Zibs');
        grantZibs(service, requireUser(service.world, viewer), Number(zibs));
      },
    },
    'cheer-minimum': {
      about: "Sets a channel's smallest cheer, and the smallest amount of each cheermote in it.",
      example: { channel: 'orla', minimum: 500, emoteMinimum: 1 },
      run: ({ channel, minimum, emoteMinimum }, service) =>
        setMinimums(service, requireChannel(service.world, channel), {
          cheerMinimumZibs: Number(minimum) || 1,
          emoteMinimumZibs: Number(emoteMinimum) || 1,
        }),
    },
  },
  beforePlay: {
    'cheer-settings'({ channel }, { world }) {
      cheeringOf(world).minimums.set(channel.id, { cheerMinimumZibs: 1, emoteMinimumZibs: 10 });
    },
  },
  thingsToTry: [
    { title: 'Cheer', hint: 'Send "Cheer100 hi". "Cheer5000" is more than you have.', channel: 'orla' },
    {
      title: 'A channel with a cheer minimum',
      hint: 'Type "Cheer100".',
      channel: 'pax',
      steps: [['cheer-minimum', { channel: 'pax', minimum: 500 }]],
    },
  ],
};

import type { Controls } from '../../part';
import { requireChannel } from '../../world';

export const controls: Controls = {
  'stream-up': {
    about: 'A channel goes live.',
    example: { login: 'mabel' },
    run: ({ login }, { world }) => world.setLive(requireChannel(world, login), true),
  },
  'stream-down': {
    about: 'A channel ends its stream.',
    example: { login: 'orla' },
    run: ({ login }, { world }) => world.setLive(requireChannel(world, login), false),
  },
  viewers: {
    about: "Sets a stream's viewer count.",
    example: { login: 'orla', count: 99_999 },
    run: ({ login, count }, { world }) => world.setViewers(requireChannel(world, login), Number(count)),
  },
};

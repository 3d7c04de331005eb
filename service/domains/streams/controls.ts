/*
 * Lets somebody play the streamer: start or end a stream, change its category and title, or set
 * its viewers. Going live and viewer counts go through the world's own methods, whose changes
 * `startLife` publishes. A change of category or title is written to the channel directly, so
 * `stream-info` publishes its own message.
 */
import { broadcastSettingsUpdate } from '#app/pubsub/topics';
import type { Controls } from '../../part';
import { requireChannel, requireGame, type WorldGame } from '../../world';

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
  'stream-info': {
    about: "Changes a stream's category and title.",
    example: { login: 'orla', category: 'chess', title: 'Now with songs' },
    run({ login, category, title }, { world, publish }) {
      const channel = requireChannel(world, login);
      const settings = channel.broadcastSettings as { title: string; game: WorldGame };
      // Read before the settings are overwritten, because the message below names the old category
      // too.
      const old = settings.game;
      const game = category === undefined ? old : requireGame(world, category);
      const change = { game, title: title ? String(title) : settings.title };
      Object.assign(settings, change);
      // The live stream has a category and title of its own, which would otherwise go on showing
      // the old ones. An offline channel changes only its settings.
      if (channel.stream) Object.assign(channel.stream, change);
      publish(broadcastSettingsUpdate(channel.id), {
        type: 'broadcast_settings_update',
        channel_id: channel.id,
        game_id: game.id,
        old_game_id: old.id,
        game: game.name,
      });
    },
  },
  viewers: {
    about: "Sets a stream's viewer count.",
    example: { login: 'orla', count: 99_999 },
    run: ({ login, count }, { world }) => world.setViewers(requireChannel(world, login), Number(count)),
  },
};

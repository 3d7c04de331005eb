/*
 * Lets a tester act as a channel's broadcaster. The controls turn logins into users and call the
 * same functions as the GraphQL mutations, but without the mutations' checks, so a moderator can
 * be banned here, for example.
 */
import type { Controls } from '../../part';
import { requireUser } from '../../world';
import { banUser, removeMessage, unbanUser } from './actions';
import { setRole } from './roles';

export const controls: Controls = {
  'chat-ban': {
    about: 'The broadcaster bans somebody; with seconds it is a timeout.',
    example: { channel: 'orla', login: 'mira', seconds: 600 },
    run({ channel, login, seconds, reason = '' }, service) {
      const owner = requireUser(service.world, channel);
      // The owner is both the channel and the one who acts, so the mod logs name the broadcaster.
      const act = { user: requireUser(service.world, login), channel: owner, by: owner };
      // `Number(undefined)` is NaN, so missing seconds are passed on as undefined, which means a
      // ban.
      banUser(service, act, seconds === undefined ? undefined : Number(seconds), String(reason));
    },
  },
  'chat-unban': {
    about: 'The broadcaster lifts a ban or a timeout.',
    example: { channel: 'orla', login: 'mira' },
    run({ channel, login }, service) {
      const owner = requireUser(service.world, channel);
      unbanUser(service, { user: requireUser(service.world, login), channel: owner, by: owner });
    },
  },
  'chat-delete': {
    about: 'The broadcaster deletes a message; without an id, the newest.',
    example: { channel: 'orla' },
    run({ channel, id }, service) {
      const owner = requireUser(service.world, channel);
      const { messages } = service.world.roomOf(owner.id);
      // An empty room has no newest message, which ends in the same error as an unknown id.
      const message = id ? messages.find((candidate) => candidate.id === id) : messages.at(-1);
      if (!message) throw new Error('No such message');
      removeMessage(service, owner, message.id, owner);
    },
  },
  'chat-moderator': {
    about: 'Makes somebody a moderator, or with isModerator false no longer.',
    example: { channel: 'orla', login: 'me', isModerator: true },
    // Leaving `isModerator` out gives the role. `setRole` also pushes the change, and taking the
    // role ends a lead moderator's role too.
    run({ channel, login, isModerator = true }, service) {
      const owner = requireUser(service.world, channel);
      setRole(
        service,
        { user: requireUser(service.world, login), channel: owner, by: owner },
        'mod',
        Boolean(isModerator),
      );
    },
  },
};

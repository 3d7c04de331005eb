/*
 * Defines the named controls that put users and channels into restricted states: unban requests
 * and decisions, suspensions and verification rules. Each one turns logins into users with
 * `requireUser`, coerces its loosely typed arguments and hands over to the domain's functions.
 * Where a login is optional it defaults to "me".
 */
import type { Controls } from '../../part';
import { requireUser } from '../../world';
import { requireVerification, suspend } from './reasons';
import { addRequest, decideRequest, setUnbanSettings } from './unban-requests';

export const controls: Controls = {
  'unban-request': {
    about: 'Somebody who is banned asks to be unbanned.',
    example: { channel: 'captain_mundane', login: 'me' },
    // Needs a ban in the room, since the request must carry that ban's id. It calls `addRequest`
    // directly, so the channel's settings, the cooldown and earlier appeals are not consulted.
    run({ channel, login = 'me' }, { world }) {
      const userId = requireUser(world, login).id;
      const channelId = requireUser(world, channel).id;
      const ban = world.roomOf(channelId).bans.get(userId);
      if (!ban) throw new Error(`${login} is not banned from ${channel}`);
      addRequest(world, { userId, channelId, banId: ban.id, createdAt: new Date(world.now()).toISOString() });
    },
  },
  'unban-decide': {
    about: 'The broadcaster approves or denies a pending unban request.',
    example: { channel: 'captain_mundane', login: 'me', approve: true, note: 'Welcome back.' },
    run({ channel, login = 'me', approve = true, note = '' }, service) {
      // Only the boolean true approves; the string "true" would deny. Leaving `approve` out
      // approves.
      const decision = { isApproved: approve === true, note: String(note) };
      const { world } = service;
      decideRequest(service, requireUser(world, login), requireUser(world, channel), decision);
    },
  },
  'unban-settings': {
    about: 'Whether a channel takes unban requests, and how long after a ban.',
    example: { channel: 'captain_mundane', isEnabled: true, cooldownMinutes: 15 },
    run({ channel, isEnabled = true, cooldownMinutes = 15 }, { world }) {
      // Replaces both settings at once. Giving only `isEnabled` puts the cooldown back to 15
      // minutes, unlike the GraphQL mutation, which keeps what was not sent.
      const settings = { isEnabled: isEnabled === true, cooldownMinutes: Number(cooldownMinutes) };
      setUnbanSettings(world, requireUser(world, channel).id, settings);
    },
  },
  'suspend-viewer': {
    about: 'Suspends somebody from chatting anywhere. 0 seconds lift the suspension.',
    example: { login: 'me', seconds: 0 },
    // With 0 seconds the end equals the current time, and a suspension counts only while its end
    // is later than now, so it is over at once.
    run: ({ login = 'me', seconds = 60 }, service) =>
      suspend(service, requireUser(service.world, login), 'CHAT', Number(seconds)),
  },
  'suspend-channel': {
    about: 'Suspends a channel from streaming, which closes its chat. 0 seconds lift the suspension.',
    example: { channel: 'orla', seconds: 0 },
    run: ({ channel, seconds = 60 }, service) =>
      suspend(service, requireUser(service.world, channel), 'STREAMING', Number(seconds)),
  },
  'chat-verification': {
    about: 'What a channel wants verified before somebody may chat.',
    example: { channel: 'postcard_pia', email: true, phone: false },
    // A rule that is left out is switched off, not kept: `{ email: true }` also ends a phone
    // requirement.
    run: ({ channel, email, phone }, { world }) =>
      requireVerification(requireUser(world, channel), { email: email === true, phone: phone === true }),
  },
  'forget-verification': {
    about: "Marks somebody's e-mail address and phone number as unverified.",
    example: { login: 'me' },
    run({ login = 'me' }, { world }) {
      Object.assign(requireUser(world, login), { isEmailVerified: false, isPhoneNumberVerified: false });
    },
  },
};

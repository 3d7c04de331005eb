/*
 * Sets up a "Moderation pages" domain around the channel marlow: `seed` gives it a moderation
 * setting and requests to share bans in differing states, so its settings page has something to
 * answer. The two controls play the other party: one changes settings as a second moderator would,
 * the other lets another channel ask. Both store first and announce through the shared helpers, so
 * an open page hears of the change.
 */
import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';
import { areValidSettings, changeSettings } from '../moderation';
import { rewardImage } from './reward-images';
import { addRequest, announceChange, resolvers } from './shared-bans';

const MOD_LOGS = '/wv/moderation/mod-logs';
const LOG_IN = 'Log in as "me" with "me-password".';

/** What the moderation pages under /wv/ need beyond the app's own moderation. */
export const moderationPages: Domain = {
  title: 'Moderation pages',
  seed(world) {
    const named = (login: string) => requireUser(world, login);
    const marlow = named('marlow');
    // Spreading undefined adds nothing, so this works before marlow has settings and keeps those
    // already there.
    marlow.chatSettings = { ...(marlow.chatSettings as object | undefined), vodederLevel: 2 };
    // The asking channel comes first. Marlow can thus accept or deny juniper and sable, cancel the
    // request to pax and remove the accepted one to orla.
    addRequest(world, named('juniper'), marlow);
    addRequest(world, named('sable'), marlow);
    addRequest(world, marlow, named('pax'));
    addRequest(world, marlow, named('orla'), true);
  },
  resolvers,
  pages: { '/automatic-reward-images/': rewardImage },
  controls: {
    'verification-options': {
      about: 'Changes who must verify their account to chat, as another moderator would.',
      example: { channel: 'marlow', emailVerificationMode: 'PARTIAL', isVIPExempt: true },
      run({ channel, ...options }, service) {
        // Checked before the channel is looked up, so a bad mode changes nothing.
        if (!areValidSettings(options)) throw new Error('A mode is "NONE", "PARTIAL" or "ALL".');
        changeSettings(service, requireChannel(service.world, channel), options);
      },
    },
    'shared-ban-request': {
      about: 'One channel asks another to share bans.',
      example: { channel: 'marlow', from: 'juniper' },
      run({ channel, from }, service) {
        const [asked, asking] = [requireChannel(service.world, channel), requireChannel(service.world, from)];
        // Asking again puts a pending request in place of the old one, even if that was accepted.
        addRequest(service.world, asking, asked);
        announceChange(service, asked, asking);
      },
    },
  },
  thingsToTry: [
    {
      title: 'Ben’s mod logs as a web page',
      hint: `${LOG_IN} Tap the hidden word, delete a line, time him out.`,
      path: `${MOD_LOGS}?channel=marlow&user=ben`,
    },
    {
      title: 'Mod logs of a channel you don’t moderate',
      hint: LOG_IN,
      path: `${MOD_LOGS}?channel=orla&user=ben`,
    },
    {
      title: 'Marlow’s moderation settings',
      hint: `${LOG_IN} Move the VodeDer level, and answer a request to share bans.`,
      path: '/wv/moderation/settings?channel=marlow',
    },
  ],
};

/*
 * Assembles the chat restrictions domain: starting state, controls, resolvers, a check on chat
 * messages, and scenarios to try. The seed sets up channels that ask for verification. After that,
 * `screenChatMessage` takes its answer from `restrictedReasonsOf`, the same function that the
 * GraphQL resolvers use, so the reason shown and the refusal agree. The scenarios run controls by
 * name, in the order listed.
 */
import { refusal } from '../../chat/rules';
import { send, sendPage } from '../../http';
import type { ControlCall, Domain } from '../../part';
import { requireUser } from '../../world';
import { requirePassword } from '../challenges';
import { controls } from './controls';
import { addSuspension, requireVerification, restrictedReasonsOf } from './reasons';
import { resolvers } from './resolvers';

export { addSuspension } from './reasons';
export { addRequest } from './unban-requests';

/**
 * In seconds, because `addSuspension` multiplies by 1000 itself: 86,400 becomes 86,400,000 ms.
 */
const DAY_SECONDS = 86_400;

/**
 * Served below at a path ending in ".png", but with the content type of an SVG, which is what
 * tells the browser how to read it.
 */
const SUSPENDED = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
<path d="M38 12l12 14 12-14" fill="none" stroke="#8f86b8" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>
<rect x="12" y="26" width="76" height="56" rx="10" fill="#8f86b8"/><rect x="18" y="32" width="64" height="44" rx="6" fill="#2a1a55"/>
<path d="M44 45v18M56 45v18" stroke="#f2b84b" stroke-width="6" stroke-linecap="round"/>
<path d="M30 88h40" stroke="#8f86b8" stroke-width="4" stroke-linecap="round"/>
</svg>`;

/**
 * Shared by the ban and the unban controls, so that every step of a scenario concerns the same
 * user and channel. The scenarios spread it and add their own arguments.
 */
const APPEAL = { channel: 'captain_mundane', login: 'me' };
/**
 * Comes before "unban-request" wherever both are used, because that control throws for a user who
 * is not banned.
 */
const BAN: ControlCall = ['chat-ban', { ...APPEAL, reason: 'Spoilers' }];

/** Unban requests, suspensions, and channels that let only verified accounts chat. */
export const chatRestrictions: Domain = {
  title: 'Chat restrictions',
  // Each call sets both verification rules, so the first channel asks for e-mail only and the
  // second for phone only. The accounts named here must exist in the world already.
  seed(world) {
    requireVerification(requireUser(world, 'postcard_pia'), { email: true });
    requireVerification(requireUser(world, 'switchboard_sam'), { phone: true });
    requirePassword(world, requireUser(world, 'me'));
  },
  resolvers,
  controls,
  screenChatMessage({ user, channel }, { world }) {
    // Only the first reason is reported. The order set in `restrictedReasonsOf` therefore decides
    // which one a user sees: a suspension comes before a missing verification.
    const [reason] = restrictedReasonsOf(world, user, channel);
    // The reason doubles as the message id: VERIFIED_EMAIL_ONLY becomes "msg_verified_email_only".
    // Undefined means that this domain has no objection.
    return reason ? refusal(`msg_${reason.toLowerCase()}`, 'Your account may not chat here.') : undefined;
  },
  beforePlay: {
    'viewer-suspended': ({ viewer }, { world }) => addSuspension(world, viewer, 'CHAT', DAY_SECONDS),
    'channel-suspended': ({ channel }, { world }) => addSuspension(world, channel, 'STREAMING', DAY_SECONDS),
  },
  pages: {
    '/dravenne-static-assets/ca4bf77f59dc5d7821da2ae551b0f3e7a87aab78.png': ({ response }) =>
      send(response, 200, 'image/svg+xml', SUSPENDED),
    '/user/account-recovery': ({ response }) =>
      sendPage(response, 'Account recovery', '<p>Here the service lists the linked accounts.</p>'),
  },
  thingsToTry: [
    {
      title: 'Follow to chat',
      hint: 'Tap the banner and follow: the sheet comes back with the wait.',
      channel: 'kestrel',
      before: [['unfollow', { channel: 'kestrel' }]],
      steps: [['chat-mode', { channel: 'kestrel', command: 'followers', argument: '10m' }]],
    },
    {
      title: 'Ask to be unbanned',
      hint: 'Submit, then Undo. Calling anybody an idiot gets the request refused.',
      channel: 'captain_mundane',
      before: [['unban-settings', { ...APPEAL, cooldownMinutes: 0 }], BAN],
    },
    {
      title: 'Have an unban request denied',
      channel: 'captain_mundane',
      before: [BAN, ['unban-request', APPEAL]],
      steps: [['unban-decide', { ...APPEAL, approve: false, note: 'Ask again after the finale.' }]],
    },
    {
      title: 'Have an unban request approved',
      channel: 'captain_mundane',
      before: [BAN, ['unban-request', APPEAL]],
      steps: [['unban-decide', { ...APPEAL, note: 'Welcome back. No more spoilers!' }]],
    },
    {
      title: 'Be suspended from chatting for a minute',
      channel: 'orla',
      steps: [['suspend-viewer']],
    },
    {
      title: 'A channel is suspended for a minute',
      channel: 'pax',
      steps: [['suspend-channel', { channel: 'pax' }]],
    },
    {
      title: 'Verify an e-mail address to chat',
      hint: 'Tap the banner. The code shows on /service.',
      channel: 'postcard_pia',
      before: [['forget-verification']],
    },
    {
      title: 'Verify a phone number to chat',
      hint: 'Try +31 6 12345678 and me-password. The code shows on /service.',
      channel: 'switchboard_sam',
      before: [['forget-verification'], ['forget-challenges']],
    },
  ],
};

import type { ControlCall } from '../../../service/part';
import { chat, theatre } from '../walks/steps';
import { describeSleeps, type Sleep } from './after-sleep';

const channel = 'orla';
const viewer = 'me';
const login = 'me';
const mode = (command: string): ControlCall => ['chat-mode', { channel, command }];
const during = (meanwhile: ControlCall[], before: ControlCall[] = []): Sleep => ({
  before,
  open: [theatre(channel)],
  meanwhile,
  minutes: 2,
});
const withPoints = (...meanwhile: ControlCall[]): Sleep => ({
  open: [...chat(channel), 'chat-tray-button-points', 'reward-center-ftue-get-started'],
  meanwhile,
  minutes: 2,
});

describeSleeps({
  'the viewer is banned': during([['chat-ban', { channel, login }]]),
  'a ban ends': during([['chat-unban', { channel, login }]], [['chat-ban', { channel, login }]]),
  'the viewer is timed out': during([['chat-ban', { channel, login, seconds: 600 }]]),
  'the viewer becomes a moderator': during([['chat-moderator', { channel, login, isModerator: true }]]),
  'a moderator becomes a viewer': during(
    [['chat-moderator', { channel, login, isModerator: false }]],
    [['chat-moderator', { channel, login, isModerator: true }]],
  ),
  'the viewer is suspended': during([['suspend-viewer', { login, seconds: 600 }]]),
  'the channel is suspended': during([['suspend-channel', { channel, seconds: 600 }]]),
  'chat gets stricter': during([mode('slow'), mode('followers'), mode('subscribers')]),
  'chat gets laxer': during([mode('slowoff'), mode('emoteonlyoff')], [mode('slow'), mode('emoteonly')]),
  'chat wants a verification': during([['chat-verification', { channel, email: true, phone: true }]]),
  'the viewer subscribes elsewhere': during([['subscription', { channel, viewer, tier: '1000' }]]),
  'a subscription ends': during(
    [['subscription', { channel, viewer, tier: null }]],
    [['subscription', { channel, viewer, tier: '1000' }]],
  ),
  'the viewer gets a gift': during([['gift-sub', { channel, viewer }]]),
  'the viewer joins Nimbo': during([['nimbo', { offer: 'plain', member: true, login }]]),
  'a sale begins': during([
    ['promotion', { channel, viewer, kind: 'targeted_channel_sub', percent: 30, seconds: 3600 }],
  ]),
  'the stream gets a new title and category': during([
    ['stream-info', { login: channel, category: 'chess', title: 'Now with songs' }],
    ['viewers', { login: channel, count: 99_999 }],
  ]),
  'a stream begins': { ...during([['stream-up', { login: 'mabel' }]]), open: [theatre('mabel')] },
  'a guest joins': {
    ...during([['guest-add', { channel: 'tamsin', guest: 'juniper' }]]),
    open: [theatre('tamsin')],
  },
  'drops begin': during([['drops', { channel, campaigns: ['watch', 'link'] }]]),
  'points are spent elsewhere': withPoints(['points', { channel, viewer, balance: 12 }]),
  'rewards change': withPoints(
    ['reward', { channel, title: 'Drink some water', isPaused: true }],
    ['reward', { channel, title: 'Sing a song', cost: 50 }],
    ['automatic-reward', { channel, type: 'SEND_HIGHLIGHTED_MESSAGE', cost: 500 }],
  ),
  'points get a new name': withPoints(['points-settings', { channel, name: 'Shells' }]),
  'points are switched off': during([['points-settings', { channel, isEnabled: false }]]),
  'a bonus waits': during([['points-bonus', { channel, viewer }]]),
});

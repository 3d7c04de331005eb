import { EFFECTS } from '../../../service/chat/lines';
import { describeWalks } from './describe-walks';
import { chat, control, drag, find, hear, hold, listensTo, say, see, theatre, type } from './steps';

describeWalks({
  'chat settings': [...chat('marlow'), 'chat-settings-button', 'chat-settings-held', find('held-filters')],
  'chat rules': [theatre('pax'), 'composer-closed', 'chat-rules-accept', find('composer-input')],
  'message menu': [
    ...chat('marlow'),
    say('marlow'),
    see('apples for sale'),
    hold('chat-message', 'chat-message-menu'),
    'Pin message',
    see('Message pinned'),
  ],
  'message effects': [
    ...chat('orla'),
    ...EFFECTS.flatMap((effect) => [
      control('chat-effect', { channel: 'orla', effect, text: effect }),
      see(effect),
    ]),
    find('chat-message-effect'),
  ],
  callout: [
    theatre('orla'),
    listensTo('user-private-callouts'),
    control('callout', { sample: 'chat' }),
    hear(', button'),
    'generic-callout-close',
    find('chat-inlineprivatecallout-line'),
  ],
  'held message': [
    ...chat('marlow'),
    listensTo('vodeder-queue'),
    control('play', { event: 'message-held', channel: 'marlow' }),
    drag('chat-vodeder-line', 0),
    'chat-vodeder-line',
    find('vodeder-queue-row'),
  ],
  'mod logs': [
    ...chat('marlow'),
    say('marlow'),
    see('apples for sale'),
    'chat-message-name',
    'mod-logs-section-actions',
    find('mod-logs-actions-empty'),
    'mod-logs-tabs-messages',
    find('mod-logs-message-line'),
    'mod-logs-tabs-comments',
    find('mod-logs-composer'),
  ],
  'unban request': [
    theatre('captain_mundane'),
    'Request Unban',
    type('unban-request-form-reason', 'Sorry'),
    'Submit',
    find('Undo'),
  ],
  'phone verification': [...chat('switchboard_sam'), 'chat-mode-tray-header', find('chat-restriction')],
});

import { expect, it, vi } from 'vitest';
import type * as Session from '../../app/session/auth-session';
import { type Phone, withPhones } from './phone';
import {
  chat,
  control,
  find,
  hold,
  type Step,
  say,
  see,
  setFlags,
  start,
  takeStep,
  theatre,
  type,
  withControls,
} from './walks/steps';

const phones = withPhones();

const CLIP = 'the-apple-incident-90051';
const CLIPS = start('VexoraRNFeed', { tab: 'clips', clipSlug: CLIP });
const FOLLOWING = start('VexoraRNFeed', { tab: 'following' });
const PROFILE = start('VexoraRNChannelProfile', { login: 'sable' });
const WRITTEN = [...chat('marlow'), say('marlow'), see('apples for sale')];
const SETTINGS = [...chat('marlow'), 'chat-settings-button', find('chat-settings')];

/** The video of a running stream gets longer between the requests of the two phones. */
const VIDEO_LENGTH = /^\d+(:\d\d)+$/;

interface Place {
  /** "me" moderates marlow, and follows and subscribes to sable. */
  login?: string;
  open: Step[];
  /** How somebody who never was signed in gets to what is left of it, if that isn't the same way. */
  openSignedOut?: Step[];
}

/** Where much depends on the viewer. A new personal screen or sheet is a new row. */
const PLACES: Record<string, Place> = {
  'chat settings': { open: SETTINGS },
  'held messages': {
    open: [...SETTINGS, 'chat-settings-held', find('held-filters')],
    openSignedOut: SETTINGS,
  },
  'the menu of a message': {
    open: [...WRITTEN, hold('chat-message', 'chat-message-menu')],
    openSignedOut: WRITTEN,
  },
  "a chatter's log": {
    open: [...WRITTEN, 'chat-message-name', 'mod-logs-section-actions', find('mod-logs-actions-empty')],
    openSignedOut: WRITTEN,
  },
  'a stake in a prediction': {
    open: [
      control('perform', { scene: 'prediction', channel: 'orla', seconds: 600, outcomes: 3 }),
      ...chat('orla'),
      'highlight-community-prediction-open',
      'prediction-custom-0',
      type('prediction-amount', '200'),
      'prediction-amount-submit',
      'Cast Prediction',
      see('200 spent'),
      see('You predicted'),
    ],
    openSignedOut: [...chat('orla'), find('highlight-community-prediction')],
  },
  'the drops of a stream': {
    open: [
      control('drops', { channel: 'orla', campaigns: ['watch'] }),
      theatre('orla'),
      withControls('player-controls-more'),
      'theatre-more-drops',
      find('drops-panel'),
    ],
    openSignedOut: [theatre('orla')],
  },
  Following: { open: [FOLLOWING, find('following-mod-marlow')], openSignedOut: [FOLLOWING] },
  'a profile': { open: [PROFILE, find('Following Sable')], openSignedOut: [PROFILE] },
  "the viewer's profile": {
    login: 'orla',
    open: [
      start('VexoraRNChannelProfile', { presentation: 'tab-root' }),
      find('channel-profile-stream-manager-button'),
    ],
    openSignedOut: [start('VexoraRNChannelProfile', { presentation: 'tab-root' })],
  },
  'the recap editor': {
    login: 'orla',
    open: [
      control('recaps', {}),
      start('VexoraRNRecapsCuration', { channelID: '900' }),
      find('recaps-curation-remove-clip'),
    ],
    openSignedOut: [start('VexoraRNRecapsCuration', { channelID: '900' })],
  },
  "a clip's comments": {
    open: [
      setFlags({ 'pemmaro-clip-comments': true }),
      CLIPS,
      `feed-clip-comments-${CLIP}`,
      type('clip-comments-input', 'a private thought'),
    ],
    openSignedOut: [CLIPS],
  },
};

async function open(phone: Phone, steps: Step[]): Promise<void> {
  for (const step of steps) await takeStep(step, phone, phones.service);
  await phone.settle();
}

/** Returns the phone's session, which it makes for its first surface. */
function watchSession(phone: Phone): () => Session.AuthSession {
  const { AuthSession } = phone.modules.load<typeof Session>('app/session/auth-session.ts');
  const restore = vi.spyOn(AuthSession.prototype, 'restore');
  return () => restore.mock.contexts[0] as Session.AuthSession;
}

it.each(Object.entries(PLACES))('leaves nothing of a former viewer in %s', async (_, place) => {
  const { login = 'me', open: steps, openSignedOut = steps } = place;
  const [used, fresh] = [phones.boot({ token: `${login}-token` }), phones.boot()];
  const [usedSession, freshSession] = [watchSession(used), watchSession(fresh)];
  await open(used, steps);
  const former = used.contents();
  const expectNothingLeft = async () => {
    await used.settle();
    await used.until(() => {
      const own = fresh.contents();
      const left = [...used.contents()].filter((shown) => former.has(shown) && !own.has(shown));
      expect(left.filter((shown) => !VIDEO_LENGTH.test(shown))).toEqual([]);
    });
  };

  used.run(() => usedSession().dropRefusedToken(`${login}-token`));
  await open(fresh, openSignedOut);
  await expectNothingLeft();
  used.run(() => usedSession().setToken('ben-token'));
  fresh.run(() => freshSession().setToken('ben-token'));
  await fresh.settle();
  await expectNothingLeft();
});

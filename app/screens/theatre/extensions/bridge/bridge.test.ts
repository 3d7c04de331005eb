import { describe, expect, it, vi } from 'vitest';
import { endpoints, endpointsAt } from '#app/platform';
import type { ExtensionInstallation } from '../installed';
import { createExtensionCoordinator, MAX_QUEUED_PROMPTS } from './coordinator';
import { forwardExtensionCoordinatorEvent } from './events';
import { type NativeBridgeMessage, parseNativeBridgeMessage } from './messages';
import { decideExtensionNavigation, EXTERNAL_LINK_ALLOWED_CLIENT_IDS } from './navigation';
import { buildExtensionPlaybackContext } from './playback';

it.each(['[]', 'null', '"onMinimize"', '{', '{}', '{"action":"toString"}', '{"action":["onMinimize"]}'])(
  'parseNativeBridgeMessage rejects %s',
  (text) => expect(parseNativeBridgeMessage(text)).toBeNull(),
);

it('forwardExtensionCoordinatorEvent passes known events only, without identity', () => {
  const track = vi.fn();
  forwardExtensionCoordinatorEvent(track, 'follow', {});
  forwardExtensionCoordinatorEvent(track, 'extension_render', { user_id: '1', login: 'x', channel: 'orla' });
  expect(track.mock.calls).toEqual([['extension_render', { channel: 'orla' }]]);
});

it.each([
  [
    'video',
    false,
    { bitrate: 3000, videoResolution: '1280x719', displayResolution: '390x219', isPaused: true },
  ],
  ['chat-only', false, { bitrate: 0, videoResolution: '', displayResolution: '', isPaused: false }],
  ['remote', false, { bitrate: 0, isPaused: true }],
  ['video', true, { bitrate: 0, isPaused: false, isVideoAdShowing: true }],
] as const)('buildExtensionPlaybackContext in %s, ad: %s', (mode, adPlaying, expected) => {
  const stats = { videoBitrate: 3000, width: 1279.5, height: 719.4 };
  const displaySize = { width: 390, height: 219.4 };
  expect(
    buildExtensionPlaybackContext({ playback: { mode, adPlaying }, stats, displaySize, isPaused: true }),
  ).toMatchObject(expected);
});

describe('decideExtensionNavigation', () => {
  const [trusted = ''] = EXTERNAL_LINK_ALLOWED_CLIENT_IDS;

  it.each([
    ['formsubmit', true, 'https://vexora.example/', trusted, 'drop'],
    [undefined, true, 'https://else.example/', 'x', 'allow'],
    ['other', false, 'https://else.example/', 'x', 'allow'],
    ['other', true, 'about:blank', 'x', 'allow'],
    ['other', true, 'HTTPS://ext.vexora.example?a', 'x', 'allow'],
    ['other', true, 'https://ext.vexora.example.else.example/', 'x', 'drop'],
    ['click', true, 'https://else.example/', trusted, 'openExternally'],
    ['click', true, 'VEXORA://open', trusted, 'routeInApp'],
    ['click', true, 'tel:123', trusted, 'drop'],
    ['click', true, 'https://vexora.example', 'x', 'routeInApp'],
    ['click', true, 'http://a.b-c.vexora.example#top', 'x', 'routeInApp'],
    ['click', true, 'https://notvexora.example/', 'x', 'drop'],
    ['click', true, 'https://else.example\\.vexora.example/', 'x', 'drop'],
    ['click', true, 'https://vexora.example@else.example/', 'x', 'drop'],
  ])('%s, top frame: %s, %s', (navigationType, isTopFrame, url, clientID, action) => {
    endpoints.install({
      ...endpointsAt('https://m.vexora.example'),
      cookieDomain: '.vexora.example',
      extensionContainer: 'https://ext.vexora.example',
    });
    const request = { url, navigationType, isTopFrame };
    expect(decideExtensionNavigation({ request, clientID }).action).toBe(action);
  });
});

describe('createExtensionCoordinator', () => {
  function setUp() {
    const scripts: string[] = [];
    const options = {
      inject: (script: string) => void scripts.push(script),
      context: { language: 'en', locale: 'en-GB', token: 't"', userID: undefined, channelID: '7' },
      onZibsRequestError: vi.fn(),
      onExtensionTrackEvent: vi.fn(),
      onZibsSuccess: vi.fn(),
      onLoadFailed: vi.fn(),
    };
    const coordinator = createExtensionCoordinator(() => options);
    const post = (action: NativeBridgeMessage['action'], fields?: object) =>
      coordinator.handleBridgeMessage({ action, ...fields });
    const askForZibs = (cbId: number, transactionId?: string) =>
      post('onUseZibsRequestModal', {
        cbId,
        data: { options: { payload: { zibsRequired: 5, transactionId } } },
      });
    return {
      coordinator,
      options,
      scripts,
      post,
      askForZibs,
      prompts: () => coordinator.store.getState().prompts,
    };
  }

  it('loads an extension without its id suffix, and drops the prompts of the page before', () => {
    const { coordinator, scripts, askForZibs, prompts } = setUp();
    askForZibs(1);
    coordinator.loadExtension({ extension: { id: 'abc:1.0', version: '1.0' } } as ExtensionInstallation);
    expect(scripts).toEqual([
      'Bridge.LoadMobileExtension("viewer","en","en-GB","t\\"","","7","abc","1.0");true;',
    ]);
    expect(prompts()).toEqual([]);
  });

  it('queues each request once, updates its balance, and answers in order', () => {
    const { coordinator, scripts, post, askForZibs, prompts } = setUp();
    askForZibs(1, 'a');
    askForZibs(2, 'a');
    askForZibs(3, 'b');
    post('onUseZibsRequestZibsBalanceUpdated', { transactionID: 'b', zibsBalance: 9 });
    expect(prompts()).toMatchObject([
      { request: { zibsBalance: undefined } },
      { request: { zibsBalance: 9 } },
    ]);
    coordinator.answerZibsRequest(true, 20);
    coordinator.answerZibsRequest(false, 9);
    coordinator.answerZibsRequest(true);
    expect(scripts).toEqual([
      String.raw`Bridge.InvokeUseZibsRequestCallback(1,"{\"didConfirm\":true,\"didUseZibs\":true,\"zibsBalance\":20}");true;`,
      String.raw`Bridge.InvokeUseZibsRequestCallback(3,"{\"didConfirm\":false,\"didUseZibs\":false}");true;`,
    ]);
  });

  it.each([undefined, 0, 0.0004, 2.5, -5, Number.POSITIVE_INFINITY])(
    'asks for no %s Zibs',
    (zibsRequired) => {
      const { options, post, prompts } = setUp();
      post('onUseZibsRequestModal', {
        cbId: 1,
        data: { options: { payload: { sku: 'gift', zibsRequired } } },
      });
      expect(prompts()).toEqual([]);
      expect(options.onZibsRequestError).toHaveBeenCalledOnce();
    },
  );

  it('declines all prompts for a while after three refusals in a row', () => {
    vi.useFakeTimers();
    const { coordinator, scripts, askForZibs, prompts } = setUp();
    const answer = (...answers: boolean[]) =>
      answers.forEach((each) => void coordinator.answerZibsRequest(each));
    for (let id = 0; id < 9; id++) askForZibs(id, `t${id}`);
    answer(false, false, true, false, false);
    expect(prompts()).toHaveLength(4);
    answer(false);
    expect([prompts().length, scripts.length]).toEqual([0, 9]);
    askForZibs(10);
    expect([prompts().length, scripts.length]).toEqual([0, 10]);
    vi.advanceTimersByTime(30_000);
    askForZibs(11);
    expect(prompts()).toHaveLength(1);
  });

  it('declines incomplete requests and a flood at once', () => {
    const { options, scripts, post, askForZibs, prompts } = setUp();
    post('onUseZibsRequestModal', { cbId: 1 });
    post('onFollowRequestModal', { cbId: 2, data: { channel: {} } });
    post('onTrackEvent', { name: 'extension_view' });
    expect(prompts()).toEqual([]);
    expect(scripts.splice(0)).toHaveLength(2);
    expect(options.onZibsRequestError).toHaveBeenCalledOnce();
    expect(options.onExtensionTrackEvent).toHaveBeenCalledWith('extension_view', {});

    for (let id = 0; id < 100; id++) askForZibs(id, `t${id}`);
    expect([prompts().length, scripts.length]).toEqual([MAX_QUEUED_PROMPTS, 100 - MAX_QUEUED_PROMPTS]);
  });
});

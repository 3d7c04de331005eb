import { expect, it } from 'vitest';
import {
  resolveLandscapeTrayHeight,
  resolvePickerLandscapeCompactHeight,
  resolvePortraitTrayHeight,
  resolveStageReflow,
} from '#app/components/trays';
import type { TheatreLayoutMode } from '#app/theatre-session';
import {
  nextChatMode,
  DEFAULT_CYCLEABLE_CHAT_MODES as PHONE,
  resolveEnabledCycleModes,
  resolveStageMode,
  TABLET_CYCLEABLE_CHAT_MODES as TABLET,
  toggleEnabledChatMode,
} from './chat-modes';
import { createMetadataStateStore } from './metadata-visibility';
import { landscapePillarbox } from './pillarbox';

it.each([
  [nextChatMode('no-chat'), 'column-chat'],
  // The temporary column continues from the mode it replaces.
  [nextChatMode('temp-column-chat', PHONE, 'one-chat'), 'no-chat'],
  [nextChatMode('temp-column-chat'), 'column-chat'],
  [nextChatMode('one-chat', TABLET), 'column-chat'],
  [nextChatMode('one-chat', ['column-chat']), 'one-chat'],
  [resolveEnabledCycleModes(['one-chat']), PHONE],
  [resolveEnabledCycleModes(['no-chat', 'column-chat']), ['column-chat', 'no-chat']],
  [toggleEnabledChatMode(['no-chat', 'column-chat'], 'one-chat'), PHONE],
  [toggleEnabledChatMode(['column-chat', 'no-chat'], 'no-chat'), ['column-chat', 'one-chat']],
  [toggleEnabledChatMode(TABLET, 'no-chat', TABLET), TABLET],
])('nextChatMode and toggleEnabledChatMode: case %#', (answer, expected) => expect(answer).toEqual(expected));

it.each<
  [TheatreLayoutMode, { viewportPortrait?: boolean; isLive?: boolean; hasVideoPlayback?: boolean }, string]
>([
  ['landscape-one-chat', { viewportPortrait: true }, 'portrait'],
  ['landscape-one-chat', {}, 'landscape-one-chat'],
  ['landscape-one-chat', { isLive: false }, 'landscape-no-chat'],
  ['landscape-one-chat', { isLive: false, hasVideoPlayback: false }, 'landscape-column-chat'],
  ['landscape-no-chat', { hasVideoPlayback: false }, 'landscape-column-chat'],
  // A wide window on an upright screen.
  ['portrait', { hasVideoPlayback: false }, 'portrait'],
])('resolveStageMode: %s with %j is %s', (layoutMode, facts, expected) => {
  expect(resolveStageMode({ layoutMode, viewportPortrait: false, isLive: true, ...facts })).toBe(expected);
});

it('resolvePortraitTrayHeight is the height of the keyboard, within bounds', () => {
  const portrait = [[800], [1000], [800, 300], [800, 150], [800, 600], [800, -1], [800, Number.NaN]] as const;
  expect(portrait.map(([height, keyboard]) => resolvePortraitTrayHeight(height, keyboard))).toEqual([
    320, 350, 300, 210, 480, 320, 320,
  ]);
  expect([360, 500].map(resolveLandscapeTrayHeight)).toEqual([180, 210]);
  expect([400, 600].map(resolvePickerLandscapeCompactHeight)).toEqual([240, 280]);
});

it('createMetadataStateStore shows the metadata with the controls, and always under a portrait video', () => {
  const store = createMetadataStateStore({ isPortrait: true, controlsVisible: false }, false);
  const heard: string[] = [];
  store.subscribe(() => heard.push(store.getState()));
  store.setInputs({ isPortrait: true, controlsVisible: true });
  store.setInputs({ isPortrait: false, controlsVisible: false });
  store.setInputs({ isPortrait: false, controlsVisible: true });
  store.setMiniOrPiP(true);
  expect(heard).toEqual(['hidden', 'shown', 'hidden']);
});

it('landscapePillarbox is the bar beside a 16:9 video, and never negative', () => {
  expect([landscapePillarbox(400, 180), landscapePillarbox(300, 180)]).toEqual([40, 0]);
});

it.each([
  [{}, { trayHeight: 180, bannerInset: 106, playerInset: 286, keyboardInset: 0 }],
  [{ isPickerTray: true }, { trayHeight: 216 }],
  [{ isTrayOpeningBehindKeyboard: false }, { trayHeight: 0, playerInset: 106 }],
  [{ isLandscape: false }, { trayHeight: 0, bannerInset: 138 }],
])('resolveStageReflow: a tray and both banners, with %j', (change, expected) => {
  const reflow = resolveStageReflow({
    isLandscape: true,
    isLowerTrayActive: false,
    isTrayOpeningBehindKeyboard: true,
    isWelcomeBannerShowing: true,
    isNimboUpsellShowing: true,
    keyboardInset: -5,
    viewportHeight: 360,
    ...change,
  });
  expect(reflow).toMatchObject(expected);
});

/*
 * Tests how the settings of the native host are turned into the app's own, how the provider runs
 * these migrations and reports that it has settled, and how the store review state counts minutes.
 * Each test begins with an empty memory store, or installs one with stored texts of its own. The
 * provider tests compare what a component sees during rendering with the texts that ended up in
 * `store`.
 */
import { act, render } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { keyValueStore } from '#app/platform';
import {
  createMemoryStorageAdapter,
  getStorageValue,
  hydrateStorageAhead,
  type StorageAdapter,
  whenStorageHydrated,
} from '#app/storage';
import {
  getStoreReviewState,
  MIGRATIONS,
  markReviewRequested,
  NativeSettingsMigrationProvider,
  parseNativeUserSettings,
  playerModePreference,
  preferredVideoQuality,
  recordQualifyingMinute,
  resetNativeSettingsMigration,
  storeReviewState,
  useNativeSettingsMigrationSettled,
} from '.';

let store: StorageAdapter;
/**
 * The values are serialized texts, as the app would have stored them. `store` keeps the adapter
 * within reach, so that tests can read back what was written.
 */
const install = (stored: Record<string, string> = {}) => {
  store = createMemoryStorageAdapter(stored);
  keyValueStore.install(store);
};
/**
 * A timer fires only after the promise callbacks already queued, and those that they queue in
 * turn.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => install());

const resolve = (version: number, settings: object) =>
  MIGRATIONS.find((migration) => migration.version === version)?.resolve({ ...settings });

/**
 * `more` comes last, so that a case can break or add a field.
 */
const emote = (id: string, more: object = {}) => ({ id, token: id.toUpperCase(), uses: 1, ...more });

// An undefined result means that there is nothing to carry over. In migration 8, one valid emote
// without `lastUpdatedAt` makes the list order count for all: of a and b, the first gets 2 and the
// second 1, and the 9 is dropped. Only when no valid emote lacks the time is it kept. Migration 7
// limits 130 per cent to 100.
it.each<[version: number, settings: object, value: unknown]>([
  [1, { preferredPlaybackMode: 'audio-only' }, { live: 'audio-only' }],
  [1, { preferredPlaybackMode: 'casting' }, undefined],
  [3, { landscapeChatMode: 'hidden' }, 'no-chat'],
  [3, { landscapeChatMode: 'column-chat' }, undefined],
  [4, { chatSwitchingShortcut: { noChat: true, columnChat: true } }, ['column-chat', 'no-chat']],
  [4, { chatSwitchingShortcut: { oneChat: true } }, undefined],
  [5, { chatOverlay: { opacity: 'seventy' } }, 'seventy'],
  [6, { chatOverlay: { isOnLeftSide: false } }, true],
  [6, { chatOverlay: null }, undefined],
  [
    7,
    { chatOverlay: { verticalPercent: 130 } },
    { x: -1, y: -1, wasAtBottom: false, verticalPreset: null, verticalPercent: 100 },
  ],
  [7, { chatOverlay: { verticalPercent: '5' } }, undefined],
  [
    8,
    {
      emoteHistory: [
        emote('a', { lastUpdatedAt: 9 }),
        null,
        emote(''),
        emote('b'),
        emote('c', { uses: 'x' }),
      ],
    },
    { a: emote('a', { lastUpdatedAt: 2 }), b: emote('b', { lastUpdatedAt: 1 }) },
  ],
  [8, { emoteHistory: [emote('a', { lastUpdatedAt: 9 })] }, { a: emote('a', { lastUpdatedAt: 9 }) }],
  [8, { emoteHistory: [] }, undefined],
  [
    9,
    { chatFilterSettings: { chatFiltersEnabled: false, filterProfanity: true } },
    { enabled: false, categories: { P: true } },
  ],
  [10, { defaultVideoQuality: '' }, undefined],
  [11, { backgroundAudio: 'headphones' }, 'headphones'],
])('migration %i turns %j into %j', (version, settings, value) => {
  expect(resolve(version, settings)).toEqual(value);
});

it.each([
  ['"video"', { live: 'video' }],
  ['{"live":"casting","vod":"chat-only","more":1}', { vod: 'chat-only' }],
  ['null', {}],
  ['{', {}],
])('playerModePreference reads %s as %j, also ahead of its first use', async (text, expected) => {
  install({ playerModePreference: text });
  hydrateStorageAhead();
  // Reading ahead must go through the key's own `deserialize` too: a bare "video" becomes the live
  // mode, and an unknown mode is dropped without losing the valid one beside it.
  expect(await whenStorageHydrated(playerModePreference)).toEqual(expected);
});

it('parseNativeUserSettings returns null for anything but a JSON object', () => {
  // The last two are valid JSON, but not objects.
  expect([undefined, '', '{', 'null', '7'].map(parseNativeUserSettings)).toEqual(Array(5).fill(null));
});

const SETTINGS = JSON.stringify({
  defaultVideoQuality: '720p60',
  pipAutoPopout: false,
  preferredPlaybackMode: 'video',
});

function renderProvider(nativeUserSettings?: string) {
  // One entry for each render of `Reader`, in order, so that states in between can be checked as
  // well.
  const seen: [isSettled: boolean, quality: string | null][] = [];
  function Reader() {
    seen.push([useNativeSettingsMigrationSettled(), getStorageValue(preferredVideoQuality)]);
    return null;
  }
  render(
    <NativeSettingsMigrationProvider nativeUserSettings={nativeUserSettings}>
      <Reader />
    </NativeSettingsMigrationProvider>,
  );
  return seen;
}

it('NativeSettingsMigrationProvider migrates once, and has settled only when the settings are in place', async () => {
  // Migrations 1 to 5 count as done, so the old playback mode, which migration 1 handles, must not
  // be carried over.
  install({ nativeSettingsMigrationVersion: '5' });
  const seen = renderProvider(SETTINGS);
  await act(settle);
  expect([seen[0], seen.at(-1)]).toEqual([
    [false, null],
    [true, '720p60'],
  ]);
  // No render in between may claim to have settled while the quality is still missing.
  expect(seen).not.toContainEqual([true, null]);
  const names = ['nativeSettingsMigrationVersion', 'pipAutoPopout', 'playerModePreference'];
  expect(await Promise.all(names.map(store.getItem))).toEqual(['12', 'false', null]);

  // After the reset the migrations run again from the first, so this time the playback mode is
  // stored as well.
  await act(async () => resetNativeSettingsMigration());
  await act(settle);
  expect(await Promise.all(names.map(store.getItem))).toEqual(['12', 'false', '{"live":"video"}']);
});

it('NativeSettingsMigrationProvider settles at once without old settings, and waits for them next time', async () => {
  const seen = renderProvider('{');
  await act(settle);
  // The first render has already settled. No version is stored, so the migrations can still run at
  // a later start that does bring settings.
  expect([seen[0]?.[0], await store.getItem('nativeSettingsMigrationVersion')]).toEqual([true, null]);
});

it('recordQualifyingMinute adds the minutes watched before the stored count was known', async () => {
  install({ storeReviewState: '{"minutesWatched":7,"lastRequestedBuild":"1","lastDismissedAtMs":null}' });
  // Comes before the stored state is known and leaves no trace in it: the build and the empty
  // dismissal time below are the stored ones.
  markReviewRequested({ nowMs: 5 });
  for (let minute = 0; minute < 3; minute++) recordQualifyingMinute();
  await whenStorageHydrated(storeReviewState);
  recordQualifyingMinute();
  // 7 stored minutes, 3 from before the state was read and 1 after it make 11.
  expect(getStoreReviewState()).toEqual({
    minutesWatched: 11,
    lastRequestedBuild: '1',
    lastDismissedAtMs: null,
  });
  // With the state known, the same call now takes effect: it sets the time and clears the build,
  // but keeps the minutes.
  markReviewRequested({ nowMs: 9 });
  expect(getStoreReviewState()).toEqual({
    minutesWatched: 11,
    lastRequestedBuild: null,
    lastDismissedAtMs: 9,
  });
});

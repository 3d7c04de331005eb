/*
 * Checks when a stream preload is cancelled or never started, with the player's preloader module
 * mocked so that its calls can be counted.
 */
import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { cancelPreload, preloadSource } from '#app/player';
import { playerModePreference } from '#app/settings';
import { setStorageValue } from '#app/storage';
import { createTestPlatform, TestProviders } from '#test/kit';
import type { StreamContent } from '../model';
import { useNextCardPreload, warmTheatre } from './stream-preload';

vi.mock('../../../player/host/preloader');

const ORLA = {
  broadcaster: { login: 'orla' },
  playbackAccessToken: { value: '{}', signature: 'sig' },
} as StreamContent;

it('useNextCardPreload cancels the preload when the feed is covered, unless a theatre is about to adopt it', () => {
  const { rerender } = renderHook(
    (feedVisible: boolean) => useNextCardPreload(null, { freeScrollActive: true, feedVisible }),
    { initialProps: true, wrapper: TestProviders },
  );
  // Marks a channel as opening, so covering the feed next must leave the preload alone.
  warmTheatre(ORLA, createTestPlatform().platform);
  rerender(false);
  expect(cancelPreload).not.toHaveBeenCalled();

  // Showing the feed again clears that mark, so the second cover cancels, and does so once.
  rerender(true);
  rerender(false);
  expect(cancelPreload).toHaveBeenCalledOnce();
});

it('warmTheatre loads no video for a theatre that will show chat alone', () => {
  const { platform } = createTestPlatform();
  // Drops the calls that the earlier test left on the shared mock; the counts below start from
  // zero.
  vi.mocked(preloadSource).mockClear();
  setStorageValue(playerModePreference, { live: 'chat-only' });
  warmTheatre(ORLA, platform);
  expect(preloadSource).not.toHaveBeenCalled();
  setStorageValue(playerModePreference, { live: 'audio-only' });
  warmTheatre(ORLA, platform);
  expect(preloadSource).toHaveBeenCalledOnce();
});

import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { PlatformProvider } from '#app/platform';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { createTestPlatform } from '#test/kit';
import { useShoutoutNoticeAdmission } from './shoutout-admission';

afterEach(() => void vi.restoreAllMocks());

it.each([
  { viewers: undefined, cap: undefined, draw: 0.99, isAdmitted: true },
  { viewers: 100_000, cap: undefined, draw: 0.99, isAdmitted: true },
  { viewers: 200_000, cap: undefined, draw: 0.49, isAdmitted: true },
  { viewers: 200_000, cap: undefined, draw: 0.51, isAdmitted: false },
  { viewers: undefined, cap: 5000, draw: 0.51, isAdmitted: false },
])('useShoutoutNoticeAdmission uses the latest viewer count: %j', ({ viewers, cap, draw, isAdmitted }) => {
  const { platform } = createTestPlatform({ flags: { 'Android-Shoutouts-Ccv-Cap': cap } });
  const { result } = renderHook(
    () => ({ admit: useShoutoutNoticeAdmission(), theatre: useTheatreStoreApi() }),
    {
      wrapper: ({ children }) => (
        <PlatformProvider services={platform}>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </PlatformProvider>
      ),
    },
  );
  const { admit, theatre } = result.current;
  const { viewCount, setViewCount } = theatre.getState();
  if (viewers) act(() => setViewCount({ ...viewCount, viewers }));
  vi.spyOn(Math, 'random').mockReturnValue(draw);
  expect(admit()).toBe(isAdmitted);
});

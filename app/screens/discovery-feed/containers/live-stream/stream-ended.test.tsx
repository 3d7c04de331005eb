import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { videoPlayback } from '#app/pubsub';
import { createTestPush, renderHookWithProviders } from '#test/kit';
import { useCardStreamEnded } from './stream-ended';

it('useCardStreamEnded tries a stream again whose video wasn’t there when it began', async () => {
  vi.useFakeTimers();
  const push = createTestPush();
  const card = { channelId: '1', login: 'orla', externalEnded: false };
  const { result } = renderHookWithProviders(() => useCardStreamEnded(card), { push: push.client });
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  for (const type of ['stream-down', 'stream-up']) act(() => push.send(videoPlayback('1'), { type }));
  await pass(5000);
  expect(result.current.isStreamEnded).toBe(false);
  act(() => result.current.setPlayerOffline(true));
  expect(result.current.isStreamEnded).toBe(true);
  await pass(5000);
  expect(result.current.isStreamEnded).toBe(false);
});

import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop, REGISTERED_MS } from '#app/platform';
import { CHANNEL, OTHER_CHANNEL, TestProviders, VIEWER } from '#test/kit';
import { useClipping } from '.';

it('useClipping: a refusal stops only the channel that it is about, and is checked again at a press', async () => {
  const openClipPage = vi.fn();
  const refusing = new Set([CHANNEL.id]);
  const CanCreateClip = ({ broadcasterID }: { broadcasterID: string }) => ({
    canCreateClip: {
      isAllowed: !refusing.has(broadcasterID),
      errorCode: null,
      requiredFollowingLengthMinutes: null,
    },
  });
  const { result, rerender } = renderHook(
    (channelId: string) =>
      useClipping({
        channelId,
        isLoggedIn: true,
        viewerId: VIEWER.id,
        isReady: true,
        standing: '',
        requireLogin: noop,
        openClipPage,
      }),
    {
      initialProps: CHANNEL.id,
      wrapper: ({ children }) => <TestProviders graphql={{ CanCreateClip }}>{children}</TestProviders>,
    },
  );
  await waitFor(() => expect(result.current.isRefused).toBe(true));
  rerender(OTHER_CHANNEL.id);
  expect(result.current.isRefused).toBe(false);
  act(() => result.current.handleCreateClip());
  expect(openClipPage).toHaveBeenCalledOnce();

  rerender(CHANNEL.id);
  await waitFor(() => expect(result.current.isRefused).toBe(true));
  refusing.clear();
  act(() => result.current.handleCreateClip());
  await waitFor(() => expect(openClipPage).toHaveBeenCalledTimes(2));
});

it('useClipping: a follow ends a refusal, though the service answers as before for a moment', async () => {
  vi.useFakeTimers();
  let isAllowed = false;
  const CanCreateClip = () => ({
    canCreateClip: { isAllowed, errorCode: null, requiredFollowingLengthMinutes: null },
  });
  const { result, rerender } = renderHook(
    (standing: string) =>
      useClipping({
        channelId: CHANNEL.id,
        isLoggedIn: true,
        viewerId: VIEWER.id,
        isReady: true,
        standing,
        requireLogin: noop,
        openClipPage: noop,
      }),
    {
      initialProps: '',
      wrapper: ({ children }) => <TestProviders graphql={{ CanCreateClip }}>{children}</TestProviders>,
    },
  );
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  await pass(100);
  rerender('followed');
  await pass(100);
  expect(result.current.isRefused).toBe(true);
  isAllowed = true;
  await pass(REGISTERED_MS);
  expect(result.current.isRefused).toBe(false);
});

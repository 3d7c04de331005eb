/*
 * Checks that a pending follow belongs to the viewer who made it, by changing the session under a
 * rendered hook.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PlatformProvider } from '#app/platform';
import { createTestPlatform } from '#test/kit';
import { useChannelFollow } from './channel-follow';

it("useChannelFollow: a viewer's pending follow doesn't show for the next viewer", () => {
  const platformOf = (userId: string) => createTestPlatform({ session: { userId } }).platform;
  let services = platformOf('1');
  const { result, rerender } = renderHook(() => useChannelFollow(false, '9'), {
    wrapper: ({ children }) => <PlatformProvider services={services}>{children}</PlatformProvider>,
  });
  // The promise never settles, so only the change of viewer can end the pending state.
  act(() => result.current.setOptimisticFollowing(true, new Promise(() => {})));
  expect(result.current.isFollowing).toBe(true);
  // The wrapper reads this variable when it renders, so the rerender is needed.
  services = platformOf('2');
  rerender();
  expect(result.current.isFollowing).toBe(false);
});

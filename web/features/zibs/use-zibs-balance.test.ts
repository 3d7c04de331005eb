import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { type PubsubMessage, pageLogger, pagePubsub } from '#web/platform';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useZibsBalance } from '.';

setUpPage();

it('useZibsBalance takes only well-formed balance pushes, and listens to nothing when skipped', async () => {
  const subscribe = vi.spyOn(pagePubsub, 'subscribe').mockReturnValue(() => {});
  const report = vi.spyOn(pageLogger, 'errorAndReport').mockReturnValue();
  const { result, rerender } = renderHook(
    (skip: boolean) => useZibsBalance({ skip, liveUpdates: { userID: '1' } }),
    {
      wrapper: PageProviders,
      initialProps: true,
    },
  );
  expect(subscribe).not.toHaveBeenCalled();
  rerender(false);
  await waitFor(() => expect(result.current.zibsBalance).toBeDefined());

  const push = (message_type: string, data: unknown) =>
    subscribe.mock.lastCall?.[0].onMessage({ type: 'balance_update', message_type, data } as PubsubMessage);
  push('balance_update', { balance: 12 });
  push('other', { balance: 13 });
  push('balance_update', { balance: 'many' });
  await waitFor(() => expect(result.current.zibsBalance).toBe(12));
  expect(report).toHaveBeenCalledOnce();
});

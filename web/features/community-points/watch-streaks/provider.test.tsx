import { renderHook, waitFor } from '@testing-library/react';
import { use } from 'react';
import { expect, it } from 'vitest';
import { watchStreak } from '#app/pubsub/topics';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { WatchStreakContext, WatchStreakProvider } from '.';

const { service, idOf } = setUpPage();

it('WatchStreakProvider shows a lost streak in its own channel only', async () => {
  const { result } = renderHook(() => use(WatchStreakContext.Context), {
    wrapper: ({ children }) => (
      <PageProviders>
        <WatchStreakProvider channelID={idOf('orla')}>{children}</WatchStreakProvider>
      </PageProviders>
    ),
  });
  await waitFor(() => expect(result.current.watchStreakMilestone?.value).toBe('4'));
  await waitFor(() => expect(service().context.listenersSince(watchStreak(idOf('me')))).not.toEqual([]));

  service().control('streak', { channel: 'marlow', event: 'reset' });
  service().control('streak', { channel: 'orla', event: 'milestone' });
  await waitFor(() => expect(result.current.watchStreakMilestone?.value).toBe('5'));
  expect(result.current.hasWatchStreakReset).toBe(false);
  service().control('streak', { channel: 'orla', event: 'reset' });
  await waitFor(() => expect(result.current.hasWatchStreakReset).toBe(true));
});

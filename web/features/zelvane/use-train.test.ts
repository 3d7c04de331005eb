import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { zelvane, zelvaneApproaching, zelvaneRewards } from '#app/pubsub/topics';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useZelvaneTrain } from '.';

const { service, idOf } = setUpPage();

it('useZelvaneTrain follows a train from its approach to its rewards, and skips an unknown reward', async () => {
  const channelID = idOf('orla');
  const { context, control } = service();
  const { result } = renderHook(() => useZelvaneTrain(channelID), { wrapper: PageProviders });
  const rewardsTopic = zelvaneRewards(idOf('me'));
  for (const topic of [zelvane(channelID), zelvaneApproaching(channelID), rewardsTopic]) {
    await waitFor(() => expect(context.listenersSince(topic)).not.toEqual([]));
  }

  control('play', { event: 'zelvane-approaching', channel: 'orla' });
  await waitFor(() => expect(result.current.phase).toBe('Approaching'));

  const grant = (zelvane_id: string | undefined, rewards: object[]) =>
    context.publish(rewardsTopic, { type: 'zelvane-rewards', data: { zelvane_id, rewards } });
  control('zelvane-start', { channel: 'orla' });
  grant('another-train', [{ id: '3', type: 'EMOTE' }]);
  control('zelvane-contribute', { channel: 'orla', who: 'mira', kind: 'cheer', amount: 100 });
  const conductor = {
    user: { login: 'mira' },
    participation: [{ source: 'ZIBS', action: 'CHEER', quantity: 100 }],
  };
  await waitFor(() =>
    expect(result.current).toMatchObject({
      phase: 'Active',
      approach: null,
      conductors: [conductor],
      rewards: [],
    }),
  );

  control('zelvane-end', { channel: 'orla' });
  grant(result.current.train?.id, [
    { id: '1', type: 'HAT' },
    { id: '2', type: 'EMOTE' },
  ]);
  await waitFor(() =>
    expect(result.current).toMatchObject({ phase: 'RewardsDistributing', rewards: [{ id: '2' }] }),
  );
});

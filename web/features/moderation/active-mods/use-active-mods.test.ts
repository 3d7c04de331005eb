/*
 * Runs `useActiveMods` against the test service through one sequence: first page, local add,
 * second page, local removal. Each step builds on the cached list that the step before it left.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { useActiveMods } from '.';

const { service, idOf } = setUpPage();

it('useActiveMods edits the cached list, and joins the next page without repeats', async () => {
  service().control('fill-moderators', { channel: 'marlow' });
  // Taken from the service's own room, so the expected length follows the number of moderators
  // that were filled in.
  const total = service().context.world.roomOf(idOf('marlow')).moderators.size;
  // One moderator's badges must not cost the list.
  const path = 'user.mods.edges.0.node.displayBadges';
  service().control('next-answer', { operation: 'PortalActiveMods', path, error: 'timeout', times: 9 });
  const { result } = renderHook(() => useActiveMods({ channelLogin: 'marlow' }), { wrapper: PageProviders });
  await waitFor(() => expect(result.current.mods).toHaveLength(20));

  // The display name differs from the login, so the login is expected in brackets behind it.
  act(() => result.current.addMod({ id: idOf('bridge_usher'), login: 'bridge_usher', displayName: '橋' }));
  await waitFor(() => expect(result.current.activeMods[0]?.displayName).toBe('橋 (bridge_usher)'));
  expect(result.current.loading).toBe(false);

  await act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.hasNextPage).toBe(false));
  // The added user is among the room's moderators already, so the edge in front and the fetched
  // one must count once.
  expect(result.current.mods).toHaveLength(total);

  act(() => result.current.removeMod(idOf('me')));
  await waitFor(() => expect(result.current.mods).toHaveLength(total - 1));
  expect(result.current.mods.map(({ login }) => login)).not.toContain('me');
});

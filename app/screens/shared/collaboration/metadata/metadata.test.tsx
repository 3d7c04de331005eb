import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { TheatreStoreProvider } from '#app/theatre-session';
import { renderHookWithProviders, renderWithProviders } from '#test/kit';
import type { WorldUser } from '../../../../../service/world';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { type Collaborator, useCollaboratorList } from '../guests';
import { CollaborationMetadata, useCollaborationMetadataRow } from '.';
import { useCollabIntroBanner } from './use-intro-banner';

it.each([
  ['A', '', null, ''],
  ['BACDEF', '', 'Live With', 'BCD'],
  ['ABC', 'B', 'Sharing Chat With', 'B'],
  ['ABC', 'BC', 'Live and Sharing Chat With', 'BC'],
])('CollaborationMetadata: members %s, sharing chat "%s"', (members, sharing, label, faces) => {
  const collaborators = [...members].map(
    (name) => ({ id: `guest-${name}`, user: { id: `id-${name}`, displayName: name } }) as Collaborator,
  );
  renderWithProviders(
    <CollaborationMetadata
      channelID="id-A"
      channelDisplayName="A"
      collaborators={collaborators}
      sharedChatParticipantIDs={[...sharing].map((name) => `id-${name}`)}
    />,
  );
  expect(screen.queryByText(/With$/)?.textContent ?? null).toBe(label);
  const avatars = screen.queryAllByLabelText(/profile image/);
  expect(avatars.map(({ textContent }) => textContent).join('')).toBe(faces);
});

it('useCollabIntroBanner: shows each group once, for five seconds or until it ends', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook((groupId: string | null) => useCollabIntroBanner('900', groupId), {
    initialProps: 'x' as string | null,
    wrapper: TheatreStoreProvider,
  });
  const isShownAfter = (ms: number) => {
    act(() => void vi.advanceTimersByTime(ms));
    return result.current;
  };
  expect(isShownAfter(4_000)).toBe(true);
  rerender('y');
  expect([isShownAfter(4_999), isShownAfter(1)]).toEqual([true, false]);
  rerender(null);
  rerender('y');
  expect(result.current).toBe(false);
  rerender('z');
  expect(isShownAfter(1_000)).toBe(true);
  rerender(null);
  expect(result.current).toBe(false);
});

it('useCollaborationMetadataRow: leaves out who was only invited', async () => {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const { id: channelID, collaboration } = world.userByLogin('tamsin') as WorldUser;
  const { collaborators } = collaboration as { collaborators: { status: string }[] };
  expect(collaborators.map(({ status }) => status)).toContain('INVITED');
  const { result } = renderHookWithProviders(
    () => ({
      group: useCollaboratorList(channelID, true),
      row: useCollaborationMetadataRow({ channelID, isLive: true, broadcastID: undefined }),
    }),
    { graphql: client },
  );
  await waitFor(() => expect(result.current.group.collaborators).toHaveLength(5));
  expect(result.current.row.collaborators).toHaveLength(4);
});

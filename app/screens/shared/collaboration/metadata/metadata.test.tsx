import { act, renderHook, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { TheatreStoreProvider } from '#app/theatre-session';
import { renderWithProviders } from '#test/kit';
import type { Collaborator } from '../guests';
import { CollaborationMetadata } from '.';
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

it('useCollabIntroBanner: shows each group once, for five seconds', () => {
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
});

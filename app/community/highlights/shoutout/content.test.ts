import { waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, OTHER_CHANNEL, renderHookWithProviders } from '#test/kit';
import { useShoutoutContent } from './content';

it('useShoutoutContent: tells the next stream of each shout-out’s moment', async () => {
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  const next = (id: string, startAt: string) => {
    const nextSegment = { __typename: 'ScheduleSegment', id, startAt, title: id, isCancelled: false };
    const segment = { ...nextSegment, endAt: null, hasReminder: false, categories: [] };
    const schedule = { __typename: 'Schedule', id: '1', nextSegment: segment };
    const home = { shelves: { categoryShelf: { edges: [] } } };
    return {
      user: { __typename: 'User', id: '1', channel: { __typename: 'Channel', id: '1', home, schedule } },
    };
  };
  const answer = vi.fn(() => next('Headliner', inHours(3))).mockReturnValueOnce(next('Opening', inHours(1)));
  const { client } = createTestGraphQLClient({ Shoutout_HighlightContentQuery: answer });
  for (const title of ['Opening', 'Headliner']) {
    const card = renderHookWithProviders(() => useShoutoutContent(OTHER_CHANNEL.login), { graphql: client });
    await waitFor(() => expect(card.result.current.nextStream?.title).toBe(title));
    card.unmount();
  }
});

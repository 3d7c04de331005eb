/*
 * Checks what the hook shows between a change of the follows and the answer to the new query. The
 * fake client holds each answer until `respond` is called, which makes that gap observable.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestGraphQLClient, TestProviders } from '#test/kit';
import type { FollowEdge } from '../offline/query';
import { useMissedLiveChannels } from './use-missed-live-channels';

/** The rest of a stream, which this hook doesn't read. */
const REST = Object.fromEntries(
  [
    'viewersCount',
    'collaborationViewersCount',
    'isDualFormat',
    'isEncrypted',
    'width',
    'height',
    'previewImageURL',
    'verticalPreviewImageURL',
    'previewThumbnailProperties',
    'broadcaster',
    'game',
    'freeformTags',
    'costreamDetails',
  ].map((field) => [field, null]),
);

/**
 * Each follow counts as live, with the channel's id reused for its stream. The cast covers the
 * fields left out.
 */
const follows = (...ids: string[]) => ids.map((id) => ({ node: { id, stream: { id } } })) as FollowEdge[];

it('useMissedLiveChannels keeps the shown channels while it asks for other ones', async () => {
  let respond = () => {};
  const { client } = createTestGraphQLClient({
    MwebFollowingMissedLiveChannels: async ({ ids }: { ids: string[] }) => {
      await new Promise<void>((resolve) => {
        // Each request puts its own resolver here, so a call answers the latest one.
        respond = resolve;
      });
      return {
        users: ids.map((id) => ({ __typename: 'User', id, stream: { __typename: 'Stream', id, ...REST } })),
      };
    },
  });
  // The live list is empty, so no follow is left out as already listed.
  const { result, rerender } = renderHook((wholeEdges) => useMissedLiveChannels([], { wholeEdges }), {
    initialProps: follows('1', '2'),
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  const shown = () => result.current.channels.map(({ id }) => id);
  await act(async () => respond());
  await waitFor(() => expect(shown()).toEqual(['1', '2']));

  // "1" has ended, and "3" has gone live.
  rerender(follows('2', '3'));
  // The former answer still holds "1" and "2", but only "2" is among the ids now wanted. "3" has
  // to wait for its answer.
  expect(shown()).toEqual(['2']);
  await act(async () => respond());
  await waitFor(() => expect(shown()).toEqual(['2', '3']));
});

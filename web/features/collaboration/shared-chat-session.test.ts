import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { sharedChatSession } from '#app/pubsub/topics';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useSharedChatSession } from '.';

const { service, idOf } = setUpPage();

it('useSharedChatSession follows a shared chat from its start to its end', async () => {
  const { context, control } = service();
  const { result } = renderHook(() => useSharedChatSession(idOf('orla')), { wrapper: PageProviders });
  await waitFor(() => expect(result.current.sharedChatSession).toBeNull());
  await waitFor(() => expect(context.listenersSince(sharedChatSession(idOf('orla')))).not.toEqual([]));
  control('play', { event: 'shared-chat-start', channel: 'orla' });
  await waitFor(() => expect(result.current.sharedChatSession?.host?.id).toBe(idOf('orla')));
  control('play', { event: 'shared-chat-end', channel: 'orla' });
  await waitFor(() => expect(result.current.sharedChatSession).toBeNull());
});

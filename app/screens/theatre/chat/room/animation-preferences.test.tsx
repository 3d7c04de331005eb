import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setViewerIdentity } from '#app/platform';
import { TheatreStoreProvider, useTheatreSelector } from '#app/theatre-session';
import { createTestGraphQLClient, TestProviders } from '#test/kit';
import { useChatAnimationPreferencesSync } from './animation-preferences';

it("useChatAnimationPreferencesSync: an account's preferences leave the theatre with their viewer", async () => {
  const chatUISettings = {
    __typename: 'ChatUISettings',
    deletedMessageDisplaySetting: null,
    isEmoteAnimationsEnabled: true,
    isGifAnimationsEnabled: true,
    isGifsEnabled: false,
  };
  const { client } = createTestGraphQLClient({
    ChatUISettings: { currentUser: { __typename: 'User', id: '1', chatUISettings } },
  });
  setViewerIdentity({ userId: '1' });
  const { result, rerender } = renderHook(
    ({ userId }: { userId?: string }) => {
      useChatAnimationPreferencesSync(userId);
      return useTheatreSelector((state) => state.chatGifsEnabled);
    },
    {
      initialProps: { userId: '1' } as { userId?: string },
      wrapper: ({ children }) => (
        <TestProviders graphql={client}>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </TestProviders>
      ),
    },
  );
  await waitFor(() => expect(result.current).toBe(false));
  act(() => setViewerIdentity({}));
  rerender({});
  expect(result.current).toBe(true);
  rerender({ userId: '1' });
  await waitFor(() => expect(result.current).toBe(false));
});

import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setViewerIdentity } from '#app/platform';
import { userPreferencesUpdate } from '#app/pubsub';
import { createTestGraphQLClient, createTestPush, OTHER_VIEWER, TestProviders, VIEWER } from '#test/kit';
import { useChatAnimationPreferencesSync, useChatPreferences } from './animation-preferences';

/** Opens a theatre, for a viewer with these settings. `shown` tells whether emotes move, GIFs move, and GIFs show. */
function openTheatre(settings: object) {
  const account = { id: VIEWER.id, settings };
  const push = createTestPush();
  const { client } = createTestGraphQLClient({
    ChatUISettings: () => ({
      currentUser: {
        __typename: 'User',
        id: account.id,
        chatUISettings: {
          __typename: 'ChatUISettings',
          deletedMessageDisplaySetting: null,
          isEmoteAnimationsEnabled: null,
          isGifAnimationsEnabled: null,
          isGifsEnabled: null,
          ...account.settings,
        },
      },
    }),
  });
  const open = (initialProps: { userId?: string }) =>
    renderHook(({ userId }) => useChatAnimationPreferencesSync(userId), {
      initialProps,
      wrapper: ({ children }) => (
        <TestProviders graphql={client} push={push.client}>
          {children}
        </TestProviders>
      ),
    });
  setViewerIdentity({ userId: VIEWER.id });
  const theatre = open({ userId: VIEWER.id });
  return {
    push,
    shown: () => Object.values(useChatPreferences.getState()),
    openAnother: () => open({ userId: account.id }),
    async change(userId?: string, settings = {}) {
      Object.assign(account, { id: userId, settings });
      act(() => setViewerIdentity({ userId }));
      theatre.rerender({ userId });
      await act(() => client.resetStore());
    },
  };
}

it('useChatAnimationPreferencesSync applies the account’s preferences once, then their changes', async () => {
  const { push, shown, openAnother } = openTheatre({ isEmoteAnimationsEnabled: false, isGifsEnabled: false });
  await waitFor(() => expect(shown()).toEqual([false, true, false]));
  act(() =>
    push.send(userPreferencesUpdate(VIEWER.id), {
      type: 'update',
      data: {
        setting_name: 'chat-ui-settings:accessibility:gifs-enabled',
        new_value: true,
        user_id: VIEWER.id,
      },
    }),
  );
  expect(shown()).toEqual([false, true, true]);
  openAnother();
  expect(shown()).toEqual([false, true, true]);
});

it("useChatAnimationPreferencesSync: an account's preferences leave chat with their viewer", async () => {
  const { shown, change } = openTheatre({ isGifsEnabled: false });
  await waitFor(() => expect(shown()).toEqual([true, true, false]));
  await change(undefined);
  expect(shown()).toEqual([true, true, true]);
  await change(OTHER_VIEWER.id, { isEmoteAnimationsEnabled: false });
  await waitFor(() => expect(shown()).toEqual([false, true, true]));
  await change(VIEWER.id, { isGifsEnabled: false });
  await waitFor(() => expect(shown()).toEqual([true, true, false]));
});

import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { TheatreStoreProvider, useTheatreSelector } from '#app/theatre-session';
import { createTestGraphQLClient, createTestPlatform, type GraphQLAnswers, TestProviders } from '#test/kit';
import { useChatAnimationPreferenceWriter } from './animation-preference-writer';
import { CHAT_UI_SETTINGS_QUERY } from './animation-preferences';

async function hideGifs(userId: string | undefined, answers: GraphQLAnswers) {
  const chatUISettings = {
    __typename: 'ChatUISettings',
    deletedMessageDisplaySetting: null,
    isEmoteAnimationsEnabled: true,
    isGifAnimationsEnabled: true,
    isGifsEnabled: true,
  };
  const { client, asked } = createTestGraphQLClient({
    ChatUISettings: { currentUser: { __typename: 'User', id: '1', chatUISettings } },
    ...answers,
  });
  await client.query({ query: CHAT_UI_SETTINGS_QUERY });
  const { platform, errors: reports } = createTestPlatform();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TestProviders graphql={client} platform={platform}>
      <TheatreStoreProvider>{children}</TheatreStoreProvider>
    </TestProviders>
  );
  const { result } = renderHook(
    () => ({
      write: useChatAnimationPreferenceWriter(userId),
      isShown: useTheatreSelector((state) => state.chatGifsEnabled),
    }),
    { wrapper },
  );
  await act(async () => result.current.write({ gifsEnabled: false }));
  const cached = () => client.readQuery({ query: CHAT_UI_SETTINGS_QUERY })?.currentUser?.chatUISettings;
  return { result, sent: asked.slice(1), reports, cached };
}

it('useChatAnimationPreferenceWriter saves only the changed preference, and updates the cache', async () => {
  const { sent, cached } = await hideGifs('1', {
    SetGifsEnabled: { setGifsEnabled: { isGifsEnabled: false } },
  });
  expect(sent).toEqual([{ operationName: 'SetGifsEnabled', variables: { input: { isGifsEnabled: false } } }]);
  await waitFor(() => expect(cached()).toMatchObject({ isGifsEnabled: false, isGifAnimationsEnabled: true }));
});

it('useChatAnimationPreferenceWriter keeps the viewer’s choice when the save fails, and reports it', async () => {
  const { result, reports, cached } = await hideGifs('1', {
    SetGifsEnabled: { errors: [{ message: 'down' }] },
  });
  await waitFor(() => expect(reports).toHaveLength(1));
  expect([result.current.isShown, cached()?.isGifsEnabled]).toEqual([false, true]);
});

it('useChatAnimationPreferenceWriter sends nothing for a viewer who is signed out', async () => {
  const { result, sent } = await hideGifs(undefined, {});
  expect([result.current.isShown, sent]).toEqual([false, []]);
});

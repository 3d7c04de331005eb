import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { type ChatMessageEvent, createChatStore } from '#app/chat';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { noop } from '#app/platform';
import { AuthSession } from '#app/session';
import { ChannelProvider, TheatreStoreProvider } from '#app/theatre-session';
import { createTestPush, renderWithProviders, testChannel } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { ChatViewerCard } from '.';

it('ChatViewerCard offers a reply to a message that has left the transcript', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'noor' });
  await client.query({ query: CURRENT_USER_QUERY });
  const session = new AuthSession();
  session.setToken('token');
  const message = { type: 'chat', id: 'm1', user: 'mira', displayName: 'Mira', body: 'apples', emotes: [] };
  const onReply = vi.fn();
  renderWithProviders(
    <TheatreStoreProvider>
      <ChannelProvider value={testChannel({ viewer: { id: undefined, login: 'noor' } })}>
        <ChatViewerCard
          target={{
            kind: 'viewer',
            login: 'mira',
            messageId: 'm1',
            messageBody: 'apples',
            message: message as unknown as ChatMessageEvent,
            onReply,
          }}
          channelID="900"
          close={noop}
          chatStore={createChatStore('orla')}
          showsModerationActions={false}
          openURL={noop}
        />
      </ChannelProvider>
    </TheatreStoreProvider>,
    { graphql: client, session, push: createTestPush().client },
  );
  fireEvent.click(await screen.findByTestId('chat-viewer-card-message-reply'));
  await waitFor(() => expect(onReply).toHaveBeenCalledWith(expect.objectContaining({ parentMsgId: 'm1' })));
});

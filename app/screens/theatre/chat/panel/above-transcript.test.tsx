import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createStore } from 'zustand';
import { createChatStore } from '#app/chat';
import { resolveThread } from '#app/chat-lines';
import { PinnedMessageBar } from '#app/community/highlights/pinned-chat/bar';
import { payloadFromEvent } from '#app/community/highlights/pinned-chat/model';
import { ChannelProvider, ChatHandleProvider } from '#app/theatre-session';
import { renderWithProviders, testChannel } from '#test/kit';
import { type ChatInputData, ChatInputDataContext } from '../input-data/chat-input-data';
import { type TheatreChatCoordination, TheatreChatCoordinationProvider } from '../room';
import { AboveTranscript } from './above-transcript';

it('AboveTranscript opens the thread of a pinned reply that the transcript no longer holds', () => {
  const parent = { id: 'first', senderDisplayName: 'Orla', body: 'Tea?' };
  const pin = payloadFromEvent(
    {
      pinID: 'p',
      msgID: 'answer',
      msgSenderID: '2',
      senderDisplayName: 'Mira',
      pinnerID: '900',
      pinnerDisplayName: 'Orla',
      body: 'Always',
      sentAtMs: 1000,
      replyParent: parent,
    },
    '900',
  );
  const chat = { chatStore: createChatStore('orla'), viewer: {} } as TheatreChatCoordination;
  const onOpenThread = vi.fn();
  renderWithProviders(
    <ChannelProvider value={testChannel()}>
      <ChatHandleProvider>
        <TheatreChatCoordinationProvider value={chat}>
          <ChatInputDataContext value={createStore(() => ({}) as ChatInputData)}>
            <AboveTranscript onOpenThread={onOpenThread}>
              <PinnedMessageBar pin={pin} expanded />
            </AboveTranscript>
          </ChatInputDataContext>
        </TheatreChatCoordinationProvider>
      </ChatHandleProvider>
    </ChannelProvider>,
  );
  fireEvent.click(screen.getByTestId('pinned-chat-reply'));
  expect(resolveThread([], onOpenThread.mock.calls[0]?.[0])).toMatchObject({
    threadId: 'first',
    highlightMessageId: 'answer',
  });
});

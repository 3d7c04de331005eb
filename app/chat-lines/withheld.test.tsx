import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type ChatEvent, type ChatStore, createChatStore, useChatSelector } from '#app/chat';
import { createScriptedServer, messageOf } from '#app/chat/testing';
import { accessibility, createManualAccessibility } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import {
  ChatLine,
  type ChatLineHost,
  ChatLineHostContext,
  EMPTY_BADGE_REGISTRY,
  messageToReply,
  ReplyParentPreview,
  resolveThread,
  ThreadOverlay,
} from '.';
import { plainTextOf } from './model/read-message';

const SECRET = 'elmstreet';
const SENT = 1_000_000;
const FLAGS = `;vmx-sent-ts=${SENT};flags=0-${SECRET.length - 1}:P.9`;
const ANSWER = [
  'reply-parent-msg-id=m1',
  'reply-parent-user-id=id-mira',
  'reply-parent-user-login=mira',
  'reply-parent-display-name=Mira',
  `reply-parent-msg-body=${SECRET}\\sfive`,
  'reply-thread-parent-msg-id=m1',
  'reply-thread-parent-user-login=mira',
  'reply-thread-parent-display-name=Mira',
].join(';');

beforeEach(() => {
  vi.useFakeTimers({ now: SENT });
  const reader = createManualAccessibility();
  reader.set({ isScreenReaderOn: true });
  accessibility.install(reader);
});

function openChat() {
  const server = createScriptedServer();
  const store = createChatStore('orla', { token: 't', login: 'me', socketFactory: server.factory });
  store.getState().reconnect();
  server.welcome();
  const say = (...lines: string[]) =>
    act(() => {
      server.say(...lines);
      vi.advanceTimersByTime(200);
    });
  say(
    messageOf('mira', 'm1', `${SECRET} five`, FLAGS),
    messageOf('pax', 'm2', 'oh no', `;vmx-sent-ts=${SENT + 1};${ANSWER}`),
  );
  const line = (id: string) =>
    store.getState().lines.find((entry) => entry.line.id === id)?.line as Extract<
      ChatEvent,
      { type: 'chat' }
    >;
  return { store, say, line };
}
type Chat = ReturnType<typeof openChat>;

/** Each way in which a message can be withheld. */
const WAYS = {
  deleted: ({ say }: Chat) => say('@target-msg-id=m1;login=mira CLEARMSG #orla :gone'),
  'deleted with all of its author’s': ({ say }: Chat) => say(`@vmx-sent-ts=${SENT + 9} CLEARCHAT #orla mira`),
  cleared: ({ say }: Chat) => say(':chat.local CLEARCHAT #orla'),
  'from a blocked person': ({ store }: Chat) =>
    act(() => store.getState().setBlockedUserIds(new Set(['id-mira']))),
  filtered: () => {},
};

const renderLine = (line: ChatEvent) => (
  <ChatLine key={line.id} line={line} badgeRegistry={EMPTY_BADGE_REGISTRY} />
);

const Transcript = ({ store }: { store: ChatStore }) =>
  useChatSelector(store, ({ lines }) => lines).map(({ line }) => renderLine(line));

/** Each place that shows or says a message. */
const PLACES = {
  'its line, and above an answer': ({ store }: Chat) => <Transcript store={store} />,
  'an open thread': ({ store, line }: Chat) => (
    <ThreadOverlay
      chatStore={store}
      bufferThread={
        resolveThread(store.getState().lines, line('m2')) as NonNullable<ReturnType<typeof resolveThread>>
      }
      openSeq={1}
      channelLogin="orla"
      retargetDisplayName="Mira"
      retargetUserLogin="mira"
      onRetargetToOp={() => {}}
      onCloseTracked={() => {}}
      onClose={() => {}}
      onScroll={() => {}}
      renderLine={renderLine}
    />
  ),
  'the preview of a reply': ({ store, line }: Chat) => (
    <ReplyParentPreview
      {...messageToReply(line('m1'))}
      chatStore={store}
      parentIsReply={false}
      renderLine={renderLine}
    />
  ),
};

const host = { channelId: '1', channelLogin: 'orla', isCurrentUserModerator: false };

/** All that the page shows, tells screen readers and lets the viewer copy. */
function readPage(copied: string[]): string {
  for (const row of screen.queryAllByTestId('chat-message')) {
    fireEvent.pointerDown(row);
    act(() => void vi.advanceTimersByTime(500));
    fireEvent.pointerUp(window);
  }
  return document.body.innerHTML + copied.splice(0).join();
}

describe.each(Object.entries(WAYS))('A message that is %s', (way, withhold) => {
  it.each(Object.entries(PLACES))('can’t be read in %s', (_place, render) => {
    for (const hasLeft of [false, true]) {
      const chat = openChat();
      const copied: string[] = [];
      const value: ChatLineHost = {
        ...host,
        chatFilters: way === 'filtered' ? { P: true } : undefined,
        openMessageMenu: (_line, { reading }) => copied.push(plainTextOf(reading.whole)),
      };
      const page = renderWithProviders(
        <ChatLineHostContext value={value}>{render(chat)}</ChatLineHostContext>,
      );
      if (way !== 'filtered') expect(readPage(copied)).toContain(SECRET);
      if (hasLeft)
        chat.say(
          ...Array.from({ length: 160 }, (_, index) =>
            messageOf('ada', `a${index}`, 'hi', `;vmx-sent-ts=${SENT + 2}`),
          ),
        );
      withhold(chat);
      expect(readPage(copied)).not.toContain(SECRET);
      // Whoever answers later quotes it again.
      chat.say(messageOf('tove', 'm3', 'what was it?', `;vmx-sent-ts=${SENT + 60_000};${ANSWER}`));
      expect(readPage(copied)).not.toContain(SECRET);
      page.unmount();
    }
  });
});

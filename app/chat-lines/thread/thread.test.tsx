/*
 * Tests the thread code from the query's answer to what is on screen. The first test converts an
 * answer directly. The others render ThreadOverlay or ReplyParentPreview with a real chat store,
 * whose state they change inside act, and the overlay tests also supply a prepared GraphQL answer.
 * Small helpers build the lines and nodes, using the id as the text, so an expected text also
 * names the message.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type ChatEvent, type ChatMessageEvent, type ChatStore, createChatStore } from '#app/chat';
import { backButton, createManualBackButton, noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { type ResolvedThread, resolveThread } from '../model/threads';
import { message } from '../testing/sample-lines';
import { flattenChatReplies } from './chat-replies';
import { ReplyParentPreview } from './reply-parent-preview';
import { ThreadOverlay } from './thread-overlay';

const author = { user: 'ada', displayName: 'Ada', color: '', badges: new Map<string, string>() };
const say = (id: string, more: Partial<ChatMessageEvent> = {}) => message(author, id, { id, ...more });
/**
 * Parent and root are the same message here, as in a direct answer to the root. The cast is needed
 * because the other reply fields are left out.
 */
const answering = (threadParentMsgId: string) =>
  ({ threadParentMsgId, parentMsgId: threadParentMsgId, threadParentDisplayName: 'Ada' }) as never;
const entriesOf = (lines: ChatEvent[]) => lines.map((line) => ({ key: line.id, line }));
/**
 * Adds " (deleted)" to the text, so that a deletion can be seen in a plain text comparison.
 */
const renderLine = (line: ChatEvent) => (
  <p>{'body' in line && `${line.body}${'deleted' in line && line.deleted ? ' (deleted)' : ''}`}</p>
);

/**
 * A complete node as the query returns it, with each field open to override. The capital in the
 * login and the empty display name put the fallback in namesOf to use.
 */
const node = (id: string, more: object = {}) => ({
  __typename: 'ChatMessage',
  id,
  deletedAt: null,
  sentAt: '2026-01-12T21:05:00Z',
  content: { __typename: 'MessageContent', text: id, fragments: [] },
  sender: { __typename: 'User', id: '7', login: 'Ada', displayName: '' },
  senderBadges: [],
  senderChatColor: null,
  isAction: null,
  flags: null,
  gifs: null,
  parentMessage: null,
  threadParentMessage: null,
  ...more,
});

let store: ChatStore;
beforeEach(() => {
  // The socket does nothing, so the store's lines come only from the tests.
  store = createChatStore('orla', { socketFactory: () => ({ close() {}, send() {} }) as never });
});
afterEach(() => store.getState().disconnect());

const threadProps = (thread: ResolvedThread | null) => ({
  chatStore: store,
  bufferThread: thread as ResolvedThread,
  openSeq: 1,
  channelLogin: 'orla',
  retargetDisplayName: 'Ada',
  retargetUserLogin: 'ada',
  onRetargetToOp: noop,
  onCloseTracked: noop,
  onClose: noop,
  onScroll: noop,
});

it('flattenChatReplies reads a thread from the query', () => {
  // The emoji is one code point but two UTF-16 units. The expected emote start of 2 therefore
  // holds only if positions are counted in code points.
  const fragments = [
    { text: '😀 ', content: null },
    { text: 'XY', content: { __typename: 'Emote', id: '1' } },
    { text: ' ', content: null },
    { text: 'Cheer100', content: { __typename: 'CheermoteToken', zibsAmount: 100 } },
  ];
  // The fragments win over the plain text "unused". Of the three nodes, one lacks a sender and one
  // is null.
  const answer = {
    message: node('root', {
      content: { text: 'unused', fragments },
      replies: { totalCount: null, nodes: [node('a'), node('b', { sender: null }), null] },
    }),
  };
  const thread = flattenChatReplies(answer as never);
  expect(thread?.op).toMatchObject({
    user: 'ada',
    displayName: 'Ada',
    body: '😀 XY Cheer100',
    emotes: [{ id: '1', start: 2, end: 3 }],
    zibs: 100,
  });
  // Only "a" survives, and with totalCount null the count falls back to that 1.
  expect([thread?.replies.length, thread?.totalCount]).toEqual([1, 1]);
  expect(flattenChatReplies({ message: node('root', { sender: null }) } as never)).toBeNull();
});

it('ThreadOverlay shows the buffered thread at once, adds fetched and new replies, and closes after fading', async () => {
  // The second line answers the first, so the thread is known from the transcript before the query
  // has returned.
  const [root, reply] = [say('root'), say('fresh reply', { reply: answering('root') })];
  const thread = resolveThread(entriesOf([root, reply]), reply);
  const onClose = vi.fn();
  const props = { ...threadProps(thread), replyingToMessageId: reply.id, onClose, renderLine };
  renderWithProviders(<ThreadOverlay {...props} />, {
    graphql: {
      ChatReplies: {
        message: node('root', {
          replies: {
            __typename: 'ChatMessageReplies',
            totalCount: 1,
            nodes: [node('old reply', { deletedAt: 'x' })],
          },
        }),
      },
    },
  });
  const rows = () => screen.getAllByTestId('chat-thread-reply').map((row) => row.textContent);
  // Checked without waiting: only the transcript's reply can be there yet.
  expect(rows()).toEqual(['fresh reply']);
  await screen.findByText('old reply (deleted)');
  // The fetched reply was sent earlier, so it is sorted before the one from the transcript. Its
  // deletedAt only has to be a non-empty string to mark it as deleted.
  expect(rows()).toEqual(['old reply (deleted)', 'fresh reply']);
  expect(screen.getByTestId('chat-thread-reply-highlight').textContent).toBe('fresh reply');
  // Sent a minute from now, so that the sort by time puts it last.
  const later = say('new reply', { reply: answering('root'), vmxSentTs: Date.now() + 60_000 });
  // The two updates are separate so that the overlay sees the new reply first. The second then
  // removes the whole thread from the transcript, and its rows must stay.
  act(() => store.setState({ lines: entriesOf([root, reply, later]) }));
  act(() => store.setState({ lines: entriesOf([say('unrelated')]) }));
  expect(rows()).toEqual(['old reply (deleted)', 'fresh reply', 'new reply']);
  // getByRole throws if the button is missing, so this line is a check in itself. The button is
  // there because the viewer answers a reply and not the root.
  screen.getByRole('button', { name: 'Reply to @Ada' });
  // Deleting the root in the store must take the button away, though the root came with the opened
  // thread.
  act(() => store.setState({ deletedIds: new Set(['root']) }));
  expect(screen.queryByRole('button', { name: 'Reply to @Ada' })).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Close thread' }));
  // onClose follows the fade and not the click, hence the wait.
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
});

it('ThreadOverlay closes with the phone’s back button', async () => {
  const back = createManualBackButton();
  backButton.install(back);
  const onClose = vi.fn();
  const props = { ...threadProps(resolveThread(entriesOf([say('root')]), say('root'))), onClose, renderLine };
  // The answer holds no message, so flattenChatReplies gives null and the thread consists of the
  // transcript's root alone.
  renderWithProviders(<ThreadOverlay {...props} />, { graphql: { ChatReplies: { message: null } } });
  act(() => void back.press());
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
});

it('ThreadOverlay shows nothing of a blocked person, neither the root nor their words in an answer', async () => {
  // Only the answer is in the transcript, so the root has to come from the query. The quoted
  // parent's user id is the one blocked below.
  const answer = say('fresh reply', {
    reply: { ...(answering('root') as object), parentUserId: '7' } as never,
  });
  const mira = { __typename: 'User', id: '7', login: 'mira', displayName: 'Mira' };
  const parent = node('root', { sender: mira, content: { __typename: 'MessageContent', text: 'NASTY' } });
  // Blocked before rendering, so the text has no moment in which it could appear.
  act(() => store.getState().setBlockedUserIds(new Set(['7'])));
  // Printing each line as JSON exposes fields that a normal line might not show, such as the
  // quoted text inside a reply.
  const { container } = renderWithProviders(
    <ThreadOverlay
      {...threadProps(resolveThread(entriesOf([answer]), answer))}
      renderLine={(line) => <p>{JSON.stringify(line)}</p>}
    />,
    {
      graphql: {
        ChatReplies: {
          message: node('root', {
            sender: mira,
            content: { __typename: 'MessageContent', text: 'NASTY', fragments: [] },
            replies: {
              __typename: 'ChatMessageReplies',
              totalCount: 1,
              nodes: [node('old reply', { sender: { ...mira, id: '8' }, parentMessage: parent })],
            },
          }),
        },
      },
    },
  );
  // Waits for the fetched reply first. Before that the blocked text couldn't be on screen, and the
  // next check would prove nothing.
  await screen.findByText(/old reply/);
  expect(container.textContent).not.toContain('NASTY');
  // Both answers remain, since their own authors aren't blocked. A parent row has a different test
  // id and wouldn't be counted.
  expect(screen.getAllByTestId('chat-thread-reply')).toHaveLength(2);
});

it('ReplyParentPreview shows the parent line while it is recent, else its text', () => {
  const preview = (parentMsgId: string, parentMessageBody: string) => (
    <ReplyParentPreview
      chatStore={store}
      parentMsgId={parentMsgId}
      parentDisplayName="Mira"
      parentUserLogin="mira"
      parentUid="7"
      parentSentTs={0}
      parentMessageBody={parentMessageBody}
      parentDeleted={false}
      threadParentDisplayName="Ada"
      parentIsReply
      renderLine={renderLine}
    />
  );
  // The second line holds nothing but the mention, which must then stay.
  const lines = [
    say('near', { body: '@Ada you were right', reply: answering('root') }),
    say('bare', { body: '@Ada ', reply: answering('root') }),
  ];
  act(() => store.getState().prependHistory(entriesOf(lines)));
  // The line is in the store, so renderLine draws it, without an author's name in front.
  const { container, rerender } = renderWithProviders(preview('near', '@Ada you were right'));
  expect(container.textContent).toBe('you were right');
  rerender(preview('bare', '@Ada '));
  expect(container.textContent).toBe('@Ada ');
  // No line has this id, so the preview falls back to the quoted text with its author before it.
  rerender(preview('far', '@Ada hello'));
  expect(container.textContent).toBe('@Mira: hello');
  rerender(preview('far', '@Ada '));
  expect(container.textContent).toBe('@Mira: @Ada ');
  // An empty quote shows the deletion notice, although parentDeleted is false.
  rerender(preview('far', ''));
  expect(container.textContent).toBe('message deleted by a moderator.');
});

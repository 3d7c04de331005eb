import { act, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createManualLifecycle, lifecycle, noop } from '#app/platform';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { mapReplayPage } from '../data';
import { ReplayLineRow } from './line-row';
import type { Replay } from './replay';
import { samplePage } from './testing';
import { useReplay } from './use-replay';

const NOBODY: ReadonlySet<string> = new Set();

it.each([
  ['is current on the return', false, 60],
  ['keeps the place of a viewer who has scrolled up', true, 10],
])('useReplay: after a while in the background, chat %s', (_, isPaused, lastLine) => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  app.moveTo('active');
  let theatre!: TheatreStore;
  let replay!: Replay;
  function Chat() {
    theatre = useTheatreStoreApi();
    const source = { videoId: '1', startSeconds: 0, firstPage: samplePage(0, 200), linkedOffset: null };
    replay = useReplay(source, NOBODY);
    return null;
  }
  renderWithProviders(
    <TheatreStoreProvider>
      <Chat />
    </TheatreStoreProvider>,
    { graphql: createTestGraphQLClient({}).client },
  );
  const playTo = (end: number) => {
    for (let position = theatre.getState().playbackPosition + 1; position <= end; position++)
      act(() => theatre.getState().setPlaybackProgress({ position, duration: 7680 }));
  };
  const last = () => replay.store.getState().lines.at(-1)?.offsetSeconds;

  playTo(10);
  replay.setPaused(isPaused);
  act(() => app.moveTo('background'));
  playTo(60);
  expect(last()).toBe(10);
  act(() => app.moveTo('active'));
  expect([replay.store.getState().isPaused, last()]).toEqual([isPaused, lastLine]);
});

it.each([
  ['without a display name', { id: '7', login: 'ada', displayName: null }, 'ada: hello'],
  ['that has been closed', null, 'hello'],
])('ReplayLineRow: a message of an account %s', (_, commenter, text) => {
  const message = { userColor: null, fragments: [{ text: 'hello', emote: null }] };
  const node = { id: '1', contentOffsetSeconds: 0, state: 'PUBLISHED', commenter, message };
  const comments = { edges: [{ cursor: '1', node }], pageInfo: { hasNextPage: false } };
  for (const line of mapReplayPage({ video: { id: '1', comments } }).replayLines)
    renderWithProviders(<ReplayLineRow line={line} onOverflow={noop} testID="line" />);
  expect(screen.getByTestId('line').textContent?.replace(/[\u200e\u2066-\u2069]/g, '')).toBe(text);
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { expect, it, vi } from 'vitest';
import { setNetworkType } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { parseStoriesParams } from './creators';
import { SegmentProgressBars } from './progress-bars';
import { StoriesViewer } from './stories-viewer';

const CREATORS = ['ada', 'broken', 'orla'].map((login) => ({ id: `id-${login}`, login }));

function CreatorStory({ channelID }: { channelID: string }) {
  if (channelID === 'id-broken') return { errors: [{ message: 'service error' }] };
  const segments = [0, 1].map((index) => ({
    __typename: 'StorySegment',
    id: channelID + index,
    imageURL: `/${channelID}${index}.png`,
    durationMs: 600_000,
  }));
  const story = { __typename: 'Story', id: `story-${channelID}`, createdAt: null, segments };
  return { storyPreviewForChannel: { __typename: 'StoryPreview', id: `preview-${channelID}`, story } };
}

function renderViewer(initialIndex: number) {
  const onDismiss = vi.fn();
  renderWithProviders(
    <StoriesViewer creators={CREATORS} initialIndex={initialIndex} onDismiss={onDismiss} />,
    {
      graphql: { CreatorStory },
    },
  );
  return onDismiss;
}
const tap = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const shows = (text: string) => screen.findByLabelText(`Story by ${text}`);

it('StoriesViewer steps through segments, skips a story that failed, and closes after the last', async () => {
  const onDismiss = renderViewer(0);
  await shows('ada, 1 of 2');
  tap('Next');
  await shows('ada, 2 of 2');
  tap('Next');
  await screen.findByText("This story didn't load");
  tap('Skip');
  await shows('orla, 1 of 2');
  tap('Next');
  expect(onDismiss).not.toHaveBeenCalled();
  tap('Next');
  expect(onDismiss).toHaveBeenCalledOnce();
});

it("StoriesViewer clamps its index, rewinds to a creator's first segment, and closes before the first", async () => {
  const onDismiss = renderViewer(7);
  await shows('orla, 1 of 2');
  tap('Previous');
  tap('Previous');
  await shows('ada, 1 of 2');
  tap('Previous');
  expect(onDismiss).toHaveBeenCalledOnce();
});

it('StoriesViewer shows a picture that has failed once it can be loaded', async () => {
  let isOnline = false;
  vi.spyOn(window, 'Image').mockImplementation(function load() {
    const image = document.createElement('img');
    queueMicrotask(() => (isOnline ? image.onload?.(new Event('load')) : image.onerror?.('refused')));
    return image;
  });
  renderViewer(0);
  await screen.findByText("This story didn't load");
  isOnline = true;
  act(() => setNetworkType('none'));
  act(() => setNetworkType('wifi'));
  await shows('ada, 1 of 2');
});

it('StoriesViewer takes no swipe while a finger holds the story', async () => {
  renderViewer(0);
  await shows('ada, 1 of 2');
  const takesSwipes = () => Reflect.get(getByGestureTestId('stories-swipe'), 'config').enabled !== false;
  expect(takesSwipes()).toBe(true);
  const story = screen.getByRole('button', { name: 'Next' });
  fireEvent.mouseDown(story);
  await waitFor(() => expect(takesSwipes()).toBe(false));
  fireEvent.mouseUp(story);
  await waitFor(() => expect(takesSwipes()).toBe(true));
});

it('SegmentProgressBars completes once, and not while paused', async () => {
  const [first, second, sibling] = [vi.fn(), vi.fn(), vi.fn()];
  const bars = (onComplete: () => void, paused = false) => (
    <SegmentProgressBars
      {...{ onComplete, paused }}
      segmentCount={2}
      segment={0}
      segmentMs={1}
      paddingHorizontal={0}
    />
  );
  /** Waits as long as a running bar takes. */
  async function runAnotherBar(): Promise<void> {
    sibling.mockClear();
    render(bars(sibling));
    await waitFor(() => expect(sibling).toHaveBeenCalled());
  }
  const { rerender } = render(bars(first, true));
  await runAnotherBar();
  expect(first).not.toHaveBeenCalled();
  rerender(bars(first));
  await waitFor(() => expect(first).toHaveBeenCalledOnce());
  rerender(bars(second));
  await runAnotherBar();
  expect(second).not.toHaveBeenCalled();
});

it.each([
  [{ creators: [null, { id: 7 }, { id: 'a' }, { id: 'b' }], initialIndex: 3 }, ['a', 'b'], 1],
  [{ creators: [{ id: 'a' }], initialIndex: Number.NaN }, ['a'], 0],
  [{ creators: 'junk' }, [], 0],
  [undefined, [], 0],
])('parseStoriesParams of %j', (params, ids, index) => {
  const { creators, initialIndex } = parseStoriesParams(params);
  expect([creators.map(({ id }) => id), initialIndex]).toEqual([ids, index]);
});

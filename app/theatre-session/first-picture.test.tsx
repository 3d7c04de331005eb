/*
 * Checks when the parts around the player mount: on the first frame, or after a wait that depends
 * on whether a frame is still expected. The tests drive the theatre's store directly and read the
 * order of mounting from the text.
 */
import { act, render } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  AfterFirstPicture,
  FIRST_PICTURE_WAIT_MS,
  FirstPictureProvider,
  SLOW_PICTURE_WAIT_MS,
} from './first-picture';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from './store';

beforeEach(() => void vi.useFakeTimers());

const Chat = () => ', chat';

function renderTheatre() {
  let store: TheatreStore;
  function Player() {
    // Player sits outside AfterFirstPicture, so it renders at once and the store is available
    // before any release.
    store = useTheatreStoreApi();
    return 'player';
  }
  const { container } = render(
    <TheatreStoreProvider>
      <FirstPictureProvider>
        <Player />
        <AfterFirstPicture>
          <Chat />
        </AfterFirstPicture>
      </FirstPictureProvider>
    </TheatreStoreProvider>,
  );
  return {
    container,
    setFirstFrame: (isShown: boolean) => act(() => store.getState().setVideoFirstFrame(isShown)),
    setOffline: () =>
      act(() => {
        // Keeps the other loading fields and ends only the wait for channel data, after which no
        // frame is expected.
        const { videoLoadingContext, setVideoLoadingContext } = store.getState();
        setVideoLoadingContext({ ...videoLoadingContext, channelDataPending: false });
      }),
  };
}

it('AfterFirstPicture mounts on the first frame, and stays while the stream reloads', () => {
  const { container, setFirstFrame } = renderTheatre();
  expect(container.textContent).toBe('player');
  setFirstFrame(true);
  expect(container.textContent).toBe('player, chat');
  setFirstFrame(false);
  expect(container.textContent).toBe('player, chat');
});

it('AfterFirstPicture gives a slow video longer than a channel without one', () => {
  const slow = renderTheatre();
  const offline = renderTheatre();
  offline.setOffline();
  act(() => void vi.advanceTimersByTime(FIRST_PICTURE_WAIT_MS));
  expect(offline.container.textContent).toBe('player, chat');
  expect(slow.container.textContent).toBe('player');
  // The remaining 450 ms bring the total to 600, where the slow theatre is released too.
  act(() => void vi.advanceTimersByTime(SLOW_PICTURE_WAIT_MS - FIRST_PICTURE_WAIT_MS));
  expect(slow.container.textContent).toBe('player, chat');
});

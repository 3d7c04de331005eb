import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AfterFirstPicture, FIRST_PICTURE_WAIT_MS, FirstPictureProvider } from './first-picture';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from './store';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const Chat = () => ', chat';

function renderTheatre() {
  let store: TheatreStore;
  function Player() {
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

it('AfterFirstPicture doesn’t wait for a video that never comes', () => {
  const { container } = renderTheatre();
  act(() => void vi.advanceTimersByTime(FIRST_PICTURE_WAIT_MS));
  expect(container.textContent).toBe('player, chat');
});

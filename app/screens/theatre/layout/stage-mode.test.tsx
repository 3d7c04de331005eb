import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import { useTheatreStageMode } from '.';

it('useTheatreStageMode keeps chat over the video until the viewer has seen the end of the stream', () => {
  const { result, rerender } = renderHook(
    (isLive: boolean) => ({
      store: useTheatreStoreApi(),
      mode: useTheatreStageMode({
        layoutMode: 'landscape-one-chat',
        viewportPortrait: false,
        isLive,
        hasVideoPlayback: true,
      }),
    }),
    {
      initialProps: true,
      wrapper: ({ children }) => (
        <TestProviders>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </TestProviders>
      ),
    },
  );
  act(() => result.current.store.getState().setPlaybackState('playing'));
  rerender(false);
  expect(result.current.mode).toBe('landscape-one-chat');
  act(() => result.current.store.getState().setPlaybackState('ended'));
  expect(result.current.mode).toBe('landscape-no-chat');
  // From chat alone they return to the archive, and the first render mustn't take it for over.
  act(() => result.current.store.getState().setDvrContent({ vodId: 'archive', offsetSeconds: 60 }));
  act(() => result.current.store.getState().keepDvrContent());
  expect(result.current.mode).toBe('landscape-one-chat');
});

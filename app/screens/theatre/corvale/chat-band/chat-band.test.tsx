import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { corvaleChatSize, corvaleChatSizeBeforeHiding } from '#app/settings';
import { getStorageValue } from '#app/storage';
import { ChatHandleProvider, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { useTakenRoom } from '../../layout';
import { LiveTheatreContexts } from '../../state';
import { sampleTheatre } from '../../state/testing/sample-theatre';
import { CorvaleChatSizeRail, CorvaleChatSizeRailHost } from './size-rail';
import { useCorvaleChatSizeRailDismiss, useCorvaleChatSizeStore } from './size-store';
import { useCorvaleChatTranscriptGestures } from './transcript-gestures';

beforeEach(() => void vi.useFakeTimers());

const THEATRE = sampleTheatre();

const Theatre = ({ children }: { children: ReactNode }) => (
  <TheatreStoreProvider>
    <LiveTheatreContexts theatre={THEATRE}>
      <ChatHandleProvider>{children}</ChatHandleProvider>
    </LiveTheatreContexts>
  </TheatreStoreProvider>
);

const isRailShown = () => useCorvaleChatSizeStore.getState().isRailShown;

it('useCorvaleChatTranscriptGestures hides the controls on the first tap, and shows the rail on the next, but not over a tray', () => {
  const { result } = renderHook(
    () => {
      useCorvaleChatSizeRailDismiss();
      return { ...useCorvaleChatTranscriptGestures(), theatre: useTheatreStoreApi() };
    },
    { wrapper: Theatre },
  );
  const { onTap, onScrollEnd, theatre } = result.current;
  act(onTap);
  expect([theatre.getState().controlsVisible, isRailShown()]).toEqual([false, false]);
  act(onTap);
  vi.advanceTimersByTime(2999);
  expect(isRailShown()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(isRailShown()).toBe(false);
  act(onScrollEnd);
  act(onScrollEnd);
  expect(isRailShown()).toBe(true);
  act(() => theatre.getState().setControlsVisible(true));
  expect(isRailShown()).toBe(false);

  act(onTap);
  act(onTap);
  const setTray = (isAnyChatTrayOpen: boolean) =>
    act(() => theatre.getState().setChatInputFacts({ isChatInputFocused: false, isAnyChatTrayOpen }));
  setTray(true);
  act(onTap);
  setTray(false);
  expect(isRailShown()).toBe(false);
});

it('useCorvaleChatSizeStore keeps a rail that was shown for a screen reader, also after a choice', () => {
  const { toggleRail, keepRail, hideRail } = useCorvaleChatSizeStore.getState();
  toggleRail(false);
  keepRail();
  vi.advanceTimersByTime(60_000);
  expect(isRailShown()).toBe(true);
  hideRail();
});

it('CorvaleChatSizeRail tracks only a change of size, and stores the size that hidden chat had', () => {
  const { platform, events } = createTestPlatform();
  renderWithProviders(<CorvaleChatSizeRail overChat />, { platform });
  for (const name of ['Medium Chat', 'Low Chat', 'Hide Chat']) {
    fireEvent.click(screen.getByRole('radio', { name }));
  }
  expect(events.map(({ properties }) => [properties.location, properties.new_value])).toEqual([
    ['player_control', 'low_chat'],
    ['player_control', 'hide_chat'],
  ]);
  expect(getStorageValue(corvaleChatSizeBeforeHiding)).toBe('small');
});

const CARDS = ['callout', 'giftThanks'] as const;

function Card({ part }: { part: (typeof CARDS)[number] }): null {
  useTakenRoom(part, 96);
  return null;
}

it.each(CARDS)(
  'CorvaleChatSizeRailHost makes way, so that "Hide Chat" doesn’t cover the close button: %s',
  (part) => {
    const renderStage = (hasCard: boolean) => (
      <Theatre>
        <CorvaleChatSizeRailHost />
        {hasCard && <Card part={part} />}
      </Theatre>
    );
    const { rerender } = renderWithProviders(renderStage(false));
    act(() => useCorvaleChatSizeStore.getState().showRail());
    screen.getByTestId('corvale-chat-size-rail');
    rerender(renderStage(true));
    expect(screen.queryByTestId('corvale-chat-size-rail')).toBeNull();
    rerender(renderStage(false));
    expect(screen.queryByTestId('corvale-chat-size-rail')).toBeNull();
  },
);

it('corvaleChatSize reads an unknown stored size as medium', () => {
  expect(corvaleChatSize.deserialize('"huge"')).toBe('medium');
});

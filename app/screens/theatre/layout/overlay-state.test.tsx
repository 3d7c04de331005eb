import { act, render, renderHook, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { createAdStateController } from '#app/player';
import { useIsColumnChatExpandedValue } from '#app/theatre-session';
import { createTestPlatform, TestProviders } from '#test/kit';
import {
  ColumnChatExpandedProvider,
  HoistedLowerTray,
  LowerTrayHostProvider,
  readQuickCheeringTreatment,
  resolveCommerceChatMode,
  useColumnChatExpandedRequest,
  useLowerTrayHost,
  useOverlayCommerceOpeners,
  useOwnedColumnChatExpandedApi,
  useWelcomeBannerState,
} from '.';
import { useIsColumnChatExpanded } from './column-chat-expansion';

it('HoistedLowerTray renders a tray in its target slot', () => {
  let publish: ReturnType<typeof useLowerTrayHost>['publishTray'] = () => {};
  const Chat = () => {
    publish = useLowerTrayHost().publishTray;
    return null;
  };
  render(
    <LowerTrayHostProvider>
      <Chat />
      <HoistedLowerTray target="stage-strip" />
    </LowerTrayHostProvider>,
  );
  const shown = () => screen.queryByText('emotes') !== null;
  act(() => publish(<Text>emotes</Text>, 'elsewhere'));
  expect(shown()).toBe(false);
  act(() => publish(<Text>emotes</Text>));
  expect(shown()).toBe(true);
  act(() => publish(null));
  expect(shown()).toBe(false);
});

it('useColumnChatExpandedRequest widens the column on request', () => {
  const isWide = vi.fn();
  const Card = ({ isOpen }: { isOpen: boolean }) => {
    useColumnChatExpandedRequest('highlight-expanded', isOpen);
    return null;
  };
  function Column({ isOpen }: { isOpen: boolean }) {
    const store = useOwnedColumnChatExpandedApi();
    isWide(useIsColumnChatExpandedValue(store));
    return (
      <ColumnChatExpandedProvider value={store}>
        <Card isOpen={isOpen} />
      </ColumnChatExpandedProvider>
    );
  }
  const { rerender } = render(<Column isOpen />);
  expect(isWide).toHaveBeenLastCalledWith(true);
  rerender(<Column isOpen={false} />);
  expect(isWide).toHaveBeenLastCalledWith(false);
  // Outside a theatre the request is a no-op.
  render(<Card isOpen />);
  expect(isWide).toHaveBeenLastCalledWith(false);
});

it.each([
  ['a channel', { adFormat: 'standard_video', rollType: 'preroll' }, true, true],
  ['a channel', { adFormat: 'standard_audio', rollType: 'midroll' }, false, false],
  [undefined, { rollType: 'PREROLL' }, false, true],
])('useWelcomeBannerState for %s, %j: shown %s, pre-roll %s', (channelName, ad, isShowing, isPreroll) => {
  const state = { playing: true, ad } as never;
  const adState = createAdStateController({ getState: () => state, subscribe: () => ({ remove() {} }) });
  const { result } = renderHook(() => useWelcomeBannerState({ channelName, adState }));
  expect(result.current).toEqual({ isShowing, isPreroll });
});

it('useOverlayCommerceOpeners starts a purchase session with each press, and reports the chat mode', () => {
  const { platform, events } = createTestPlatform();
  const opener = vi.fn();
  const { result } = renderHook(() => useOverlayCommerceOpeners(opener, false, '900', true), {
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  result.current.openOverlaySubscribe();
  result.current.openOverlayGift();
  const sessions = opener.mock.calls.map(([, context]) => context.commerceSessionId);
  expect(new Set(sessions).size).toBe(2);
  expect(events.map(({ properties }) => properties.commerce_session_id)).toEqual(sessions);
  expect(events[1]?.properties).toMatchObject({
    product_type: 'community_gift',
    chat_mode: 'one_chat_compact',
    channel_id: '900',
  });
  expect(resolveCommerceChatMode('portrait', true)).toBe('column_chat');
  expect(readQuickCheeringTreatment({ getString: () => 'Treatment' })).toBe(false);
});

it('useIsColumnChatExpanded follows the requests under its provider', () => {
  const { result: store } = renderHook(useOwnedColumnChatExpandedApi);
  const { result, rerender } = renderHook(
    (isActive) => {
      useColumnChatExpandedRequest('tray', isActive);
      return useIsColumnChatExpanded();
    },
    {
      initialProps: true,
      wrapper: ({ children }) => (
        <ColumnChatExpandedProvider value={store.current}>{children}</ColumnChatExpandedProvider>
      ),
    },
  );
  expect(result.current).toBe(true);
  rerender(false);
  expect(result.current).toBe(false);
});

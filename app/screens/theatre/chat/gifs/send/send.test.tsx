import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { useOpenedOnce } from '#app/components';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { type ProvidersOptions, TestProviders, testChannel } from '#test/kit';
import { useResetClosedPalette } from '../palette-state';
import type { GifItem } from '../search';
import { classifySendGifOutcome, SEND_GIF_TIMEOUT_MS } from './send-gif-message';
import { type GifSendOptions, useGifSend } from './use-gif-send';

const GIF = { id: 'cat', originalUrl: '/cat.gif' } as GifItem;

interface PaletteProps {
  tray: 'emote' | null;
  stage?: string;
  isOnEmotes?: boolean;
}

function setup(options?: ProvidersOptions, holdBack: GifSendOptions['holdBack'] = () => false) {
  const funnel = {
    getSessionID: () => 'sid',
    trackKeyboardViewed: vi.fn(),
    trackClickthrough: vi.fn(),
    trackCooldown: vi.fn(),
    trackSendAttempt: vi.fn(),
  };
  const onGifSent = vi.fn();
  const input = {
    channelID: '900',
    funnel,
    active: true,
    holdBack,
    onGifSent,
    onGifSend: () => onGifSent,
    onGifSendSucceeded: vi.fn(),
  };
  const Wrapper = ({ children }: { children: ReactNode }) => (
    <TestProviders {...options}>
      <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
    </TestProviders>
  );
  return { input, Wrapper };
}

function renderSend(...given: Parameters<typeof setup>) {
  const { input, Wrapper } = setup(...given);
  const { result, rerender } = renderHook((query: string) => useGifSend(input, query), {
    initialProps: '',
    wrapper: Wrapper,
  });
  act(() => result.current.acceptUgcDisclosure());
  return { ...input, input, result, rerender };
}

it.each([
  [{ error: 'TEMPORARILY_UNAVAILABLE', secondsUntilCanSend: 12 }, 'cooldown'],
  [{ error: 'TEMPORARILY_UNAVAILABLE' }, 'temporarily-unavailable'],
  [{ error: 'NEW_CODE' }, 'dropped'],
  [{ secondsUntilCanSend: 0 }, 'sent'],
])('classifySendGifOutcome: %j is %s', (payload, kind) => {
  expect(
    classifySendGifOutcome({ error: null, secondsUntilCanSend: null, message: null, ...payload }).kind,
  ).toBe(kind);
});

it('useGifSend waits until the chat takes the GIF', async () => {
  const holdBack = vi.fn((_resume: () => void) => false).mockReturnValueOnce(true);
  const sendGifMessage = { error: null, secondsUntilCanSend: null, message: null };
  const { result, onGifSent } = renderSend({ graphql: { SendGifMessage: { sendGifMessage } } }, holdBack);
  await act(async () => result.current.send(GIF));
  expect(result.current.sendingId).toBeNull();
  act(() => holdBack.mock.lastCall?.[0]());
  await waitFor(() => expect(onGifSent).toHaveBeenCalledOnce());
});

it('useGifSend takes one tap at a time, and shows an error after the time limit', async () => {
  vi.useFakeTimers();
  const { result, funnel, onGifSent } = renderSend();
  act(() => {
    result.current.send(GIF);
    result.current.send(GIF);
  });
  await act(() => vi.advanceTimersByTimeAsync(SEND_GIF_TIMEOUT_MS));
  expect(funnel.trackSendAttempt.mock.calls).toEqual([
    [{ gif_id: 'cat', outcome: 'timeout', stage: 'timed_out' }],
  ]);
  expect(result.current).toMatchObject({ sendErrorVisible: true, sendingId: null });
  expect(onGifSent).not.toHaveBeenCalled();
});

it('useGifSend gives up a request that the phone slept through, and sends the next', async () => {
  vi.useFakeTimers();
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { result, funnel } = renderSend();
  act(() => result.current.send(GIF));
  app.moveTo('background');
  vi.setSystemTime(Date.now() + 120_000);
  app.moveTo('active');
  await act(() => vi.advanceTimersByTimeAsync(500));
  expect(result.current).toMatchObject({ sendErrorVisible: true, sendingId: null });
  act(() => result.current.send(GIF));
  await act(() => vi.advanceTimersByTimeAsync(SEND_GIF_TIMEOUT_MS));
  expect(funnel.trackSendAttempt).toHaveBeenCalledTimes(2);
});

it('useGifSend reports a dismissed attempt once', async () => {
  const sendGifMessage = { error: null, secondsUntilCanSend: null, message: null };
  const { result, funnel, onGifSent } = renderSend({ graphql: { SendGifMessage: { sendGifMessage } } });
  act(() => result.current.send(GIF));
  result.current.finalizePendingAttemptOnDismiss();
  await waitFor(() => expect(onGifSent).toHaveBeenCalled());
  expect(funnel.trackSendAttempt.mock.calls).toMatchObject([[{ outcome: 'dismissed' }]]);
});

it.each<[string, number, PaletteProps[]]>([
  ['turned the phone', 1, [{ tray: 'emote', stage: 'landscape' }]],
  ['closed the palette and opened it again', 0, [{ tray: null }, { tray: 'emote' }]],
  [
    'turned to the emotes, and then the phone',
    0,
    [
      { tray: 'emote', isOnEmotes: true },
      { tray: 'emote', isOnEmotes: true, stage: 'landscape' },
    ],
  ],
])('useGifSend: after a viewer has %s, a sent GIF closes the palette %d times', async (_, times, steps) => {
  const sendGifMessage = { error: null, secondsUntilCanSend: null, message: null };
  const { input, Wrapper } = setup({ graphql: { SendGifMessage: { sendGifMessage } } });
  let picker: ReturnType<typeof useGifSend> | undefined;
  function Picker({ active }: { active: boolean }) {
    picker = useGifSend({ ...input, active }, '');
    return null;
  }
  const GifsTab = ({ active }: { active: boolean }) => useOpenedOnce(active) && <Picker active={active} />;
  function Palette({ tray, stage, isOnEmotes = false }: PaletteProps) {
    useResetClosedPalette(tray);
    return tray && <GifsTab key={stage} active={!isOnEmotes} />;
  }
  const { rerender } = render(<Palette tray="emote" />, { wrapper: Wrapper });
  act(() => picker?.acceptUgcDisclosure());
  act(() => picker?.send(GIF));
  for (const step of steps) rerender(<Palette {...step} />);
  expect(input.onGifSent).not.toHaveBeenCalled();
  await waitFor(() => expect(input.onGifSent).toHaveBeenCalled());
  await act(async () => {});
  rerender(<Palette {...steps.at(-1)} tray="emote" isOnEmotes={false} />);
  expect(input.onGifSendSucceeded).toHaveBeenCalledTimes(times);
});

it('useGifSend keeps the service’s pause when the phone turns, also one that is told meanwhile', async () => {
  vi.useFakeTimers();
  const sendGifMessage = { error: 'COOLDOWN', secondsUntilCanSend: 30, message: null };
  const { input, Wrapper } = setup({ graphql: { SendGifMessage: { sendGifMessage } } });
  let picker: ReturnType<typeof useGifSend> | undefined;
  function Picker() {
    picker = useGifSend(input, '');
    return null;
  }
  const { rerender } = render(<Picker key="portrait" />, { wrapper: Wrapper });
  act(() => picker?.acceptUgcDisclosure());
  act(() => picker?.send(GIF));
  rerender(<Picker key="landscape" />);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  const endsAt = picker?.cooldownEndsAt ?? 0;
  expect(endsAt).toBeGreaterThan(Date.now());
  rerender(<Picker key="portrait" />);
  expect(picker?.cooldownEndsAt).toBe(endsAt);
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(picker?.cooldownEndsAt).toBe(0);
});

it('useGifSend leaves the palette open for a viewer who has searched on or turned to the emotes', async () => {
  const sendGifMessage = { error: null, secondsUntilCanSend: null, message: null };
  const SendGifMessage = vi.fn<() => Record<string, unknown>>(() => ({ sendGifMessage }));
  const { input, result, rerender, onGifSent, onGifSendSucceeded } = renderSend({
    graphql: { SendGifMessage },
  });
  act(() => result.current.send(GIF));
  rerender('dog');
  await waitFor(() => expect(onGifSent).toHaveBeenCalled());
  expect(onGifSendSucceeded).not.toHaveBeenCalled();

  SendGifMessage.mockReturnValue({ errors: [{ message: 'down' }] });
  act(() => result.current.send(GIF));
  input.active = false;
  rerender('dog');
  await screen.findByText(/may have been sent/);
  expect(result.current.sendErrorVisible).toBe(false);
});

/*
 * Checks the notices through their public exports, with fake timers so that durations can be
 * tested to the millisecond. The snackbar tests render a host, put items in the shared
 * `snackbarQueue` and read the messages on screen. The other tests render a component directly and
 * inspect its roles, labels and styles.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  Callout,
  getSnackbarDefaultDuration,
  InFeatureNotification,
  ProgressBarComponent,
  SnackbarHost,
  SnackbarItem,
  type SnackbarItemProps,
  snackbarQueue,
} from '.';

// This has to happen before anything mounts: a timer started on the real clock would not react to
// `advance`.
beforeEach(() => void vi.useFakeTimers());

/**
 * Wrapped in `act` so that the state updates of expired timers are rendered before the next
 * assertion.
 */
const advance = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const shown = () => [...document.querySelectorAll('.vx-snackbar-message')].map((box) => box.textContent);
/**
 * The id doubles as the message, so `shown` reads as a list of ids. The props come last and may
 * override either the message or the one-second duration.
 */
const add = (id: string, props?: Partial<SnackbarItemProps>) =>
  act(() =>
    snackbarQueue.addSnackbarToQueue(
      <SnackbarItem id={id} type="info" message={id} duration={1000} {...props} />,
    ),
  );

it.each([
  ['error', true, true, 5000],
  ['error', true, false, 3000],
  ['success', false, true, 4000],
  ['warning', false, false, 60_000],
  ['info', false, false, 10_000],
] as const)('getSnackbarDefaultDuration(%s, mobile %s, button %s) is %i', (type, mobile, button, ms) => {
  expect(getSnackbarDefaultDuration(type, mobile, button)).toBe(ms);
});

// The pointer enters after 900 of 1000 ms. If the timer merely resumed, the snackbar would go 100
// ms after the pointer leaves; it must still be there at 999 ms and go at 1000.
it('SnackbarItem waits under the pointer, and then gets its full time again', () => {
  const onTimeout = vi.fn();
  render(<SnackbarHost />);
  add('a', { onTimeout });
  advance(900);
  fireEvent.pointerEnter(screen.getByText('a'));
  advance(5000);
  fireEvent.pointerLeave(screen.getByText('a'));
  advance(999);
  expect(shown()).toEqual(['a']);
  advance(1);
  expect([shown(), onTimeout.mock.calls.length]).toEqual([[], 1]);
});

// The first three expire together at 1000 ms and make room for `d`. It is replaced after 999 ms
// and still shown 999 ms later, 1998 ms in all, so both the wait and the replacement gave it a
// fresh second.
it('snackbarQueue shows three at a time; a waiting or replaced snackbar gets its full time', () => {
  render(<SnackbarHost />);
  for (const id of 'abcd') add(id);
  expect(shown()).toEqual(['a', 'b', 'c']);
  advance(1000);
  advance(999);
  add('d');
  advance(999);
  expect(shown()).toEqual(['d']);
});

// An info snackbar can be dismissed by default and a success one only on request. Where there is
// no dismiss button the optional click does nothing, so the snackbar stays and the handler count
// is 0.
it.each<[Partial<SnackbarItemProps>, boolean]>([
  [{}, true],
  [{ dismissable: false }, false],
  [{ type: 'success' }, false],
  [{ type: 'success', dismissable: true }, true],
])('SnackbarItem with %j can be dismissed: %s', (props, dismissable) => {
  const onDismiss = vi.fn();
  render(<SnackbarHost />);
  add('a', { ...props, onDismiss });
  act(() => screen.queryByRole('button', { name: 'Dismiss: a' })?.click());
  expect([shown().length === 0, onDismiss.mock.calls.length]).toEqual([dismissable, Number(dismissable)]);
});

// `a` has no handler and stays, and `b` is dismissed. The handler of `c` adds a new `c` during the
// click, and dismissing the old one must not take the replacement with it.
it('shouldDismissOnClick needs a handler, which may add a snackbar with the same id', () => {
  render(<SnackbarHost />);
  add('a', { shouldDismissOnClick: true, buttonProps: { children: 'Idle' } });
  add('b', { shouldDismissOnClick: true, buttonProps: { children: 'Undo', onClick() {} } });
  add('c', {
    shouldDismissOnClick: true,
    buttonProps: { children: 'Retry', onClick: () => add('c', { message: 'again' }) },
  });
  for (const name of ['Idle', 'Undo', 'Retry']) fireEvent.click(screen.getByText(name));
  expect(shown()).toEqual(['a', 'again']);
});

// The first row relies on the defaults: the icon is labelled by its type and the button takes the
// error colour. In the second, the hidden icon has no `img` role and the button's own type leaves
// the colour variable unset. In both, the HTML `type` must remain `button`.
it.each([
  [undefined, undefined, 'Error', 'var(--color-background-button-error)'],
  [false, 'primary', undefined, ''],
] as const)(
  'InFeatureNotification with iconTitle %s and a button of type %s: icon label %s, button colour %s',
  (iconTitle, type, label, background) => {
    render(
      <InFeatureNotification type="error" iconTitle={iconTitle} actions={{ primaryButton: { type } }} />,
    );
    const button = screen.getByRole<HTMLButtonElement>('button');
    expect(screen.queryByRole('img')?.textContent).toBe(label);
    expect([button.type, button.style.getPropertyValue('--button-background')]).toEqual([
      'button',
      background,
    ]);
  },
);

// The button is on an overlay if the whole callout is coloured or a picture lies beneath it. In
// the default row orientation the picture is at the start, away from the button.
it.each([
  [{}, false],
  [{ background: 'accent' }, true],
  [{ graphicProps: { src: '/a.png' } }, false],
  [{ graphicProps: { src: '/a.png' }, orientation: 'column' }, true],
] as const)('Callout with %j has its close button on an overlay: %s', (props, overlay) => {
  render(<Callout message="" closeButton={{}} {...props} />);
  const button = screen.getByRole('button', { name: 'Close dialog' });
  expect(button.closest('.vx-root--theme-overlay') !== null).toBe(overlay);
});

it('ProgressBarComponent announces its run, starts over after a pause, and stops its timer at the end', () => {
  const bar = (paused: boolean) => (
    <ProgressBarComponent animationDirection="down" animationDuration={10} paused={paused} />
  );
  // Advances the clock before reading, so consecutive calls add up: 0, 500 and 500 ms are read at
  // 0, 500 and 1000 ms of a ten-second run.
  const valueAfter = (ms: number) => {
    advance(ms);
    return Number(screen.getByRole('progressbar').getAttribute('aria-valuenow'));
  };
  const { rerender } = render(bar(false));
  expect([0, 500, 500].map(valueAfter)).toEqual([100, 95, 90]);
  rerender(bar(true));
  // While paused, the announced value is the starting 100, not the 90 reached before.
  expect(valueAfter(2000)).toBe(100);
  rerender(bar(false));
  expect([valueAfter(10_000), vi.getTimerCount()]).toEqual([0, 0]);
});

/*
 * Checks the motion components against a fake clock, so that durations can be tested to the
 * millisecond without waiting. Small local components and helpers turn each scenario into a series
 * of renders and time steps, and the assertions read the resulting DOM, the recorded events or the
 * timers left over.
 */
import { act, render, screen } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  ConfettiLayer,
  CoreTransition,
  PlaceholderComponent,
  PulseAnimation,
  TransitionGroup,
  useMountUntilExit,
} from '.';

/**
 * `act` applies the state updates that the timers cause before the next assertion runs.
 */
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

// Must come before rendering, so that the components schedule their timers on the fake clock.
beforeEach(() => void vi.useFakeTimers());

describe('CoreTransition with useMountUntilExit', () => {
  function setUp() {
    const events: string[] = [];
    function Layer({ show }: { show: boolean }) {
      // The hook's own `onExitComplete` goes to the transition, whose end then lets the hook
      // unmount the layer.
      const { mounted, onExitComplete } = useMountUntilExit(show, () => events.push('exit'));
      if (!mounted) return null;
      return (
        <CoreTransition
          show={show}
          duration={100}
          transitionInitialMount
          onEnterComplete={() => events.push('enter')}
          onExitComplete={onExitComplete}
        >
          content
        </CoreTransition>
      );
    }
    const { rerender, unmount } = render(<Layer show={false} />);
    return { events, unmount, show: (show: boolean) => rerender(<Layer show={show} />) };
  }

  it('mounts when shown and stays until it has faded out', () => {
    const { events, show } = setUp();
    expect(screen.queryByText('content')).toBeNull();
    show(true);
    // The hidden starting style is already gone, because a layout effect moves on to the entering
    // phase within the same `act`.
    expect(screen.getByText('content').style.opacity).toBe('');
    pass(100);
    show(false);
    // One millisecond before the end of the exit, the content is transparent but still mounted.
    pass(99);
    expect(screen.getByText('content').style.opacity).toBe('0');
    pass(1);
    expect(screen.queryByText('content')).toBeNull();
    expect(events).toEqual(['enter', 'exit']);
  });

  it('reports only the transition that was not interrupted, and none after an unmount', () => {
    const { events, show, unmount } = setUp();
    // Each step lasts 50 of the 100 ms, so the first two transitions are cut off. Only the last
    // one gets its full time, in the 500 ms that follow.
    for (const shown of [true, false, true]) {
      show(shown);
      pass(50);
    }
    pass(500);
    show(false);
    unmount();
    pass(500);
    expect(events).toEqual(['enter']);
  });
});

describe('TransitionGroup', () => {
  // Every letter is both key and text, so `list('ba')` reorders the children of `list('ab')`.
  const list = (ids: string) => (
    <TransitionGroup transition={{ duration: 100 }} data-testid="group">
      {[...ids].map((id) => (
        <b key={id}>{id}</b>
      ))}
    </TransitionGroup>
  );
  const order = () => screen.getByTestId('group').textContent;
  // The position is set on the wrapper that the group puts around a child, hence the parent.
  const positionOf = (id: string) => screen.getByText(id).parentElement?.style.position;

  it('keeps a removed child in its place, out of the flow, until it has left', () => {
    render(list('abc')).rerender(list('acd'));
    expect([order(), positionOf('b')]).toEqual(['abcd', 'absolute']);
    pass(100);
    expect(order()).toBe('acd');
  });

  it('takes a leaving child back', () => {
    const { rerender } = render(list('ab'));
    const element = screen.getByText('b');
    rerender(list('a'));
    // Halfway through the exit. If returning did not cancel it, the 500 ms below would remove the
    // child.
    pass(50);
    rerender(list('ba'));
    pass(500);
    expect([order(), positionOf('b')]).toEqual(['ba', '']);
    // The same DOM node shows that the child was kept, not mounted anew.
    expect(screen.getByText('b')).toBe(element);
  });
});

describe('PulseAnimation', () => {
  it('calls the latest onComplete once, timed by the first delay', () => {
    const [first, latest] = [vi.fn(), vi.fn()];
    const { rerender } = render(<PulseAnimation delayMs={100} onComplete={first} />);
    pass(499);
    rerender(<PulseAnimation delayMs={900} onComplete={latest} />);
    // With the first delay of 100 the callback is due at 500 ms: 499 before the new props and 1
    // after. The delay of 900 has no effect.
    pass(1);
    expect(latest).toHaveBeenCalledOnce();
    pass(5000);
    expect([first.mock.calls.length, latest.mock.calls.length]).toEqual([0, 1]);
  });

  it('leaves no timer behind', () => {
    render(<PulseAnimation />).unmount();
    expect(vi.getTimerCount()).toBe(0);
  });
});

it('ConfettiLayer keeps its pieces while its props stay the same', () => {
  const { container, rerender } = render(<ConfettiLayer confettiCount={20} />);
  const before = container.innerHTML;
  rerender(<ConfettiLayer confettiCount={20} />);
  expect(container.querySelectorAll('.confetti-layer__confetti')).toHaveLength(20);
  // A second render would draw new random values and so change the markup.
  expect(container.innerHTML).toBe(before);
});

// An empty string means that the property is not set: the given radius appears only in the case
// with a height.
it.each([
  [{ lineCount: 3 }, 3, { minHeight: '1em', height: '', borderRadius: '' }],
  [{ height: 40 }, 1, { minHeight: '0rem', height: '100%', borderRadius: 'var(--border-radius-rounded)' }],
])('PlaceholderComponent with %j has %i lines in the style %j', (props, count, style) => {
  const { container } = render(<PlaceholderComponent borderRadius="rounded" {...props} />);
  const fills = container.querySelectorAll<HTMLElement>('.vx-placeholder > span');
  expect(fills).toHaveLength(count);
  expect(fills[0]?.style).toMatchObject(style);
});

/*
 * Exercises a scrolling text line and a title with staggered words by reading their inline styles
 * under fake time. The tests choose the measured widths through `widths`, render, advance the
 * clock with `wait`, then compare `offset` and `copyAt` with distances worked out from width and
 * speed. `widths` is shared by the whole module, so it has to be set before the render that
 * measures it.
 */
import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { accessibility, createManualAccessibility } from '#app/platform';
import { TestProviders } from '#test/kit';
import { CoreText } from '../core';
import { AnimatedTitle, Marquee, type MarqueeProps } from '.';

let widths = { slot: 100, line: 300 };

beforeEach(() => {
  vi.useFakeTimers();
  // The function reads `widths` anew each time, so assigning another object is enough to change
  // the layout. Elements with any other test ID measure 0.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockImplementation(function (this: HTMLElement) {
    return widths[this.dataset.testid as 'slot'] ?? 0;
  });
});
afterEach(() => void vi.restoreAllMocks());

/** Advances in short steps: React renders the updates of each step at its end. */
async function wait(ms: number) {
  for (let left = ms; left > 0; left -= 10) await act(() => vi.advanceTimersByTimeAsync(Math.min(left, 10)));
}
const marquee = (props: MarqueeProps = {}) => (
  <TestProviders>
    <Marquee testID="slot" probeTestID="line" {...props}>
      <CoreText>An all-time record</CoreText>
    </Marquee>
  </TestProviders>
);
const content = () => screen.getByTestId('slot').lastElementChild as HTMLElement;
/**
 * Without a `translateX` this is NaN, which fails every comparison below. A slightly negative
 * offset rounds to -0, which `toBe(0)` rejects, so those checks also catch the first fraction of a
 * movement.
 */
const offset = () => Math.round(Number(/translateX\((.+?)px\)/.exec(content().style.transform)?.[1]));
/** Where the second copy begins. */
const copyAt = () => {
  const copy = content().children[1] as HTMLElement | undefined;
  return copy && Number.parseFloat(copy.style.insetInlineStart || copy.style.left);
};

it('Marquee stays still when the content fits, and with reduced motion', async () => {
  widths = { slot: 100, line: 100 };
  const { unmount } = render(marquee());
  await wait(5000);
  expect(offset()).toBe(0);
  unmount();

  const port = createManualAccessibility();
  accessibility.install(port);
  act(() => port.set({ isReduceMotionOn: true }));
  widths = { slot: 100, line: 300 };
  render(marquee({ speedPtPerSec: 30, loopGapRatio: 0.25 }));
  await wait(5000);
  expect([offset(), copyAt()]).toEqual([0, undefined]);
  act(() => port.set({ isReduceMotionOn: false }));
  // 50 points at 30 per second take about 1.7 s, which leaves up to 1.8 s for the pause before the
  // start.
  await wait(3500);
  expect(offset()).toBeLessThan(-50);
});

it('Marquee runs out and jumps back, with a pause before each pass', async () => {
  widths = { slot: 100, line: 300 };
  render(marquee());
  await wait(1450);
  expect(offset()).toBe(0);
  await wait(13_900);
  // Less than -290 means that nearly the whole 300 has gone by, not just the 200 that overflow the
  // slot.
  expect(offset()).toBeLessThan(-290);
  await wait(250);
  expect(offset()).toBe(0);
  await wait(1200);
  expect(offset()).toBe(0);
  await wait(2000);
  expect(offset()).toBeLessThan(0);
});

it('Marquee loops with a second copy after a gap', async () => {
  widths = { slot: 100, line: 300 };
  render(marquee({ speedPtPerSec: 32.5, loopGapRatio: 0.25, initialDelayMs: 0 }));
  await wait(5050);
  // The gap is a share of the slot: 300 + 0.25 × 100 = 325. At 32.5 per second a pass takes 10 s,
  // so 5.05 s give about -164, and at 10.15 s the line is back at 0, pausing.
  expect(copyAt()).toBe(325);
  expect(offset()).toBeGreaterThan(-175);
  expect(offset()).toBeLessThan(-155);
  await wait(5100);
  expect(offset()).toBe(0);
});

it('Marquee goes to its end and back if it is only a little too long', async () => {
  // 140 / 100 = 1.4 is within the ratio of 1.5. The 40 that overflow take 1 s each way, with 500
  // ms of rest between: at the end from 1 s to 1.5 s, back at about 2.5 s.
  widths = { slot: 100, line: 140 };
  render(marquee({ pingPongMaxRatio: 1.5, speedPtPerSec: 40, pauseMs: 500, initialDelayMs: 0 }));
  await wait(1100);
  expect(offset()).toBe(-40);
  await wait(400);
  expect(offset()).toBe(-40);
  await wait(1200);
  expect(offset()).toBe(0);
});

it('Marquee stops after `iterations` passes', async () => {
  widths = { slot: 100, line: 300 };
  const props = { iterations: 2, speedPtPerSec: 300, pauseMs: 100 };
  const { rerender } = render(marquee(props));
  await wait(600);
  expect(offset()).toBeLessThan(0);
  await wait(5000);
  // Both passes of 1 s are over by now. The first check saw movement within 600 ms, so a restart
  // caused by the new speed would show in the next second.
  rerender(marquee({ ...props, speedPtPerSec: 30 }));
  await wait(1000);
  expect(offset()).toBe(0);
});

it('AnimatedTitle lets the words rise one after another, and again for another key', async () => {
  const title = (children: string, animationKey = 'a') => (
    <TestProviders>
      <AnimatedTitle animationKey={animationKey} testID="title">
        {children}
      </AnimatedTitle>
    </TestProviders>
  );
  const { rerender } = render(title('One two three'));
  const words = () => [...screen.getByTestId('title').children] as HTMLElement[];
  const visible = () => words().map(({ style }) => Number(style.opacity) > 0);
  const risen = () => words().map(({ style }) => style.transform === 'translateY(0px)');
  expect(screen.getByLabelText('One two three')).toBe(screen.getByTestId('title'));
  expect(words().map(({ textContent }) => textContent)).toEqual(['One ', 'two ', 'three']);
  await wait(70);
  expect(visible()).toEqual([true, true, false]);
  await wait(500);
  expect(risen()).toEqual([true, true, true]);

  rerender(title('One two four'));
  // Under the same key, the words that stay keep their place and only the replaced one rises
  // again.
  expect(risen()).toEqual([true, true, false]);
  await wait(500);
  rerender(title('One two four', 'b'));
  expect(risen()).toEqual([false, false, false]);
});

import { beforeEach, expect, it, vi } from 'vitest';
import { createHeaderCollapse } from './header-collapse';

const DISTANCE = 100;

beforeEach(() => void vi.useFakeTimers());

function setUp(distance = DISTANCE) {
  const flips: boolean[] = [];
  const collapse = createHeaderCollapse((collapsed) => flips.push(collapsed));
  let input = { activeIndex: 0, distance, forceCollapsed: false };
  const update = (change: Partial<typeof input> = {}) => {
    input = { ...input, ...change };
    collapse.update(input);
  };
  const scroll = (index: number, y: number) => {
    collapse.scrollValueOf(index).setValue(y);
    collapse.reportScroll(index, y);
  };
  /** Mounts a scroll view, and returns the offsets that the frame scrolls it to. */
  const mount = (index: number) => {
    const offsets: number[] = [];
    collapse.attach(index, { scrollTo: ({ y }) => void offsets.push(y) });
    return offsets;
  };
  const amount = () => {
    const node = collapse.animatedAmountOf(input.activeIndex) as unknown as { __getValue(): number };
    return Math.min(input.distance, node.__getValue());
  };
  update();
  return { collapse, flips, update, scroll, mount, amount };
}

it('createHeaderCollapse collapses with the active panel only, and publishes `collapsed` when it flips', () => {
  const { scroll, amount, flips } = setUp();
  scroll(1, 500);
  const amounts = [-20, 40, 100, 900, 60].map((y) => {
    scroll(0, y);
    return amount();
  });
  expect(amounts).toEqual([0, 40, 100, 100, 60]);
  expect(flips).toEqual([true, false]);
});

it('createHeaderCollapse keeps the header still across tabs: only a fresh panel moves', () => {
  const { scroll, update, mount, amount } = setUp();
  const [first, second] = [mount(0), mount(1)];
  scroll(0, 700);
  update({ activeIndex: 1 });
  vi.runAllTimers();
  expect([second, amount()]).toEqual([[DISTANCE], DISTANCE]);

  scroll(1, 30);
  update({ activeIndex: 0 });
  vi.runAllTimers();
  expect([first, amount()]).toEqual([[], 30]);
  scroll(0, 720);
  expect(amount()).toBe(50);
});

it('createHeaderCollapse stays collapsed after `forceCollapsed` until the viewer scrolls up', () => {
  const { scroll, update, mount, amount, flips } = setUp();
  const offsets = mount(0);
  update({ forceCollapsed: true });
  update({ forceCollapsed: false });
  vi.runAllTimers();
  expect([offsets, amount(), flips]).toEqual([[DISTANCE], DISTANCE, [true]]);
  scroll(0, 10);
  expect([amount(), flips]).toEqual([10, [true, false]]);
});

it('createHeaderCollapse keeps a scrolled panel at its place while another one is `forceCollapsed`', () => {
  const { scroll, update, mount, collapse } = setUp();
  mount(0);
  scroll(0, 700);
  update({ activeIndex: 1, forceCollapsed: true });
  update({ activeIndex: 0, forceCollapsed: false });
  vi.runAllTimers();
  expect(collapse.activeOffset()).toBe(700);
});

it('createHeaderCollapse keeps a panel at its place when its rows hold more or fewer items', () => {
  const { collapse, scroll, mount, amount } = setUp();
  const offsets = mount(0);
  scroll(0, 700);
  collapse.regroup(0, 0.5);
  // The content has become shorter.
  scroll(0, 350);
  vi.runAllTimers();
  expect([offsets, amount()]).toEqual([[DISTANCE + 300], DISTANCE]);
});

it('createHeaderCollapse scrolls nothing for an empty header', () => {
  const { update, mount } = setUp(0);
  const offsets = mount(0);
  update({ forceCollapsed: true });
  vi.runAllTimers();
  expect(offsets).toEqual([]);
});

it('createHeaderCollapse stays collapsed when the header grows', () => {
  const { scroll, update, amount } = setUp();
  scroll(0, 110);
  update({ distance: 160 });
  expect(amount()).toBe(160);
});

it("createHeaderCollapse starts a new scroll view at the old offset, and drops the old view's request", async () => {
  const { collapse, scroll, mount } = setUp();
  const old = mount(0);
  scroll(0, 400);
  collapse.rewind(0);
  collapse.attach(0, null);
  const replacement = mount(0);
  await vi.runAllTimersAsync();
  expect([old, replacement.at(-1)]).toEqual([[], DISTANCE]);
});

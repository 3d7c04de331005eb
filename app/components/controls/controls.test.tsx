import { fireEvent, render, screen } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { isRightToLeft } from '#app/platform';
import { renderWithProviders, TestProviders } from '#test/kit';
import { Button, CoreText } from '../core';
import { pageIndexAtOffset, Range, Select, SwitchRow, Tabs, Toggle, visibleLogicalPageRange } from '.';
import { valueAfterStep, valueAtPosition } from './range-values';

const BYTE = { min: 0, max: 255, step: 1 };
const UNEVEN = { min: 10, max: 20, step: 3 };

it.each([
  [5, BYTE, 0],
  [12, BYTE, 0],
  [100, BYTE, 128],
  [188, BYTE, 255],
  [500, BYTE, 255],
  [71, UNEVEN, 13],
  [188, UNEVEN, 19],
  [188, { min: 0, max: 10, step: 4 }, 8],
  [56, { min: 0, max: 1 }, 0.25],
])('valueAtPosition reads the value at %d points of a track of 200: %j', (x, scale, value) => {
  expect(valueAtPosition(x, 200, scale)).toBe(value);
  expect(valueAtPosition(x, 0, scale)).toBeNull();
  expect(valueAtPosition(x, 20, scale)).toBe(scale.min);
});

it.each([
  [3, 1, { min: 0, max: 10 }, 4],
  [19, 1, UNEVEN, 19],
  [13, -1, UNEVEN, 10],
  [255, 1, BYTE, 255],
] as const)('valueAfterStep steps from %d by %d on %j', (value, direction, scale, next) => {
  expect(valueAfterStep(value, direction, scale)).toBe(next);
});

it('Range reports a step to both listeners, and none at the end', () => {
  const heard: (string | number)[] = [];
  const slider = (value: number, disabled = false) => (
    <TestProviders>
      <Range
        {...BYTE}
        value={value}
        disabled={disabled}
        onValueChange={(next) => heard.push('moves', next)}
        onSlidingComplete={(next) => heard.push('rests', next)}
      />
    </TestProviders>
  );
  const { rerender } = render(slider(254));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  rerender(slider(255));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  rerender(slider(100, true));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft' });
  expect(heard).toEqual(['moves', 255, 'rests', 255]);
});

it('Toggle switches by its label too, unless it is disabled', () => {
  const onValueChange = vi.fn();
  renderWithProviders(
    <>
      <Toggle checked label="Sound" onValueChange={onValueChange} />
      <Toggle checked label="Light" onValueChange={onValueChange} disabled />
    </>,
  );
  fireEvent.click(screen.getByText('Light'));
  fireEvent.click(screen.getByText('Sound'));
  expect(onValueChange.mock.calls).toEqual([[false]]);
});

it('SwitchRow flips once wherever it is pressed, but not by its other controls', () => {
  const onValueChange = vi.fn();
  const onAbout = vi.fn();
  const row = (disabled: boolean) => (
    <SwitchRow checked onValueChange={onValueChange} disabled={disabled} accessibilityLabel="GIFs">
      <CoreText>Show GIFs</CoreText>
      <Button onPress={onAbout}>About GIFs</Button>
    </SwitchRow>
  );
  const { rerender } = renderWithProviders(row(false));
  fireEvent.click(screen.getByText('Show GIFs'));
  fireEvent.click(screen.getByRole('switch'));
  fireEvent.click(screen.getByText('About GIFs'));
  expect(onValueChange.mock.calls).toEqual([[false], [false]]);
  expect(onAbout).toHaveBeenCalledOnce();
  rerender(row(true));
  fireEvent.click(screen.getByText('Show GIFs'));
  expect(onValueChange).toHaveBeenCalledTimes(2);
});

it('Select picks the value of an option and closes', () => {
  const onValueChange = vi.fn();
  const options = [
    { value: 'en', label: 'English' },
    { value: 'de', label: 'German' },
  ];
  renderWithProviders(
    <Select value="en" options={options} onValueChange={onValueChange} accessibilityLabel="Language" />,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Language, English' }));
  fireEvent.click(screen.getByRole('radio', { name: 'German' }));
  expect(onValueChange.mock.calls).toEqual([['de']]);
  expect(screen.queryByRole('radio')).toBeNull();
});

it('Tabs distinguishes a tap on the active tab from a tab change', () => {
  const [onChange, onActiveTabRetap] = [vi.fn(), vi.fn()];
  const tabs = ['Live', 'Clips'].map((label) => ({ key: label, label }));
  renderWithProviders(
    <Tabs tabs={tabs} activeIndex={0} onChange={onChange} onActiveTabRetap={onActiveTabRetap} />,
  );
  for (const tab of screen.getAllByRole('tab')) fireEvent.click(tab);
  expect([onChange.mock.calls, onActiveTabRetap.mock.calls]).toEqual([[[1]], [[0]]]);
});

describe('pages', () => {
  it.each([
    [0, 0, { first: 0, last: 0 }],
    [0, 50, { first: 0, last: 1 }],
    [150, 0, { first: 1, last: 2 }],
    [100, 20, { first: 0, last: 2 }],
    [-30, 0, { first: 0, last: 0 }],
    [260, 0, { first: 2, last: 2 }],
  ])('visibleLogicalPageRange at %d with a look-ahead of %d', (offset, lookahead, range) => {
    expect(visibleLogicalPageRange(offset, 100, 3, lookahead)).toEqual(range);
  });

  it.each([2.625, 2.75])('shows one page at rest with %d pixels a point', (density) => {
    const toPoints = (pixels: number) => Math.fround(pixels / density);
    const range = visibleLogicalPageRange(toPoints(3 * 1080), toPoints(1080), 6, 0);
    expect(range).toEqual({ first: 3, last: 3 });
  });

  it('pageIndexAtOffset counts from the start edge', () => {
    expect([0, 99.6, 240].map((offset) => pageIndexAtOffset(offset, 100, 3))).toEqual([0, 1, 2]);
    isRightToLeft.install(true);
    expect([0, -99.6, -240].map((offset) => pageIndexAtOffset(offset, 100, 3))).toEqual([0, 1, 2]);
    expect(pageIndexAtOffset(0, 0, 3)).toBe(0);
  });
});

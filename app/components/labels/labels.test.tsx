import { act, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { renderWithProviders, TestProviders } from '#test/kit';
import { IconGift } from '../icons';
import { darkTheme } from '../theme';
import { Chip, ContentMetadataTag, InFeatureNotification, Placeholder, ProgressBar } from '.';

beforeEach(() => void vi.useFakeTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

it('ProgressBar drains over its duration, excluding pauses, and ends once', async () => {
  const onAnimationEnd = vi.fn();
  const bar = (props: { value: number; paused?: boolean; animationDuration?: number }) => (
    <TestProviders>
      <ProgressBar
        animationDirection="down"
        animationDuration={10}
        onAnimationEnd={onAnimationEnd}
        accessibilityLabel="Time left"
        {...props}
      />
    </TestProviders>
  );
  const { rerender } = render(bar({ value: 50 }));
  const left = () => Number(screen.getByRole('progressbar').getAttribute('aria-valuenow'));
  const fill = () => {
    const { transform } = (screen.getByRole('progressbar').firstElementChild as HTMLElement).style;
    return Number(/scaleX\((.+)\)/.exec(transform)?.[1]);
  };
  await wait(4000);
  expect(left()).toBe(30);
  expect(fill()).toBeCloseTo(0.3, 2);

  rerender(bar({ value: 50, paused: true }));
  await wait(60_000);
  expect(fill()).toBeCloseTo(0.3, 2);
  rerender(bar({ value: 50 }));
  await wait(5900);
  expect(onAnimationEnd).not.toHaveBeenCalled();
  await wait(200);
  expect(onAnimationEnd).toHaveBeenCalledOnce();
  expect([left(), fill()]).toEqual([0, 0]);

  rerender(bar({ value: 50 }));
  await wait(20_000);
  expect(onAnimationEnd).toHaveBeenCalledOnce();
  rerender(bar({ value: 20 }));
  await wait(5000);
  expect(left()).toBe(10);
  // The new duration is shorter than the time left: the bar must not refill.
  rerender(bar({ value: 20, animationDuration: 2 }));
  await wait(20);
  expect(fill()).toBeLessThanOrEqual(0.2);
});

it('ProgressBar tells a screen reader no more than 100 %', () => {
  renderWithProviders(<ProgressBar value={150} accessibilityLabel="Goal" />);
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('100');
});

it('ProgressBar ends at once when there is no time', async () => {
  const onAnimationEnd = vi.fn();
  renderWithProviders(
    <ProgressBar value={0} animationDirection="down" animationDuration={0} onAnimationEnd={onAnimationEnd} />,
  );
  await wait(0);
  expect(onAnimationEnd).toHaveBeenCalledOnce();
});

it.each([
  [{ fontSize: 'heading' }, darkTheme.fontSize.heading * 1.4],
  [{}, darkTheme.fontSize.base * 1.4],
  [{ height: 42, fontSize: 'base' }, 42],
] as const)('Placeholder has the height of its content: %j', (props, height) => {
  renderWithProviders(<Placeholder {...props} lineCount={2} animated={false} testID="row" />);
  const lines = [0, 1].map((line) => screen.getByTestId(`row-line-${line}`).style);
  expect(lines.map((style) => Number.parseFloat(style.height))).toEqual([
    'fontSize' in props ? Math.round(height) : height,
    'fontSize' in props ? Math.round(height) : height,
  ]);
  expect(lines.map((style) => style.marginTop)).toEqual(['', `${darkTheme.spacing.s0050}px`]);
});

it('Chip is a tab by default, and says whether it is selected', () => {
  const onPress = vi.fn();
  renderWithProviders(
    <>
      <Chip label="All" selected />
      <Chip label="Off" disabled onPress={onPress} />
    </>,
  );
  const [all, off] = screen.getAllByRole('tab');
  off?.click();
  expect([all, off].map((tab) => tab?.getAttribute('aria-selected'))).toEqual(['true', 'false']);
  expect(onPress).not.toHaveBeenCalled();
});

it('ContentMetadataTag puts its testID on the pressable element', () => {
  renderWithProviders(
    <>
      <ContentMetadataTag testID="plain">Ad</ContentMetadataTag>
      <ContentMetadataTag testID="button" icon={{ component: IconGift }} onPress={() => {}}>
        Gifts
      </ContentMetadataTag>
    </>,
  );
  expect(screen.getByTestId('plain').getAttribute('role')).toBeNull();
  expect(screen.getByRole('button', { name: 'Gifts' }).dataset.testid).toBe('button');
});

it.each([
  [{ title: 'Title', description: 'Text' }, ['Title', 'Text Why?']],
  [{ title: 'Title' }, ['Title Why?']],
  [{ description: 'Text' }, ['Text Why?']],
  [{}, ['Why?']],
])('InFeatureNotification ends its last line with its link: %j', (message, lines) => {
  const link = { children: 'Why?', onPress() {} };
  renderWithProviders(<InFeatureNotification type="error" message={{ ...message, link }} testID="card" />);
  const texts = [...screen.getByTestId('card').querySelectorAll('div[dir=auto]')];
  expect(texts.map(({ textContent }) => textContent)).toEqual(lines);
});

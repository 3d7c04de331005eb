import { act, render } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { TestProviders } from '#test/kit';
import { HighlightProgressBar, HighlightProgressBarPausedProvider } from '.';

beforeEach(() => void vi.useFakeTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

it('HighlightProgressBarPausedProvider delays the end by the time paused', async () => {
  const onDurationEnd = vi.fn();
  const bar = (paused: boolean) => (
    <TestProviders>
      <HighlightProgressBarPausedProvider paused={paused}>
        <HighlightProgressBar duration={2} onDurationEnd={onDurationEnd} />
      </HighlightProgressBarPausedProvider>
    </TestProviders>
  );
  const { rerender } = render(bar(false));
  await wait(1000);
  rerender(bar(true));
  await wait(3000);
  rerender(bar(false));
  await wait(900);
  expect(onDurationEnd).not.toHaveBeenCalled();
  await wait(200);
  expect(onDurationEnd).toHaveBeenCalledOnce();
});

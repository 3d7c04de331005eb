// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { accessibility } from '#app/platform';
import { countdownText, useZelvaneCountdownAnnouncement, zelvaneStatusText } from '.';

const intl = createIntl({ locale: 'en' });

it.each([
  [-3, '0:00'],
  [3599.9, '59:59'],
  [3725, '1:02:05'],
])('countdownText: %d s reads %s', (seconds, text) => {
  expect(countdownText(intl, seconds)).toBe(text);
});

it.each([
  [{ approaching: true, level: 2, percent: 5, secondsRemaining: 0 }, 'Incoming'],
  [{ level: 2, percent: 99.9, secondsRemaining: 90 }, 'Level 2, 99% complete, 2 minutes remaining'],
  [{ secondsRemaining: 29 }, 'Level 0, 1 minute remaining'],
])('zelvaneStatusText: %j', (status, text) => {
  expect(zelvaneStatusText(intl, status)).toBe(text);
});

it('useZelvaneCountdownAnnouncement: speaks once for each minute, and never for a first value', () => {
  const announce = vi.spyOn(accessibility(), 'announce').mockImplementation(() => {});
  const { rerender } = renderHook(({ seconds }) => useZelvaneCountdownAnnouncement(`${seconds}`, seconds), {
    initialProps: { seconds: 300 as number | undefined },
  });
  for (const seconds of [299, 240, 239, undefined, 100]) rerender({ seconds });
  expect(announce.mock.calls.flat()).toEqual(['299', '239']);
});

import { expect, it } from 'vitest';
import { alerts, clipboard, createMemoryAlerts } from '#app/platform';
import { copyToken } from './actions';
import { devToolsSheetGeometry, settledHeight } from './geometry';

const DETENTS = { peek: 100, defaultDetent: 500, max: 800 };

it.each([
  [20, 100, 0, false, 100],
  [300, 300, 0.5, false, 300],
  [480, 480, 0.95, false, 500],
  [500, 500, 1, true, 500],
  [530, 530, 1, true, 500],
  [900, 800, 1, true, 800],
])('devToolsSheetGeometry at height %i', (height, clampedHeight, scrimOpacity, scrimInteractive, settled) => {
  expect(devToolsSheetGeometry(height, DETENTS)).toEqual({ clampedHeight, scrimOpacity, scrimInteractive });
  expect(settledHeight(height, DETENTS)).toBe(settled);
});

it('copyToken reports a missing token and a refused write, without showing the token', async () => {
  const recorded = createMemoryAlerts();
  alerts.install(recorded);
  clipboard.install({ setString: () => Promise.reject(new Error('refused')) });
  await copyToken(null);
  await copyToken('secret');
  expect(recorded.shown.map(({ title }) => title)).toEqual(['No token', 'OAuth Token']);
  expect(JSON.stringify(recorded.shown)).not.toContain('secret');
});

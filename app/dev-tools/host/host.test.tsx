import { expect, it } from 'vitest';
import { isKavelCaptureEnabled } from '#app/telemetry';
import { renderWithProviders } from '#test/kit';
import { KavelDebugCaptureController } from './capture-controller';

it('KavelDebugCaptureController captures until the last surface unmounts', () => {
  const feed = renderWithProviders(<KavelDebugCaptureController />);
  renderWithProviders(<KavelDebugCaptureController />).unmount();
  expect(isKavelCaptureEnabled()).toBe(true);
  feed.unmount();
  expect(isKavelCaptureEnabled()).toBe(false);
});

/*
 * Renders a feature in AvailabilityWrapper beside a sibling and compares the availability events
 * that come out. Each show call gets a new platform and a new mount, while the record of sent
 * beacons lives in the module and carries over between calls. That is what makes the once-per-key
 * rule visible.
 */
import { screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { AvailabilityWrapper, type AvailabilityWrapperProps, clearBeaconsForKey } from '.';

const Broken = () => {
  throw new Error('no data');
};

/** The feature's availability events, in order. */
function show(props: Partial<AvailabilityWrapperProps> = {}, isBroken = false) {
  const { platform, events } = createTestPlatform();
  const { unmount } = renderWithProviders(
    <>
      <AvailabilityWrapper name="SubButton" category="monetization" {...props}>
        {isBroken ? <Broken /> : <Text>Subscribe</Text>}
      </AvailabilityWrapper>
      <Text>beside</Text>
    </>,
    { platform },
  );
  // Throws if the sibling is gone, so every show also proves that a crash stayed inside the
  // wrapper.
  screen.getByText('beside');
  unmount();
  return events.map(({ properties }) => properties.reason ?? properties.is_available);
}

it('AvailabilityWrapper reports a feature once per key, and again when the key is cleared', () => {
  const shown = [show({ beaconKey: '1' }), show({ beaconKey: '1' }), show({ beaconKey: '2' })];
  expect(shown).toEqual([[true], [], [true]]);
  clearBeaconsForKey('1');
  expect([show({ beaconKey: '1' }), show({ beaconKey: '2' })]).toEqual([[true], []]);
  // Without a key the limit is one beacon per mount, and each show is a new mount.
  expect([show(), show()]).toEqual([[true], [true]]);
});

it('AvailabilityWrapper drops a feature that fails, says why, and never calls it available', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(show({ beaconKey: '1' }, true)).toEqual(['no data']);
  // The crash left the key free, so a working render can still report it.
  expect(show({ beaconKey: '1' })).toEqual([true]);
  // Switching the beacon off silences only the good news; a crash is still reported.
  expect(show({ beaconEnabled: false }, true)).toEqual(['no data']);
  expect(() => show({ mode: 'beacon' }, true)).toThrow('no data');
});

it('AvailabilityWrapper sends no beacon in boundary mode', () => {
  expect(show({ mode: 'boundary' })).toEqual([]);
});

import { screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { resolveVodRouteFork, VodHostHandoff, type VodRouteForkInput } from '.';
import { canSwitchVodToVertical } from './route-fork';

const portrait = { isPortrait: true };
const capable: VodRouteForkInput = {
  loading: false,
  errored: false,
  renditions: [portrait],
  hasVodCapability: true,
  corvaleEnabled: true,
  isPhone: true,
  storedPrefersClassic: false,
};

it.each<[Partial<VodRouteForkInput>, string | null]>([
  [{}, 'vertical'],
  [{ loading: true, renditions: null }, null],
  [{ loading: true, storedPrefersClassic: true }, 'classic'],
  [{ loading: true, explicitClassicRequest: true }, 'classic'],
  [{ loading: true, isPhone: false }, 'classic'],
  [{ hasVodCapability: false }, 'classic'],
  [{ errored: true }, 'classic'],
  [{ renditions: null }, 'classic'],
  [{ renditions: [portrait, { isPortrait: false }] }, 'classic'],
])('resolveVodRouteFork chooses the theatre of a past broadcast: %j %s', (change, kind) => {
  expect(resolveVodRouteFork({ ...capable, ...change })).toBe(kind);
});

it('VodHostHandoff gives each video to the host once', () => {
  const openVodAtTimestamp = vi.fn();
  installFakeHost({ [HOST_NAVIGATION_MODULE]: { openVodAtTimestamp } });
  const { rerender } = renderWithProviders(<VodHostHandoff videoId="1" timestampSeconds={5} />);
  rerender(<VodHostHandoff videoId="1" timestampSeconds={9} />);
  rerender(<VodHostHandoff videoId="2" timestampSeconds={9} />);
  expect(openVodAtTimestamp.mock.calls).toEqual([
    ['1', 5],
    ['2', 9],
  ]);
  expect(screen.queryByText("This video isn't available here.")).toBeNull();
});

it('VodHostHandoff shows a notice where no host can open the video', () => {
  renderWithProviders(<VodHostHandoff videoId="1" />);
  screen.getByText("This video isn't available here.");
});

it.each([
  [{ storedPrefersClassic: true }, true],
  [{ corvaleEnabled: false }, false],
  [{ isPhone: false }, false],
  [{ renditions: [{ isPortrait: false }] }, false],
])('canSwitchVodToVertical with %j: %s', (change, canSwitch) => {
  expect(canSwitchVodToVertical({ ...capable, ...change })).toBe(canSwitch);
});

/*
 * Checks that the empty state's button exists only with a host, and that a click opens the
 * directory once.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { FollowingEmpty } from './states';

it.each([
  ['offers to browse channels in the host', true],
  ['has no dead button without a host', false],
])('FollowingEmpty %s', (_case, hasHost) => {
  const openDirectory = vi.fn();
  installFakeHost(hasHost ? { VexoraRNHostNavigation: { openChannel: vi.fn(), openDirectory } } : {});
  renderWithProviders(<FollowingEmpty />);
  const button = screen.queryByText('Browse channels');
  if (button) fireEvent.click(button);
  // One comparison covers both facts: [true, 1] with a host and [false, 0] without.
  expect([button !== null, openDirectory.mock.calls.length]).toEqual([hasHost, Number(hasHost)]);
});

import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { useReportMiniPlayerSound } from '#app/theatre-session/entry';
import { useVolumeMute } from './use-volume-mute';

const volume = vi.hoisted(() => ({ subscribe: vi.fn(), getVolume: vi.fn() }));
vi.mock('#app/player', () => ({ systemVolume: volume, subscribeVolumeOutput: () => ({ remove: noop }) }));

it.each([
  [0, [], true],
  [0, [0.2], false],
  [0.5, [0], true],
  [0.5, [0, 0.1, 0.05], false],
])('useVolumeMute: from volume %d, the changes %j leave muted %s', async (initial, changes, isMuted) => {
  volume.getVolume.mockResolvedValue(initial);
  volume.subscribe.mockReturnValue({ remove: noop });
  const { result } = await act(async () => renderHook(useVolumeMute));
  for (const change of changes) act(() => volume.subscribe.mock.lastCall?.[0](change));
  expect(result.current[0]).toBe(isMuted);
});

it('useVolumeMute: begins muted beside a mini player that is heard, and leaves the volume keys to it', async () => {
  renderHook(() => useReportMiniPlayerSound(true));
  volume.getVolume.mockResolvedValue(0.5);
  volume.subscribe.mockReturnValue({ remove: noop });
  const { result } = await act(async () => renderHook(useVolumeMute));
  expect(result.current[0]).toBe(true);
  act(() => volume.subscribe.mock.lastCall?.[0](0.6));
  expect(result.current[0]).toBe(true);
});

import { renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { useLivePicture } from './remote-image';

it.each([
  ['android', [true, false]],
  ['ios', [true, true]],
] as const)(
  'useLivePicture on %s: same address on the next render, and in a card an hour later',
  (os, same) => {
    vi.useFakeTimers();
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    const address = 'https://pictures.example/orla.jpg?width=640';
    const card = renderHook(() => useLivePicture(address));
    const first = card.result.current;
    vi.advanceTimersByTime(3_600_000);
    card.rerender();
    const later = renderHook(() => useLivePicture(address)).result.current;
    expect([card.result.current === first, later === first]).toEqual(same);
    // The service is asked for the address that it gave.
    expect(later?.split('#')[0]).toBe(address);
  },
);

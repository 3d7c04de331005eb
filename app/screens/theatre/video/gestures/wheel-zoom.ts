import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/** A no-op on phones, which have no mouse wheel. */
export function useWheelZoom(
  _box: RefObject<HostInstance | null>,
  _zoomBy: (factor: number, x: number, y: number) => void,
): void {}

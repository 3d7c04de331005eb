import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { Size } from './pip-window-size';

interface WindowSizes {
  before: Size;
  /** The window's size in picture-in-picture; null until the system has shrunk it. */
  inPip: Size | null;
}

const isSameSize = (a: Size | null | undefined, b: Size) => a?.width === b.width && a.height === b.height;

function nextSizes(sizes: WindowSizes | null, window: Size, isEntering: boolean, isActive: boolean) {
  if (!isEntering && !isActive) return isSameSize(sizes?.inPip, window) ? sizes : null;
  if (!sizes) return { before: window, inPip: null };
  if (!isActive) return sizes;
  const hasShrunk = window.width < sizes.before.width && window.height < sizes.before.height;
  if (hasShrunk) return isSameSize(sizes.inPip, window) ? sizes : { ...sizes, inPip: window };
  return sizes.inPip ? { ...sizes, inPip: null } : sizes;
}

/** True after picture-in-picture has ended, for as long as the window still has its small size. */
export function usePipWindowLingering(isEntering: boolean, isActive: boolean): boolean {
  const window = useWindowDimensions();
  const [stored, setStored] = useState<WindowSizes | null>(null);
  const sizes = nextSizes(stored, window, isEntering, isActive);
  if (sizes !== stored) setStored(sizes);
  return !isActive && isSameSize(sizes?.inPip, window);
}

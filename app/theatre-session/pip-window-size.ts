import { useMemo, useState } from 'react';
import { useWindowDimensions } from 'react-native';

export interface Size {
  width: number;
  height: number;
}

/** The window and the frame as they were when the host first reported a frame. */
interface Snapshot {
  window: Size;
  frame: Size;
  /** Whether the host has since reported another frame. */
  nativeReReported: boolean;
}

const isPortrait = ({ width, height }: Size) => height > width;

function nextSnapshot(snapshot: Snapshot | null, window: Size, frame: Size | null): Snapshot | null {
  if (!frame) return null;
  if (!snapshot) return { window, frame, nativeReReported: false };
  const isSameFrame = frame.width === snapshot.frame.width && frame.height === snapshot.frame.height;
  return snapshot.nativeReReported || isSameFrame ? snapshot : { ...snapshot, nativeReReported: true };
}

function chooseSize({ window: before, nativeReReported }: Snapshot, window: Size, frame: Size): Size {
  const hasShrunk = window.width < before.width && window.height < before.height;
  const isCovered = before.width <= frame.width && before.height <= frame.height;
  const isWindowStale = nativeReReported && isPortrait(window) !== isPortrait(frame);
  return (hasShrunk || isCovered) && !isWindowStale ? window : frame;
}

/**
 * The size in which to lay out a compact stage: the frame that the host reported, until the system has resized
 * the window itself. Without a frame it is the window's size.
 */
export function usePipWindowSize(frame: Size | null): Size {
  const window = useWindowDimensions();
  const [stored, setStored] = useState<Snapshot | null>(null);
  const snapshot = nextSnapshot(stored, window, frame);
  if (snapshot !== stored) setStored(snapshot);
  const { width, height } = frame && snapshot ? chooseSize(snapshot, window, frame) : window;
  return useMemo(() => ({ width, height }), [width, height]);
}

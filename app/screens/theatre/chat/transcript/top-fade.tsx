import type { LegendListRef } from '@legendapp/list/react-native';
import { type RefObject, useCallback, useEffect, useLayoutEffect, useMemo } from 'react';
import type { ScrollView } from 'react-native';
import { type SharedValue, useAnimatedRef, useScrollOffset, useSharedValue } from 'react-native-reanimated';
import { useInputSurfaceSelector } from '../input';

/** The opacity of a row whose visible part is at the very top. */
export const FADED_ROW_MIN_OPACITY = 0.02;

/** The shared values that fade rows on the UI thread. */
export interface TranscriptTopFade {
  attachScrollView(scrollView: ScrollView | null): void;
  scrollOffset: SharedValue<number>;
  /** The length over which rows fade, in points from the list's top. */
  length: SharedValue<number>;
  /** The distance from the list's top to its first row; infinite until it is known. */
  contentInset: SharedValue<number>;
  listRef: RefObject<LegendListRef | null>;
}

export interface TranscriptTopFadeOptions {
  length?: number;
  /** The length that replaces `length` while the viewer types or has a tray open. */
  inputSurfaceLength?: number;
  listRef: RefObject<LegendListRef | null>;
  listHeight: number;
  contentPadding: number;
  bottomAnchored: boolean;
}

/** A row's opacity, from the middle of its visible part. `top` counts from the list's top. */
export function topFadeOpacity(top: number, height: number, length: number): number {
  'worklet';
  if (length <= 0 || !Number.isFinite(top)) return 1;
  const visibleTop = Math.max(0, top);
  const visibleBottom = Math.max(visibleTop, top + height);
  const middle = Math.min(length, (visibleTop + visibleBottom) / 2);
  return FADED_ROW_MIN_OPACITY + (1 - FADED_ROW_MIN_OPACITY) * (middle / length);
}

/** Where the last row ends; 0 without rows. */
function contentEnd(list: LegendListRef): number {
  const { data, positionAtIndex, sizeAtIndex } = list.getState();
  const last = data.length - 1;
  const end = last < 0 ? 0 : positionAtIndex(last) + sizeAtIndex(last);
  return Number.isFinite(end) ? end : 0;
}

/** The values that fade the rows at the list's top; null while neither length asks for a fade. */
export function useTranscriptTopFade(options: TranscriptTopFadeOptions): TranscriptTopFade | null {
  const { length = 0, inputSurfaceLength = 0, listRef, listHeight, contentPadding, bottomAnchored } = options;
  const isActive = Math.max(length, inputSurfaceLength) > 0;
  const scrollRef = useAnimatedRef<ScrollView>();
  const scrollOffset = useScrollOffset(isActive ? scrollRef : null);
  const fadeLength = useSharedValue(length);
  const contentInset = useSharedValue(Number.POSITIVE_INFINITY);

  useLayoutEffect(() => {
    const list = listRef.current;
    if (isActive && list) scrollOffset.value = list.getState().scroll;
  }, [isActive, listRef, scrollOffset]);

  useEffect(() => {
    const list = listRef.current;
    if (!isActive || !list) return;
    const place = (end: number) => {
      const spare = bottomAnchored ? Math.max(0, listHeight - 2 * contentPadding - end) : 0;
      contentInset.value = contentPadding + spare;
      // A list that is too short to scroll sends no scroll event to correct its initial offset.
      if (spare > 0) scrollOffset.value = 0;
    };
    place(contentEnd(list));
    return list.getState().listen('totalSize', place);
  }, [isActive, listRef, listHeight, contentPadding, bottomAnchored, contentInset, scrollOffset]);

  const attachScrollView = useCallback(
    (scrollView: ScrollView | null) => {
      if (scrollView) scrollRef(scrollView);
    },
    [scrollRef],
  );
  return useMemo(
    () => (isActive ? { attachScrollView, scrollOffset, length: fadeLength, contentInset, listRef } : null),
    [isActive, attachScrollView, scrollOffset, fadeLength, contentInset, listRef],
  );
}

interface TranscriptTopFadeLengthProps {
  fade: TranscriptTopFade;
  length?: number;
  inputSurfaceLength?: number;
}

/** Applies the fade's length. A separate component, so that opening a tray re-renders nothing else. */
export function TranscriptTopFadeLength({
  fade,
  length = 0,
  inputSurfaceLength,
}: TranscriptTopFadeLengthProps) {
  const isInputOpen = useInputSurfaceSelector(({ inputSurfaceOpen }) => inputSurfaceOpen);
  const current = isInputOpen ? (inputSurfaceLength ?? length) : length;
  useLayoutEffect(() => {
    fade.length.value = current;
  }, [fade, current]);
  return null;
}

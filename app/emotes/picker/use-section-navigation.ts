import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffect, useRef, useState } from 'react';
import { clock, type TimerHandle, useLatestRef, useReduceMotion } from '#app/platform';
import type { ScrollEvent } from './collapsing-picker-chrome';
import { type GridLayout, sectionKeyAt } from './grid-layout';
import { useEmotePickerGridFocus } from './use-grid-focus';

/** A jump is over after this long without a scroll event. Not every host reports the end of a scroll. */
const JUMP_QUIET_MS = 250;

export interface GridScrollCallbacks {
  onScroll?(event: ScrollEvent): void;
  onScrollBeginDrag?(event: ScrollEvent): void;
  /** Takes the scroll events of a jump, in place of `onScroll`. */
  onProgrammaticScroll?(event: ScrollEvent): void;
  onCategoryJump?(): void;
}

/** Joins the tabs and the grid: a tab jumps to its section, and scrolling selects the section's tab. */
export function useSectionNavigation(layout: GridLayout, callbacks: GridScrollCallbacks) {
  const listRef = useRef<LegendListRef>(null);
  const firstKey = layout.items[0]?.key;
  const focus = useEmotePickerGridFocus(firstKey);
  const [activeKey, setActiveKey] = useState<string>();
  const latest = useLatestRef({ layout, callbacks, reduceMotion: useReduceMotion() });

  const [actions] = useState(() => {
    let jumpTimer: TimerHandle | null = null;
    function endJump(): void {
      if (jumpTimer !== null) clock().clearTimeout(jumpTimer);
      jumpTimer = null;
    }
    function continueJump(): void {
      endJump();
      jumpTimer = clock().setTimeout(() => {
        endJump();
        focus.applyPendingSectionFocus();
      }, JUMP_QUIET_MS);
    }
    return {
      endJump,
      jumpTo(key: string) {
        const { layout, callbacks, reduceMotion } = latest.current;
        callbacks.onCategoryJump?.();
        continueJump();
        const offset = layout.sectionOffsets.get(key);
        if (offset !== undefined) void listRef.current?.scrollToOffset({ offset, animated: !reduceMotion });
        setActiveKey(key);
        focus.requestSectionFocus(key);
      },
      onScroll(event: ScrollEvent) {
        const { layout, callbacks } = latest.current;
        if (jumpTimer !== null) {
          continueJump();
          callbacks.onProgrammaticScroll?.(event);
          return;
        }
        callbacks.onScroll?.(event);
        const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
        // A short last section never reaches the top of the list.
        const isAtEnd =
          contentOffset.y > 0 && contentOffset.y + layoutMeasurement.height >= contentSize.height - 1;
        setActiveKey(sectionKeyAt(layout, isAtEnd ? contentSize.height : contentOffset.y + 1));
      },
      onScrollBeginDrag(event: ScrollEvent) {
        endJump();
        focus.cancelPendingSectionFocus();
        latest.current.callbacks.onScrollBeginDrag?.(event);
      },
    };
  });
  useEffect(() => actions.endJump, [actions]);

  const { focusSectionKey, reportFocusNode } = focus;
  return { ...actions, listRef, activeKey: activeKey ?? firstKey, focusSectionKey, reportFocusNode };
}

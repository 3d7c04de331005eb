import { useEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { moveScreenReaderTo } from '#app/components';
import { clock, type TimerHandle, useLatestRef, useScreenReaderEnabled } from '#app/platform';

/** How long a jump may scroll before the focus follows. */
const SETTLE_MS = 350;

/** Moves the screen reader to the grid's first tile, and after a jump to the section's first tile. */
export function useEmotePickerGridFocus(firstSectionKey: string | undefined) {
  const isEnabled = useLatestRef(useScreenReaderEnabled());
  const [requestedKey, setRequestedKey] = useState<string>();
  const [focus] = useState(() => {
    let target: { key: string; node: HostInstance } | null = null;
    /** The section that awaits the focus; `true` for whichever comes first. */
    let pending: string | boolean = true;
    let timer: TimerHandle | null = null;
    function stopTimer(): void {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    }
    function applyIfReady(): void {
      if (timer !== null || !target || (pending !== true && pending !== target.key)) return;
      pending = false;
      if (isEnabled.current) moveScreenReaderTo(target.node);
    }
    function applyPendingSectionFocus(): void {
      stopTimer();
      applyIfReady();
    }
    return {
      stopTimer,
      applyPendingSectionFocus,
      reportFocusNode(key: string, node: HostInstance | null) {
        if (node) target = { key, node };
        else if (target?.key === key) target = null;
        applyIfReady();
      },
      requestSectionFocus(key: string) {
        stopTimer();
        pending = key;
        timer = clock().setTimeout(applyPendingSectionFocus, SETTLE_MS);
        setRequestedKey(key);
      },
      cancelPendingSectionFocus() {
        stopTimer();
        pending = false;
      },
    };
  });
  useEffect(() => focus.stopTimer, [focus]);
  return { ...focus, focusSectionKey: requestedKey ?? firstSectionKey };
}

import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useLatestRef } from '#app/platform';
import type { BottomSheetProps, SheetLifecycle } from './bottom-sheet-props';
import type { SheetBacking } from './sheet-backing';

export type SheetRenderMode = 'bottom' | 'side';

export function useBreakpointRenderMode({
  renderAsAboveBreakpoint,
  breakpointCondition,
}: Pick<BottomSheetProps, 'renderAsAboveBreakpoint' | 'breakpointCondition'>) {
  // Conditions look at the window: a turn of the phone asks them again.
  useWindowDimensions();
  const isSide = renderAsAboveBreakpoint === 'side' && breakpointCondition?.() === true;
  return { renderMode: (isSide ? 'side' : 'bottom') as SheetRenderMode };
}

interface BackingHandoffOptions extends Pick<BottomSheetProps, 'visible' | 'onClosed' | 'onDismiss'> {
  backing: SheetBacking;
  renderMode: SheetRenderMode;
}

/**
 * Decides who draws a showing of the sheet, from its opening to the end of its closing, and reports that end once.
 * The phone's own sheet knows no side panels, and may refuse: then the showing goes on in ours.
 */
export function useBackingHandoff({
  visible,
  backing,
  renderMode,
  onClosed,
  onDismiss,
}: BackingHandoffOptions) {
  const [current, setCurrent] = useState<SheetBacking | null>(null);
  if (visible && current === null) {
    setCurrent(backing === 'native' && renderMode === 'bottom' ? 'native' : 'rn');
  }

  const latest = useLatestRef({ visible, current, onClosed, onDismiss });
  const showing = useRef({ isOpen: false, isDismissed: false });
  useEffect(() => {
    if (visible) showing.current = { isOpen: true, isDismissed: false };
  }, [visible]);

  const [handoff] = useState(() => {
    const finish = () => {
      const { isOpen, isDismissed } = showing.current;
      if (!isOpen) return;
      showing.current = { isOpen: false, isDismissed: false };
      setCurrent(null);
      if (isDismissed) latest.current.onDismiss?.();
      latest.current.onClosed?.();
    };
    const lifecycleOf = (from: SheetBacking): SheetLifecycle => ({
      // A refused sheet may still say that it went.
      onClosed: () => latest.current.current === from && finish(),
      onDismiss() {
        showing.current.isDismissed = true;
      },
    });
    const lifecycles = { native: lifecycleOf('native'), rn: lifecycleOf('rn') };
    return {
      lifecycleFor: (backing: SheetBacking) => lifecycles[backing],
      onPresentRefused() {
        if (latest.current.visible) setCurrent('rn');
        else finish();
      },
    };
  });

  return {
    nativeVisible: visible && current === 'native',
    rnVisible: visible && current === 'rn',
    ...handoff,
  };
}

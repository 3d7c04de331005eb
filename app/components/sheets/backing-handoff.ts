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
  // Re-render on rotation: the breakpoint conditions read the window size.
  useWindowDimensions();
  const isSide = renderAsAboveBreakpoint === 'side' && breakpointCondition?.() === true;
  return { renderMode: (isSide ? 'side' : 'bottom') as SheetRenderMode };
}

interface BackingHandoffOptions extends Pick<BottomSheetProps, 'visible' | 'onClosed' | 'onDismiss'> {
  backing: SheetBacking;
  renderMode: SheetRenderMode;
}

/**
 * Picks the native or the JS sheet for one showing, and reports its close once. The native sheet has no side
 * panel and may refuse to present; the JS sheet then takes over.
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
      // A native sheet that refused to present may still report a close.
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

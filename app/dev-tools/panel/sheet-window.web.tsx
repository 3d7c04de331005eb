import type { CSSProperties } from 'react';
import { createPortal } from 'react-dom';
import { useTopLayer } from '#app/components';
import type { SheetWindowProps } from './sheet-window-props';

const FADE_MS = 150;

// The z-index of react-native-web's modals: one that opens later lies above.
const LAYER: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 9999,
  outline: 'none',
  pointerEvents: 'none',
};

function enter(layer: HTMLDivElement | null): void {
  layer?.focus({ preventScroll: true });
  layer?.animate?.({ opacity: [0, 1] }, FADE_MS);
}

/** The layer that holds the sheet. In a browser one layer can cover the window and still let touches through. */
export function SheetWindow({ isModal, accessibilityLabel, onRequestClose, children }: SheetWindowProps) {
  useTopLayer(isModal, onRequestClose);
  return createPortal(
    <div
      ref={enter}
      role="dialog"
      aria-modal={isModal}
      aria-label={accessibilityLabel}
      tabIndex={-1}
      style={LAYER}
    >
      {children}
    </div>,
    document.body,
  );
}

import { type RefObject, useCallback, useMemo, useRef, useState } from 'react';
import { formatMessage } from '../core';

/** What a dialog layer puts into `positionerRef`. */
export interface DialogPositioner {
  /** Places the layer against its anchor again. */
  update(): void;
}

export interface DialogState {
  isOpen: boolean;
  setIsOpen(isOpen: boolean): void;
  open(): void;
  close(): void;
  toggle(): void;
  /** The anchor element itself, held as state so that the dialog re-renders when it is attached. */
  anchorRef: HTMLElement | null;
  setAnchorRef(anchor: HTMLElement | null): void;
  positionerRef: RefObject<DialogPositioner | null>;
  /** Props to spread onto the anchor. */
  anchorProps: { ref: DialogState['setAnchorRef']; onClick(): void; 'aria-expanded': boolean };
  /** Props to spread onto the dialog layer. */
  dialogProps: { show: boolean; onRequestClose(): void } & Pick<DialogState, 'anchorRef' | 'positionerRef'>;
}

export function useDialogState(initiallyOpen = false): DialogState {
  const [isOpen, setIsOpen] = useState(initiallyOpen);
  const [anchorRef, setAnchorRef] = useState<HTMLElement | null>(null);
  const positionerRef = useRef<DialogPositioner | null>(null);
  const open = useCallback(() => setIsOpen(true), []);
  const close = useCallback(() => setIsOpen(false), []);
  const toggle = useCallback(() => setIsOpen((wasOpen) => !wasOpen), []);
  return useMemo(
    () => ({
      isOpen,
      setIsOpen,
      open,
      close,
      toggle,
      anchorRef,
      setAnchorRef,
      positionerRef,
      anchorProps: { ref: setAnchorRef, onClick: toggle, 'aria-expanded': isOpen },
      dialogProps: { show: isOpen, onRequestClose: close, anchorRef, positionerRef },
    }),
    [isOpen, anchorRef, open, close, toggle],
  );
}

export const closeDialogLabel = (): string => formatMessage('Close dialog', { _: 'DialogLayer' });

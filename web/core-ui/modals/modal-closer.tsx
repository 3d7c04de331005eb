import { clsx } from 'clsx';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation } from 'react-router';
import { closeModal, formatMessage, MODAL_BACKDROP_CLASS } from '#web/platform';
import { CoreDismissible } from '../buttons';
import { hasOpenLayer, isUnusedEscape, tooltipVisibility, useDocumentListener } from '../layers';
import styles from './modal.module.css';

export interface ModalCloserProps {
  onClose?: () => void;
  closeOnBackdropClick?: boolean;
  closeOnPageNavigation?: boolean;
  ignoreEscKey?: boolean;
  closeOnMouseDown?: boolean;
  /** Puts the button in the panel's corner instead of above it. */
  displayInset?: boolean;
}

const MAIN_BUTTON = 0;

function useOnNavigation(callback: () => void) {
  const location = useLocation();
  const previous = useRef(location);
  const onNavigation = useEffectEvent(callback);
  useEffect(() => {
    if (previous.current !== location) onNavigation();
    previous.current = location;
  }, [location]);
}

/** A modal's close button, which also closes it on Escape and, when asked to, on the backdrop and on navigation. */
export function ModalCloser({
  onClose,
  closeOnBackdropClick = false,
  closeOnPageNavigation,
  ignoreEscKey,
  closeOnMouseDown,
  displayInset,
}: ModalCloserProps) {
  function close() {
    onClose?.();
    closeModal();
  }

  useDocumentListener(
    'keydown',
    (event) => {
      // Menus and tooltips lie above the modal, so they get Escape first.
      if (!isUnusedEscape(event) || hasOpenLayer() || tooltipVisibility.getState().isTooltipVisible) return;
      // An unused Escape also closes the app's window around the page.
      event.preventDefault();
      close();
    },
    { enabled: !ignoreEscKey },
  );
  useDocumentListener(
    'mousedown',
    (event) => {
      if (!(event.target instanceof Element && event.target.classList.contains(MODAL_BACKDROP_CLASS))) return;
      // The press would take the focus from the element that gets it back.
      event.preventDefault();
      close();
    },
    { enabled: closeOnBackdropClick },
  );
  useOnNavigation(() => {
    if (closeOnPageNavigation) close();
  });

  return (
    <div
      className={clsx(
        'modal__close-button',
        displayInset ? ['modal__close-button--inset', styles.closerInset] : styles.closerOutside,
      )}
    >
      <CoreDismissible
        aria-label={formatMessage('Close modal', { _: 'ModalCloser' })}
        data-a-target="modalClose"
        overlay={!displayInset}
        onClick={close}
        onMouseDown={({ button }) => {
          if (closeOnMouseDown && button === MAIN_BUTTON) close();
        }}
      />
    </div>
  );
}

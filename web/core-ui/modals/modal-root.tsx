import { clsx } from 'clsx';
import { type ReactNode, useEffect, useState } from 'react';
import { MODAL_BACKDROP_CLASS, usePageStore } from '#web/platform';
import { ModalBoundary } from './modal-boundary';
import styles from './modal-root.module.css';
import { useFocusOnMount } from './use-focus-on-mount';

/** Gives the focus back. If the modal's action has disabled the opener, its group takes it (`useGroupFocusFallback`). */
function returnFocus(opener: HTMLElement | null): void {
  opener?.focus({ preventScroll: true });
  if (document.activeElement === opener) return;
  opener?.closest<HTMLElement>('[tabindex="-1"]')?.focus({ preventScroll: true });
}

function Backdrop({ children }: { children: ReactNode }) {
  // Read while rendering: by the time effects run, the modal has taken the focus.
  const [opener] = useState(() => document.activeElement as HTMLElement | null);
  useEffect(() => () => returnFocus(opener), [opener]);
  return (
    <div ref={useFocusOnMount()} tabIndex={-1} className={clsx(MODAL_BACKDROP_CLASS, styles.backdrop)}>
      {children}
    </div>
  );
}

/**
 * Shows the page store's modal above the page. The page turns inert meanwhile, which keeps the focus and screen readers
 * in the modal without a script that every page would have to load.
 */
export function ModalRoot({ children }: { children?: ReactNode }) {
  const modal = usePageStore((state) => state.modal);
  return (
    <>
      <div className={styles.page} inert={modal !== null}>
        {children}
      </div>
      {modal && (
        <Backdrop>
          <ModalBoundary>
            <modal.component {...modal.props} />
          </ModalBoundary>
        </Backdrop>
      )}
    </>
  );
}
